import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import { EditPresellOrder, GetOrderData, PresellOrderState } from '@/platform/PresellOrder.ts'
import { inputLoseFocus } from '@/shared/form/inputLoseFocus.ts'
import { numMulti, numSum } from '@/shared/format/decimal.ts'
import { cameBack } from '@/shared/list/useKeptPlace.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { changedEntry, placedGoods, type PresellGoods } from '../parts/entries.ts'
import { mostPresellLines, tooManyPresellLines } from '../parts/submission.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

interface Content {
  lines: readonly PresellGoods[]
  Remark: string
}

/** A presale order, and what its customer changes about it until it is reviewed. Nothing is saved before `save`. */
export function usePresellOrder(orderId: string, isSearched: boolean) {
  const { view } = usePage()
  const record = useRecord(
    () => GetOrderData({ orderId }),
    ({ BizData }) => BizData,
  )
  const canEdit = computed(() => record.value?.OrderState === PresellOrderState.awaitsReview)

  // A browser leaves the page for a search or a look at goods, and loads it anew on the way back.
  const stored = viewStorage(view.id)
  const key = `changes.${orderId}`
  if (!view.inApp && !cameBack() && !isSearched) stored.remove(key)
  const changed = shallowRef(parseRecord<Content>(stored.get(key)))
  watch(changed, (now) => (now ? stored.set(key, JSON.stringify(now)) : stored.remove(key)))

  const saved = computed<Content>(() => ({
    lines: record.value?.ProductList?.map(placedGoods) ?? [],
    Remark: record.value?.Remark ?? '',
  }))
  const content = computed(() => (canEdit.value && changed.value) || saved.value)
  const change = (now: Partial<Content>) => (changed.value = { ...content.value, ...now })
  /** What the platform has taken, though the order could not be loaded anew. */
  const taken = shallowRef<Content>()

  async function save(): Promise<void> {
    // Takes a quantity that is still being typed.
    inputLoseFocus()
    const sent = content.value
    const empty = sent.lines.find(({ UnitCount }) => !Number(UnitCount))
    if (empty) return toast(`请输入“${empty.ProductName}”的数量`)
    const ProductList = sent.lines.map(changedEntry)
    const reply = await EditPresellOrder({ OrderId: orderId, Remark: sent.Remark, ProductList })
    if (!reply.Result || reply.BizData === undefined) {
      toast(reply.Message || '修改没有保存，请稍后重试')
      // It may have been reviewed in the meantime.
      return void record.renew()
    }
    taken.value = sent
    toast('修改成功')
    view.fire(viewId('preSaleOrderList'), 'updateOrderList')
    if ((await record.renew()) && content.value === sent) changed.value = undefined
  }

  return proxyRefs({
    record,
    canEdit,
    isChanged: computed(() => canEdit.value && !!changed.value && changed.value !== taken.value),
    lines: computed(() => content.value.lines),
    quantity: computed(() => numSum(content.value.lines.map(({ UnitCount }) => UnitCount))),
    total: computed(() =>
      numSum(content.value.lines.map(({ OrderPrice, UnitCount }) => numMulti(OrderPrice, UnitCount))),
    ),
    Remark: computed({ get: () => content.value.Remark, set: (Remark) => void change({ Remark }) }),
    save,
    update({ IdStr }: PresellGoods, now: Partial<PresellGoods>): void {
      change({ lines: content.value.lines.map((one) => (one.IdStr === IdStr ? { ...one, ...now } : one)) })
    },
    remove({ IdStr }: PresellGoods): void {
      const lines = content.value.lines.filter((one) => one.IdStr !== IdStr)
      if (lines.length) change({ lines })
      else toast('商品不可以为空')
    },
    /** False when the order is full. */
    hasRoom(): boolean {
      const hasRoom = content.value.lines.length < mostPresellLines
      if (!hasRoom) toast(tooManyPresellLines)
      return hasRoom
    },
    add(goods: readonly PresellGoods[]): void {
      const known = new Set(content.value.lines.map(({ ProductIdStr }) => ProductIdStr))
      const added = goods.filter(({ ProductIdStr }) => !known.has(ProductIdStr))
      if (!added.length) return
      const lines = [...content.value.lines, ...added]
      if (lines.length >= mostPresellLines) toast(tooManyPresellLines)
      change({ lines: lines.slice(0, mostPresellLines) })
    },
  })
}
