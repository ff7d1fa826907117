import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import type { StaffEdits } from './staffEdits.ts'

/** What stands in the order after all, and what both have changed otherwise, in words. */
interface Merged<Value> {
  value: Value
  both: string[]
}

const names: Partial<Record<keyof StaffEdits, string>> = {
  specicalPrice: '特批价',
  specialCauseStr: '特批价原因',
  loadingFee: '装车费',
  remark: '订单备注',
  communication: '内部沟通',
  ReceiveTime: '交货日期',
  OrderProjectName: '项目名称',
  deliveryMethodId: '配送方式',
  payMethodId: '结算方式',
  deliveryPersonId: '配送员',
  CustomizeMethodId: '是否特定',
  invoice: '发票',
}
/** Ids mean nothing to whoever reads them. */
const readable = /Price|Cause|Fee|remark|communication|ReceiveTime|ProjectName/

const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
/** An order has the invoice that its id names, however the platform writes it. */
const told = (edits: Partial<StaffEdits>, name: keyof StaffEdits) =>
  name === 'invoice' ? (edits.invoice?.InvoiceIdStr ?? '') : edits[name]

/** The fields that were changed since the form began. */
export const changedFields = (former: Partial<StaffEdits>, mine: Partial<StaffEdits>) =>
  (Object.keys(mine) as (keyof StaffEdits)[]).filter((name) => !same(told(mine, name), told(former, name)))

/**
 * A form sends the whole order, which somebody else may have changed since it was opened: `former` is what it began with,
 * `mine` what stands there, `now` what the platform has. Only what was changed here is changed there.
 */
export function mergeEdits(former: StaffEdits, mine: StaffEdits, now: StaffEdits): Merged<StaffEdits> {
  const lines = mergeLines(former.lines, mine.lines, now.lines)
  const changed = changedFields(former, mine).filter((name) => name !== 'lines')
  const both = changed
    .filter((name) => !same(told(now, name), told(former, name)) && !same(told(now, name), told(mine, name)))
    .map((name) => `${names[name] ?? ''}${readable.test(name) ? `（现为“${String(now[name] ?? '')}”）` : ''}`)
  return {
    value: { ...now, ...Object.fromEntries(changed.map((name) => [name, mine[name]])), lines: lines.value },
    both: [...both, ...lines.both],
  }
}

const quantity = ({ OrderCount, UnitId }: StaffOrderLine) => `${OrderCount} ${UnitId}`
const remark = ({ Remark }: StaffOrderLine) => Remark ?? ''

/** The same for the goods, line by line. */
export function mergeLines(
  former: readonly StaffOrderLine[],
  mine: readonly StaffOrderLine[],
  now: readonly StaffOrderLine[],
): Merged<StaffOrderLine[]> {
  const both: string[] = []
  const lineIn = (lines: readonly StaffOrderLine[], { IdStr }: StaffOrderLine) =>
    lines.find((line) => line.IdStr === IdStr)
  const value = now.map((line) => {
    const [before, own] = [lineIn(former, line), lineIn(mine, line)]
    if (!before || !own) return line
    /** Whether this is to be as it stands here. */
    const isMine = (part: (line: StaffOrderLine) => string, told: string) => {
      if (part(own) === part(before)) return false
      if (part(line) !== part(before) && part(line) !== part(own)) both.push(`${line.PName}（${told}）`)
      return true
    }
    const counted = isMine(quantity, `现为${line.OrderCount}${line.UnitName}`) ? own : line
    return { ...counted, Remark: isMine(remark, `备注现为“${remark(line)}”`) ? own.Remark : line.Remark }
  })
  for (const own of mine) {
    if (lineIn(now, own)) continue
    const before = lineIn(former, own)
    const isChanged = before && (quantity(own) !== quantity(before) || remark(own) !== remark(before))
    if (isChanged) both.push(`${own.PName}（已被移除）`)
    if (!before || isChanged) value.push(own)
  }
  return { value, both }
}
