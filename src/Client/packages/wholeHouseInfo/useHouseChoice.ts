import { computed, proxyRefs } from 'vue'
import type { WholeHouseDetail } from '@/platform/WholeHouse.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { count, goneIn, orderedOf, orderLines, schemeIn, schemeKey, type HouseChoice } from './house.ts'

/** What a customer chooses in a whole-house package: the same after a reload, and on the way back to it in a browser. */
export function useHouseChoice(house: () => WholeHouseDetail | undefined) {
  const choice = useKeptValue<HouseChoice>('house', () => ({ schemes: {}, extras: [] }))
  const ordered = computed(() => orderedOf(house() ?? { IdStr: '', Title: '' }, choice.value))

  function choose(areaId: string, scheme: string): void {
    choice.value = { ...choice.value, schemes: { ...choice.value.schemes, [areaId]: scheme } }
  }

  function toggle(extra: string): void {
    const { extras } = choice.value
    const others = extras.filter((one) => one !== extra)
    choice.value = {
      ...choice.value,
      extras: others.length < extras.length ? others : [...extras, extra],
    }
  }

  /** Fixes the schemes that are shown, also where nobody tapped one: from now on no other takes their place. */
  function settle(): void {
    for (const area of house()?.ProductAreaList ?? []) {
      const scheme = area.PackageList?.[schemeIn(area, choice.value)]
      if (scheme) choose(area.IdStr, schemeKey(scheme))
    }
  }

  const totals = computed(() => count(ordered.value))
  const lines = computed(() => orderLines(ordered.value))

  return proxyRefs({
    choice,
    totals,
    lines,
    /** The price and goods that the customer agrees to, as a text, to notice later changes. */
    agreement: computed(() => JSON.stringify([totals.value.paid, lines.value])),
    /** Why it can't be ordered; "" when it can. */
    refusal: computed(() => {
      const gone = goneIn(house(), choice.value)
      if (gone.length) return `${gone.join('、')}原来选的方案不能订购了，请重新选择`
      return ordered.value.schemes.length + ordered.value.extras.length ? '' : '至少选择一个方案/商品'
    }),
    choose,
    toggle,
    settle,
  })
}
