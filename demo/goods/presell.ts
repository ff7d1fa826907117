import type { Family, Presell, Product } from './catalogue.ts'

/** What one customer has bought in a presale or flash sale since the platform started. */
export interface Reservation {
  family: string
  customer: string
  /** In base units. */
  count: number
}

export interface PresellNow {
  presell: Presell
  isRunning: boolean
  start: Date
  end: Date
  ships: Date
  /** 0 to 100. */
  soldPercent: number
  sold: number
  /** How many customers take part. */
  joined: number
  /** What all customers together can still buy. */
  left: number
  /** What this customer can still buy. */
  limit: number
}

const hour = 3_600_000

/** A family's presale at this moment; undefined once it is over. */
export function presellNow(
  family: Family,
  { startedAt, reservations }: { startedAt: number; reservations: Reservation[] },
  customer = '',
): PresellNow | undefined {
  const { presell } = family
  if (!presell) return undefined
  const start = new Date(startedAt + presell.startsIn * hour)
  const end = new Date(startedAt + presell.endsIn * hour)
  if (end.getTime() <= Date.now()) return undefined

  const own = reservations.filter((one) => one.family === family.id)
  const count = (list: Reservation[]) => list.reduce((sum, one) => sum + one.count, 0)
  const sold = Math.min(presell.quantity, presell.sold + count(own))
  return {
    presell,
    isRunning: start.getTime() <= Date.now(),
    start,
    end,
    ships: new Date(end.getTime() + presell.shipsAfter * 24 * hour),
    soldPercent: Math.floor((sold / presell.quantity) * 10_000) / 100,
    sold,
    joined: presell.joined + new Set(own.map((one) => one.customer)).size,
    left: presell.quantity - sold,
    limit: Math.min(
      presell.quantity - sold,
      presell.limit - count(own.filter((one) => one.customer === customer)),
    ),
  }
}

/** Of one base unit. */
export const presellPrice = ({ price }: Product, { rate }: Presell): number =>
  Math.round(price * rate * 100) / 100
