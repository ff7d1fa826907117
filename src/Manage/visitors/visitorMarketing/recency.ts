import { moment } from '@/kit/format/date.ts'

const day = 24 * 3_600_000

/** How long ago a visitor was last seen. */
export function recencyText(LastVisitTime: string | undefined, now = Date.now()): string {
  const days = Math.trunc((now - (moment(LastVisitTime) ?? NaN)) / day)
  if (days < 1) return '今天来过'
  if (days < 30) return `最近一次浏览${days}天前`
  return days < 60 ? '最近一次浏览一个月前' : '很久没来过了'
}
