import { cartRefusal, quantityRefusal } from '@/shared/goodsSpec/buyRules.ts'
import { isOnRequest } from '@/shared/goodsSpec/offer.ts'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'

type Goods = Pick<SpecProduct, 'product' | 'state' | 'fields'> & {
  choice: Pick<SpecProduct['choice'], 'lacksMaterial'>
}

/** Why a distributor can't put what is chosen into the cart; "" when it can go there. The first reason counts. */
export function promotedRefusal({ product, state, fields, choice }: Goods, showsPrices: boolean): string {
  if (!product || state === 'missing') return '已下架商品不能加入购物车'
  if (!showsPrices && !isOnRequest(product)) return '无价格商品不能加入购物车'
  const limit = quantityRefusal(fields)?.message.replace(/:.*/, '')
  return cartRefusal(product, false) || limit || cartRefusal(product, choice.lacksMaterial)
}
