import { shallowRef, watch } from 'vue'
import type { View } from '@/phone/view.ts'
import type { FloorPage } from '@/platform/floor.ts'
import { GetFloorDetailDataFillList, GetFloorListNew } from '@/platform/FloorPage.ts'
import { useCartChanged } from '@/shared/cart/cartChanges.ts'
import { floorLink, linkPlaceOf, openLink } from '@/shared/floors/link.ts'
import { useFloors, type FloorSource } from '@/shared/floors/useFloors.ts'
import { usePricesShown } from '@/shared/product/pricesShown.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useFloorPages } from './useFloorPages.ts'
import { useHomeGoods } from './useHomeGoods.ts'
import { useHomePlace } from './useHomePlace.ts'

const floorsOf = (view: View, page: FloorPage): FloorSource => ({
  floors: () => withPrefetch(view, GetFloorListNew, { pageId: page.IdStr }),
  items: (floor) =>
    withPrefetch(view, GetFloorDetailDataFillList, {
      pageId: page.IdStr,
      floorAffidataId: floor.ManufacturersId,
      floorid: floor.IdStr,
      flag: false,
      source: 2,
    }),
})

/** The home as the manufacturer decorated it: its pages, the floors of one, and the goods under them. */
export function useDecoratedHome(scroller: () => HTMLElement | null | undefined) {
  const { view, session, side } = usePage()
  usePricesShown()
  const place = useHomePlace(scroller)
  const { pages, active, state, failure, getFloorPageList } = useFloorPages(place.formerPage)
  const floors = useFloors()
  const goods = useHomeGoods(() => active.value)

  /** The page whose floors are shown, or on their way. */
  let shownPage: string | undefined
  async function showActive(): Promise<void> {
    shownPage = active.value?.IdStr
    if (!active.value) return
    void goods.pager.restart()
    await floors.show(floorsOf(view, active.value))
  }

  async function load(): Promise<boolean> {
    state.value = 'loading'
    const hasAnswered = await getFloorPageList()
    const first = active.value
    void showActive().then(() => active.value === first && place.comeBack())
    return hasAnswered
  }

  /** Loads the shown page again: the home stays open for days, and may be decorated anew meanwhile. */
  async function refresh(): Promise<void> {
    await getFloorPageList()
    await (active.value?.IdStr === shownPage ? floors.refresh() : showActive())
  }

  function choose(page: FloorPage): void {
    scroller()?.scrollTo(0, 0)
    if (page.IsJumpPage) {
      const { JumpType: Type, JumpItemId: ItemIdStr, Value1 } = page
      return void openLink(view, floorLink({ Type, ItemIdStr, Value1 }, linkPlaceOf(session, side)))
    }
    if (page === active.value) return
    active.value = page
    place.keepPage(page.IdStr)
    void showActive()
  }

  /** The cart has changed: the quantities shown on the goods are updated once the home is in sight. */
  const isOutdated = shallowRef(false)
  function refreshMarks(): void {
    isOutdated.value = false
    void floors.refreshProducts()
    void goods.refreshMarks()
  }
  useCartChanged(() => (isOutdated.value = true))
  watch([view.visible, isOutdated], ([isVisible, isOld]) => {
    if (isVisible && isOld && state.value === 'ready') refreshMarks()
  })

  return { pages, active, state, failure, floors, goods: goods.pager, load, refresh, choose, refreshMarks }
}
