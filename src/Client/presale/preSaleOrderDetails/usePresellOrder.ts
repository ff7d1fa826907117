/*
 * Loads one presale order and keeps the customer's edits in a form beside it until `save` sends
 * them. The page reads lines, remark and totals from `content`, which is the form while the order
 * can be changed and the loaded record otherwise. `update`, `remove` and `add` touch the form
 * alone. After each attempt to save, the record is loaded again, so its state decides anew whether
 * editing goes on.
 */
import { computed, proxyRefs } from 'vue'
import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import {
  EditPresellOrder,
  GetOrderData,
  PresellOrderState,
  type PresellOrder,
} from '@/platform/PresellOrder.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import type { Shape } from '@/kit/form/merge.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { numMulti, numSum } from '@/kit/format/decimal.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { changedEntry, placedGoods, type PresellGoods } from '../parts/entries.ts'
import { mostPresellLines, tooManyPresellLines } from '../parts/submission.ts'

interface Content {
  lines: PresellGoods[]
  Remark: string
}

/**
 * Serves both as the form's starting content and as what is shown once editing has ended; without
 * an order the remark is empty.
 */
const contentOf = (order?: PresellOrder): Content => ({
  lines: placedGoods(order?.ProductList),
  Remark: order?.Remark ?? '',
})

const shape: Shape<Content> = {
  rows: { lines: '商品', Remark: '单据备注' },
  lists: {
    lines: {
      // Lines are told apart by the same id that `update` and `remove` look for.
      key: ({ IdStr }) => IdStr,
      name: ({ ProductName }) => ProductName,
      rows: {
        UnitCount: '数量',
        UnitName: '单位',
        UnitIdStr: '单位',
        Conversion: '单位',
        OrderPrice: '单位',
        Remark: '备注',
      },
      tells: { UnitName: () => '', Conversion: () => '', OrderPrice: () => '' },
    },
  },
}

/** A presale order, and what its customer changes about it until it is reviewed. Nothing is saved before `save`. */
export function usePresellOrder(orderId: string) {
  const { view } = usePage()
  const record = useRecord(
    () => GetOrderData({ orderId }),
    ({ BizData }) => BizData,
  )
  useShownAgain(() => void record.renew())
  const isOpen = ({ OrderState }: PresellOrder) => OrderState === PresellOrderState.awaitsReview
  const editing = useRecordForm(record, {
    read: contentOf,
    ...shape,
    // While the order awaits review no field is closed. After that each changed field is named, so
    // a changed remark alone gives ['Remark'], with the order's present state as the reason.
    closed: (changes, order) => ({
      names: isOpen(order) ? [] : (Object.keys(changes) as (keyof Content)[]),
      why: `预售单已是“${order.OrderStateStr}”`,
    }),
    missing: '没有找到这张预售单',
  })
  const { form } = editing
  /** The order can be changed until its review, and after that while there are unsaved changes. */
  const canEdit = computed(() => !!record.value && (isOpen(record.value) || editing.hasInput.value))
  const content = computed(() => (canEdit.value ? form.value : contentOf(record.value)))

  async function save(): Promise<void> {
    // Takes a quantity that is still being typed.
    closeKeyboard()
    // An empty text, 0 and text that is no number all count as a missing quantity, and the first
    // such line stops the save before anything is sent.
    const empty = form.value.lines.find(({ UnitCount }) => !Number(UnitCount))
    if (empty) return toast(`请输入“${empty.ProductName}”的数量`)
    const isSaved = await editing.save(
      async ({ lines, Remark }) => {
        const ProductList = lines.map(changedEntry)
        const reply = await EditPresellOrder({ OrderId: orderId, Remark, ProductList })
        // A reply that reports success but brings no data counts as a failed save, so the order
        // list isn't told to update.
        return { ...reply, Result: reply.Result && reply.BizData !== undefined }
      },
      { success: '修改成功', failure: '修改没有保存，请稍后重试' },
    )
    if (isSaved) view.fire(viewId('preSaleOrderList'), 'updateOrderList')
    // The order has a new total, or may have been reviewed in the meantime.
    await record.renew()
  }

  return proxyRefs({
    record,
    canEdit,
    isChanged: computed(() => canEdit.value && editing.hasInput.value),
    lines: computed(() => content.value.lines),
    quantity: computed(() => numSum(content.value.lines.map(({ UnitCount }) => UnitCount))),
    total: computed(() =>
      numSum(content.value.lines.map(({ OrderPrice, UnitCount }) => numMulti(OrderPrice, UnitCount))),
    ),
    Remark: computed({ get: () => content.value.Remark, set: (Remark) => (form.value.Remark = Remark) }),
    save,
    update({ IdStr }: PresellGoods, now: Partial<PresellGoods>): void {
      // Changes the form's line in place; an id that is no longer in the form is ignored.
      const line = form.value.lines.find((one) => one.IdStr === IdStr)
      if (line) Object.assign(line, now)
    },
    remove({ IdStr }: PresellGoods): void {
      const lines = form.value.lines.filter((one) => one.IdStr !== IdStr)
      // The last line can't be removed: the form keeps it and the customer is told.
      if (lines.length) form.value.lines = lines
      else toast('商品不可以为空')
    },
    /** Whether more goods fit into the order; says so when they don't. */
    hasRoom(): boolean {
      const hasRoom = form.value.lines.length < mostPresellLines
      if (!hasRoom) toast(tooManyPresellLines)
      return hasRoom
    },
    add(goods: readonly PresellGoods[]): void {
      // Compares products, not lines, so goods already in the order are skipped even when they are
      // offered in another unit, and their quantity stays as it is.
      const known = new Set(form.value.lines.map(({ ProductIdStr }) => ProductIdStr))
      const added = goods.filter(({ ProductIdStr }) => !known.has(ProductIdStr))
      if (!added.length) return
      const lines = [...form.value.lines, ...added]
      if (lines.length >= mostPresellLines) toast(tooManyPresellLines)
      // The order's present lines stand first, so the cut takes the newly added goods from the
      // end.
      form.value.lines = lines.slice(0, mostPresellLines)
    },
  })
}
