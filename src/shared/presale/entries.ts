import type {
  PresellCartLine,
  PresellOrderEntry,
  PresellOrderLine,
  PresellUnitEntry,
} from '@/platform/PresellOrder.ts'
import { numDiv, numRound } from '@/shared/format/decimal.ts'

/** "箱(1箱=12件)"; the smallest unit says only its name. */
export const unitLabel = ({ Name, Conversion, MinUnitName }: PresellUnitEntry): string =>
  MinUnitName === Name ? Name : `${Name}(1${Name}=${Conversion}${MinUnitName})`

const entryOf = (line: PresellCartLine | PresellOrderLine, Price: number): PresellOrderEntry => ({
  ProductId: line.ProductIdStr,
  Price,
  UnitId: line.UnitIdStr,
  UnitCount: String(line.UnitCount),
  Conversion: String(line.Conversion),
  Remark: line.Remark ?? '',
})

/** A new order names the price that the customer saw. */
export const newEntry = (line: PresellCartLine): PresellOrderEntry => entryOf(line, numRound(line.OrderPrice))

/** A changed order names the price of one smallest unit, whatever unit the line is in. */
export function changedEntry(line: PresellOrderLine): PresellOrderEntry {
  const usual = line.UnitList?.[0]
  return entryOf(line, usual ? numDiv(usual.Price, usual.Conversion) : numRound(line.UnitPrice))
}
