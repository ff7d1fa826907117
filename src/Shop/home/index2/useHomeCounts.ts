/*
 * Loads up to four numbers for the home through three independent requests, which start at once
 * during setup and again whenever the returned count is called. Their answers are merged into one
 * shared record, in whatever order they arrive.
 */
import { shallowRef } from 'vue'
import { GetCountWithMine } from '@/platform/MyWorkplace.ts'
import { GetActivityList, GetPromotionProductByJson } from '@/platform/promotion.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Counts = Record<'promotionProducts' | 'promotions' | 'orderWaitCount' | 'orderGetCount', number>

/** The counts on the home's entries. One that can't be loaded stays as it was. */
export function useHomeCounts() {
  const { session } = usePage()
  const { dbkey, customerId, manufacturersId: ManufacturersId, isGuest } = session
  const counts = shallowRef<Partial<Counts>>({})
  // Merges into the value of this moment, so a late answer doesn't undo another. The object is
  // replaced because a shallowRef doesn't notice changes inside it.
  const set = (change: Partial<Counts>) => (counts.value = { ...counts.value, ...change })

  async function countProducts() {
    const { Result, data } = await GetPromotionProductByJson({
      paraJson: {
        content: '',
        CategoryId: '',
        BrandId: '',
        LabelId: '',
        isPack: '',
        orderBy: 'updateTimeDesc',
        pageSize: 20,
        pageIndex: 1,
        dbkey,
        customerId,
        isSelectList: false,
        ActivityId: '',
      },
    })
    // The total stands in the first row; counting rows would stop at the page size of 20. No rows
    // mean 0.
    if (Result) set({ promotionProducts: data?.[0]?.RecordCount ?? 0 })
  }
  async function countPromotions() {
    const all = { orderBy: '', pageSize: 1000, pageIndex: 1 } as const
    const { Result, data } = await GetActivityList({ ...all, dbkey, customerId, ManufacturersId })
    // Here the rows themselves are counted, hence the large page.
    if (Result) set({ promotions: data?.length ?? 0 })
  }
  async function countOrders() {
    const { Result, BizData } = await GetCountWithMine({})
    if (!Result || !BizData) return
    set({ orderWaitCount: BizData.NotPaymentCount, orderGetCount: BizData.ReceiveCheckCount })
  }

  function count(): void {
    void countProducts()
    void countPromotions()
    // All visitors share one account: its orders aren't theirs.
    if (!isGuest) void countOrders()
  }
  count()

  return { counts, count }
}
