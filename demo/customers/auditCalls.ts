import type { CustomerChoice } from '../../src/platform/customerDetail.ts'
import * as Service from '../../src/platform/QorvwebCustomrOrderService.ts'
import { GetEnterpriceValue } from '../../src/platform/QorvWebService.ts'
import { Refusal, type Platform } from '../platform.ts'
import { need } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { auditOf, companies, mainProducts, photoGroups, properties, shopTypes } from './audit.ts'

/** What customers tell of themselves when they open an account, and how its review stands. */
export function serveAudits(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer } = rights(state)
  const nameIn = (list: CustomerChoice[], id = '') => list.find(({ IdStr }) => IdStr === id)?.Name ?? ''

  platform.serve(
    Service.GetCustomerInfoSimple,
    ({ mid, customerId }) => {
      const { Id } = customer(customerId, manufacturer(mid))
      return { Result: true, ReturnObj: { AuditState: auditOf(state.audits, Id).state } }
    },
    ['mid', 'customerId'],
  )

  platform.serve(
    Service.GetCustomerByJson,
    ({ paramJson: { customerId, dbkey } }) => {
      const { Id, CustomerName, LinkmanName, LinkmanPhone } = customer(customerId, tenant(dbkey))
      const { state: AuditState, reasons: AuditReasonList, data } = auditOf(state.audits, Id)
      return {
        CustomerName,
        LinkmanName,
        LinkmanPhone,
        CustomeCode: `KH${Id.slice(1)}`,
        ...data,
        PropertyName: nameIn(properties, data.PropertyIdStr),
        ShopTypeName: nameIn(shopTypes, data.ShopTypeIdStr),
        MainProductName: nameIn(mainProducts, data.MainProductIdStr),
        AuditState,
        AuditReasonList,
      }
    },
    ['paramJson'],
  )

  const lists = [
    [Service.GetCustomerPropertyList, properties],
    [Service.GetCustomerShopTypeList, shopTypes],
    [Service.GetCustomerMainProductList, mainProducts],
  ] as const
  for (const [call, list] of lists) {
    platform.serve(
      call,
      ({ mId }) => {
        manufacturer(mId)
        return { Result: true, ReturnObj: list }
      },
      ['mId', 'affidataId'],
    )
  }

  platform.serve(
    GetEnterpriceValue,
    ({ ManufacturersId, value }) => {
      manufacturer(ManufacturersId)
      const Data = companies.filter(({ name }) => name.includes(value))
      return Data.length ? { Result: true, Data } : ''
    },
    ['ManufacturersId', 'affidataId', 'value'],
  )

  platform.serve(
    Service.GetCustomerImageSetting,
    ({ mId, customerId }) => {
      const { photos } = auditOf(state.audits, customer(customerId, manufacturer(mId)).Id)
      return {
        Result: true,
        ReturnObj: photoGroups.map((group) => ({
          ...group,
          ImgList: photos.filter((photo) => photo.group === group.IdStr),
        })),
      }
    },
    ['mId', 'affidataId', 'customerId'],
  )

  platform.serve(
    Service.SaveCustomerAuditInfo,
    ({ paramJson: sent }) => {
      need(sent, ['customerId', 'manufacturersId', 'CustomerName', 'BusinessLicense', 'ImgList', 'Location'])
      const who = customer(sent.customerId, manufacturer(sent.manufacturersId))
      const former = auditOf(state.audits, who.Id)
      if (former.state !== 1 && former.state !== 9) throw new Refusal('资料正在审核中，暂时不能修改')
      const uploaded = state.attachments
        .filter(({ category }) => category === '175')
        .map(({ id, item, address }) => ({ Id: id, group: item, ImgUrl: address }))
      const ids = sent.ImgList.split(',')
      const { PropertyId, ShopTypeId, MainProductId, privce, city, areaValue, address, ...same } = sent
      const [ProvinceValue, CityValue, AreaValue] = sent.Location.split(',')
      state.audits.set(who.Id, {
        state: 2,
        reasons: [],
        data: {
          ...former.data,
          ...same,
          ...(sent.Location && { ProvinceValue, CityValue, AreaValue }),
          PropertyIdStr: PropertyId,
          ShopTypeIdStr: ShopTypeId,
          MainProductIdStr: MainProductId,
          Province: privce,
          City: city,
          Area: areaValue,
          Address: address,
        },
        photos: [...former.photos, ...uploaded].filter(({ Id }) => ids.includes(Id)),
      })
      return { Result: true }
    },
    ['paramJson'],
  )
}
