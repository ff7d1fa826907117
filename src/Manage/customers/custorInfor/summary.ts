import type { CustomerDetail } from '@/platform/customerDetail.ts'

const none = '--'

/** Facts for the head of a customer's page: sales figures, or without a salesman the state of the follow-up. */
export function customerSummary(one: CustomerDetail): [name: string, value: string][] {
  if (!one.StaffName) {
    return [
      ['跟进状态', one.CustomerVisitState || none],
      ['手机号', one.LinkmanPhone || none],
      ['创建时间', one.CreateTimeStr || none],
    ]
  }
  return [
    ['本月GMV', `￥${one.ThisMonthGMV ?? 0}`],
    ['累计GMV', `￥${one.AllGMV ?? 0}`],
    ['下单商品数量', `${one.SKUProCount ?? 0}件`],
    ['最后1次下单', one.LastOrderDayStr || none],
    ['最新跟进时间', one.LastVisitDayStr || none],
    ['所属业务员', one.StaffName],
  ]
}

/** "浙江省 杭州市 上城区" */
export const regionText = ({ ProvinceValue, CityValue, AreaValue }: CustomerDetail): string =>
  [ProvinceValue, CityValue, AreaValue].filter(Boolean).join(' ') || '暂无设置'
