import {
  AddShareRecord,
  GetActivityPromotionJsonList,
  GetMaterialPosterList,
  type ActivityPromotionItem,
} from '../../src/platform/sharing.ts'
import { activities, timesOf } from '../promotions/sampleActivities.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { Platform } from '../platform.ts'
import type { State } from '../state.ts'

/** Days from the platform's start, for promotions that customers don't see: they are to come, or over. */
const others = [
  { id: '7901', name: '开春换新季', banner: 'curtains', from: 30, to: 60 },
  { id: '7902', name: '新店开业扶持：首单满三千减三百，样品半价', banner: 'stock-up', from: 12, to: 40 },
  { id: '7903', name: '金秋家装节', banner: 'bedding', from: -80, to: -50 },
  { id: '7904', name: '夏凉清仓', banner: 'rugs', from: -160, to: -130 },
]

/** Backgrounds for posters, the promotions that staff can share, and the record of what was shared. */
export function servePosters(platform: Platform, state: State): void {
  const { manufacturer } = rights(state)

  platform.serve(
    GetMaterialPosterList,
    ({ mid, type }) => {
      manufacturer(mid)
      const ground = (name: string, ImgName: string, IsOnlyQRCode = false) => ({
        ImgWebUrl: `/web/Upload/poster/${name}.svg`,
        ImgName,
        IsOnlyQRCode,
      })
      return Number(type) === 1
        ? [ground('warm', 'goods_1.png'), ground('green', 'goods_2.png'), ground('light', 'goods_3.png')]
        : [ground('warm', 'ac_1.png'), ground('light', 'ac_2.png'), ground('sale', 'ac_3.png', true)]
    },
    ['mid', 'affidataId', 'type'],
  )

  platform.serve(
    GetActivityPromotionJsonList,
    ({ paramJson: { mid, promotionMainId, pageIndex, pageSize } }) => {
      if (manufacturer(mid).Id !== '1001') return { Result: true, ReturnObj: [] }
      const whole = activities.find(({ id }) => id === promotionMainId)
      const parts = new Set(activities.flatMap((one) => one.parts))
      const found = promotionMainId
        ? activities.filter(({ id }) => whole?.parts.includes(id))
        : [...activities.filter(({ id }) => !parts.has(id)), ...others.map((one) => ({ ...one, parts: [] }))]
      const rows = found.map(({ id, name, banner, from, to, parts }): ActivityPromotionItem => {
        const { begin, end } = timesOf(state, { from, to })
        const State = from > 0 ? 2 : to < 0 ? 3 : 1
        return {
          Id: id,
          Name: name,
          State,
          StateName: ['', '进行中', '未开始', '已结束'][State]!,
          ImgWebUrl: `/web/Upload/banner/${banner}_750x300.svg`,
          HasSon: parts.length > 0,
          ActivityTimeStr: `${begin.slice(0, 16)} 至 ${end.slice(0, 16)}`,
          BeginTimeStr: begin.slice(0, 16),
          EndTimeStr: end.slice(0, 16),
        }
      })
      return { Result: true, ReturnObj: onePage(rows, pageIndex, pageSize) }
    },
    ['paramJson'],
  )

  platform.serve(
    AddShareRecord,
    ({ mid }) => {
      manufacturer(mid)
      return { Result: true }
    },
    ['mid', 'affidataId', 'SystemUserId', 'pid', 'shareSource', 'salesType'],
  )
}
