import { parseRecord } from '@/phone/parseRecord.ts'
import type { CityArea } from '@/platform/staff.ts'
import { runStorage } from '@/kit/session/storage.ts'

const most = 6

export const readHistory = (): CityArea[] => parseRecord<CityArea[]>(runStorage.get('selectAddressMap')) ?? []

/** The last cities that were chosen, the newest last. One that is there already keeps its place. */
export function withCity(history: readonly CityArea[], { IdStr, Name }: CityArea): CityArea[] {
  if (history.some((one) => one.Name === Name)) return [...history]
  return [...history.slice(1 - most), { IdStr, Name }]
}

export const keepHistory = (history: readonly CityArea[]): void =>
  runStorage.set('selectAddressMap', history.length ? JSON.stringify(history) : '')
