import { AddCustomerGoodsLog, type GoodsLogOperateName } from '../../src/platform/customer.ts'
import { GetCompanyQRCode, GetShopCustomerService } from '../../src/platform/DeliverShop.ts'
import type { SpecGroups } from '../../src/platform/goods.ts'
import { GetProductSpecDataAjax } from '../../src/platform/QorvWebService.ts'
import { findProduct, isReleased, readChoice, type Family } from '../data/catalogue.ts'
import { findShop } from '../data/shops.ts'
import { Refusal, type Platform } from '../platform.ts'
import type { State } from '../state.ts'
import { identities } from './identity.ts'

export function serveProducts(platform: Platform, state: State): void {
  const { manufacturer, customer, account } = identities(state)

  platform.serve(
    GetProductSpecDataAjax,
    ({ mid, Pid, customerId, SpecData }) => {
      const owner = manufacturer(mid)
      if (customerId) customer(customerId, owner)
      const product = findProduct(Pid)
      return product?.family.manufacturer === owner.Id ? specGroups(product.family, readChoice(SpecData)) : ''
    },
    ['mid', 'Pid', 'affidataId'],
  )

  platform.serve(
    GetShopCustomerService,
    ({ shopAffiDataId, mid }) => {
      const shop = findShop(shopAffiDataId)
      if (shop?.manufacturer !== mid) throw new Refusal('店铺不存在')
      return { Result: true, BizData: { QRcodeImgList: shop.qrCodes } }
    },
    ['shopAffiDataId', 'mid'],
  )

  platform.serve(GetCompanyQRCode, (_, asked) => {
    const { ManufacturersId } = account(asked)
    return { Result: true, BizData: { CSQRCodeList: [`/web/Upload/qr/company-${ManufacturersId}-1.svg`] } }
  })

  platform.serve(
    AddCustomerGoodsLog,
    ({ CustomerId, ProductId, Billid, OperateName }, asked) => {
      customer(CustomerId, manufacturer(account(asked).ManufacturersId))
      state.goodsLog.push({
        customer: CustomerId,
        did: Number(OperateName) as GoodsLogOperateName,
        product: ProductId,
        bill: Billid,
      })
      return { Result: true }
    },
    ['CustomerId', 'OperateName', 'SourceName'],
  )
}

/** A family's groups with the values of a choice, and what can still be chosen beside them. */
export function specGroups(family: Family, choice: Map<string, string>): SpecGroups {
  return {
    SpecNameList: family.specs.map(({ id, name }) => ({ id, value: name })),
    ProductSpecValueList: family.specs.map(({ id, values }) => {
      const chosen = values.find((value) => value.id === choice.get(id))
      return chosen ? { id: chosen.id, value: chosen.name } : null
    }),
    ProductSpecdateList: family.specs.map((group) =>
      group.values.map((value) => ({
        id: value.id,
        value: value.name,
        iscustom: value.isCustom,
        isrelease: isReleased(family, choice, group.id, value),
      })),
    ),
  }
}
