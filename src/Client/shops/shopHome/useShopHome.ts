import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { GetShopInfo, type ShopInfo } from '@/platform/DeliverShop.ts'
import { GetSupplierFloorDetail, GetSupplierFloorList } from '@/platform/SupplierFloor.ts'
import { floorLooks } from '@/shared/floors/looks.ts'
import { useFloors, type FloorSource } from '@/shared/floors/useFloors.ts'
import { useTab } from '@/kit/page/useTab.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { useGoodsLog } from '@/shared/service/useGoodsLog.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'

export type ShopTab = 'home' | 'products' | 'categories'

/** Template of the floor with category buttons: homes show it, shops don't. */
const categoryButtons = 21

/** A shop with its decoration, and which of its tabs is shown. A shop that has decorated nothing shows its goods. */
export function useShopHome(shopId: string) {
  const { view, session } = usePage()
  const { tellGoodsLog } = useGoodsLog()
  const floors = useFloors()
  const tab = useTab<ShopTab>('home')
  /** Index of the shown category. A reload keeps it; a tap on the tab starts with the first. */
  const category = useTab(0, 'category')
  /** Counts visits to the tab with the goods: each loads them anew. */
  const visits = shallowRef(tab.value === 'products' ? 1 : 0)

  const mid = session.ParentmanufacturersId ?? ''
  const source: FloorSource = {
    async floors() {
      const reply = await withPrefetch(view, GetSupplierFloorList, { mid, affidataId: shopId, source: 1 })
      const shown = reply.BizData?.filter(
        ({ TemplateId }) => floorLooks.has(TemplateId) && TemplateId !== categoryButtons,
      )
      return { ...reply, BizData: shown }
    },
    async items({ IdStr, ManufacturersId }) {
      const reply = await withPrefetch(view, GetSupplierFloorDetail, {
        mid,
        affidataId: ManufacturersId,
        customerId: session.customerId,
        floorId: IdStr,
        flag: false,
        ApplyTo: 1,
      })
      return { ...reply, BizData: reply.BizData?.map((item) => ({ ...item, ItemIdStr: item.ItemId })) }
    },
  }

  const shop = useRecord(
    () => withPrefetch(view, GetShopInfo, { shopAffiDataId: shopId }),
    ({ BizData }) => BizData,
  )
  watch(
    () => shop.value !== undefined && !shop.value.IsBan,
    (isOpen) => isOpen && void floors.show(source),
  )
  if (session.customerId) tellGoodsLog(shopId, 5)

  function choose(next: ShopTab): void {
    tab.value = next
    category.value = 0
    if (next === 'products') visits.value++
    if (next === 'home') void floors.refresh()
  }

  const isBare = computed(() => floors.state === 'ready' && !floors.floors.length)
  watch(isBare, (isNow) => isNow && tab.value === 'home' && choose('products'))

  // The shop may have been followed on its own page, and goods put into the cart.
  useShownAgain(() => {
    void shop.renew()
    void floors.refreshProducts()
  })

  return proxyRefs({
    shop,
    name: computed(() => shop.value?.ShopName ?? ''),
    tab,
    category,
    isDecorated: computed(() => !isBare.value),
    visits,
    floors,
    choose,
    change: (changes: Partial<ShopInfo>) => shop.value && shop.set({ ...shop.value, ...changes }),
  })
}
