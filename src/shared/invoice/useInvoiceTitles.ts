import { computed, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import * as Invoices from '@/platform/CustomerInvoice.ts'
import { entryOf, useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { emptyForm, formOf, mostTitles, refusalOfChange, refusalOfNew, rowLabels } from './invoiceForm.ts'

/** A customer's invoice titles: the one that is marked, and the one that is being written. */
export function useInvoiceTitles(chosenId: Ref<string>, CustomerId = usePage().session.customerId) {
  const listTitles = () =>
    Invoices.GetCustomerInvoiceList({ CustomerId, PageIndex: 1, PageCount: mostTitles })
  const titles = useRecord(listTitles, ({ BizData }) => BizData)
  const selected = computed(() => titles.value?.find((title) => title.InvoiceIdStr === chosenId.value))
  const countTitles = () => titles.value?.length ?? 0

  /** The id of the title that is being written: "" is a new one, undefined none. */
  const editor = shallowRef<string>()
  const editing = useRecordForm(
    entryOf(titles, (title) => title.InvoiceIdStr === editor.value),
    {
      read: (title) => (title ? formOf(title) : emptyForm()),
      rows: rowLabels,
      id: () => editor.value,
      async find(sent) {
        const { Result, BizData } = await listTitles()
        if (!Result) return
        const isIt = (title: Invoices.CustomerInvoice) =>
          JSON.stringify(formOf(title)) === JSON.stringify(sent)
        return BizData?.findLast(isIt)?.InvoiceIdStr ?? ''
      },
      name: 'invoice',
    },
  )
  const { form, hasInput } = editing

  /** A title was added that the list hasn't brought yet. */
  let isAdded = false
  watch(
    () => titles.value,
    (list) => {
      if (!isAdded || !list) return
      isAdded = false
      chosenId.value = list.at(-1)!.InvoiceIdStr
    },
    { flush: 'sync' },
  )

  /** Chooses the default title; of several, the last one. */
  function selectDefault(): void {
    chosenId.value = titles.value?.findLast((title) => title.IsDefault)?.InvoiceIdStr ?? ''
  }

  function addInvoice(): void {
    if (countTitles() >= mostTitles) return toast('最多十个发票数据!')
    editor.value = ''
  }

  function changeInvoice(): void {
    // A title that is gone from the list is still used by the order.
    if (!selected.value || selected.value.IsExistsOrder) return toast('该发票消息已被使用，不可进行修改！')
    editor.value = chosenId.value
  }

  /** Closes the form and forgets what was typed. */
  function closeForm(): void {
    editing.forget()
    editor.value = undefined
  }

  /** What was typed stays until the platform has taken it. */
  async function saveForm(): Promise<void> {
    const isNew = editor.value === ''
    const refusal = isNew ? refusalOfNew(form.value, countTitles()) : refusalOfChange(form.value)
    if (refusal) return toast(refusal)
    const isSaved = await editing.save((title, InvoiceId) =>
      InvoiceId
        ? Invoices.UpdateCustomerInvoice({ CustomerId, ...title, InvoiceId })
        : Invoices.AddCustomerInvoice({ CustomerId, ...title }),
    )
    if (!isSaved) return
    isAdded = isNew
    await (isNew ? titles.restart() : titles.renew())
    closeForm()
  }

  return {
    titles,
    selectDefault,
    editor,
    form,
    hasInput,
    addInvoice,
    changeInvoice,
    closeForm,
    saveForm,
  }
}
