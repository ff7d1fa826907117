/*
 * Holds the fixed list of stores and builds from it the store record that an order keeps.
 */
import type { Order } from './order.ts'

/** The stores that transferred orders can go to, with their salesmen. */
export const varlenStores = [
  {
    ShopId: '5501',
    ShopName: '滨江旗舰店',
    ShopPrincipal: '周敏',
    PrincipalPhone: '13900000021',
    ShopAddress: '浙江省杭州市滨江区江南大道588号',
    GuideList: [
      { GuideId: '5511', GuideName: '许佳' },
      { GuideId: '5512', GuideName: '高远' },
    ],
  },
  {
    ShopId: '5502',
    ShopName: '城西体验店',
    ShopPrincipal: '何青',
    PrincipalPhone: '13900000031',
    ShopAddress: '浙江省杭州市西湖区文一西路88号',
    GuideList: [{ GuideId: '5513', GuideName: '沈依' }],
  },
]

/**
 * An unknown shop gives undefined. Guides are sought only within the shop: '5513' with shop '5501'
 * yields the store with an empty ShopGuideName.
 */
export function storeWith(shop = '', guide = ''): Order['store'] {
  const store = varlenStores.find(({ ShopId }) => ShopId === shop)
  const ShopGuideName = store?.GuideList.find(({ GuideId }) => GuideId === guide)?.GuideName ?? ''
  return store && { ...store, ShopGuideName }
}
