import { computed, ref, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import * as Invoices from '@/platform/CustomerInvoice.ts'
import { SentOnce } from '@/shared/sending/SentOnce.ts'
import { useKeptNote } from '@/shared/sending/useKeptNote.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { emptyForm, formOf, mostTitles, refusalOfChange, refusalOfNew } from './invoiceForm.ts'

/** A title on its way: `id` "" is a new one. */
interface Sent {
  form: Invoices.InvoiceForm
  id: string
}

/** A customer's invoice titles: the one that is marked, and the one that is being written. */
export function useInvoiceTitles(CustomerId = usePage().session.customerId) {
  const invoiceList = shallowRef<readonly Invoices.CustomerInvoice[]>([])
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const changeId = ref('')
  const selected = computed(() => invoiceList.value.find((title) => title.InvoiceIdStr === changeId.value))
  const editing = ref<'add' | 'edit'>()
  const form = ref(emptyForm())
  /** A title was added that the list hasn't brought yet. */
  let isAdded = false

  const listTitles = () =>
    Invoices.GetCustomerInvoiceList({ CustomerId, PageIndex: 1, PageCount: mostTitles })

  async function getCustomerInvoiceList(mode?: 'add' | 'edit'): Promise<void> {
    if (state.value === 'failed') state.value = 'loading'
    isAdded ||= mode === 'add'
    const reply = await listTitles()
    state.value = reply.Result ? 'ready' : 'failed'
    if (!reply.Result || !reply.BizData?.length) return
    invoiceList.value = reply.BizData
    if (isAdded) changeId.value = reply.BizData.at(-1)?.InvoiceIdStr ?? ''
    isAdded = false
  }

  /** Of several default titles the last one holds. */
  function selectDefault(): void {
    changeId.value = invoiceList.value.findLast((title) => title.IsDefault)?.InvoiceIdStr ?? ''
  }

  function addInvoice(): void {
    if (invoiceList.value.length >= mostTitles) return toast('最多十个发票数据!')
    form.value = emptyForm()
    editing.value = 'add'
  }

  function changeInvoice(): void {
    if (!selected.value) return
    if (selected.value.IsExistsOrder) return toast('该发票消息已被使用，不可进行修改！')
    form.value = formOf(selected.value)
    editing.value = 'edit'
  }

  function isChanged(): boolean {
    const former = editing.value === 'edit' && selected.value ? formOf(selected.value) : emptyForm()
    return JSON.stringify(form.value) !== JSON.stringify(former)
  }

  const sending = new SentOnce(async (sent: Sent) => {
    const { Result, BizData } = await listTitles()
    if (!Result) return 'unknown'
    const isIt = (title: Invoices.CustomerInvoice) =>
      JSON.stringify(formOf(title)) === JSON.stringify(sent.form) &&
      (!sent.id || title.InvoiceIdStr === sent.id)
    return BizData?.findLast(isIt) ?? 'missing'
  }, useKeptNote<Sent>())

  /** What was typed stays until the platform has taken it. */
  async function saveForm(): Promise<void> {
    const isNew = editing.value === 'add'
    const refusal = isNew ? refusalOfNew(form.value, invoiceList.value.length) : refusalOfChange(form.value)
    if (refusal) return toast(refusal)
    const sent = { form: { ...form.value }, id: isNew ? '' : changeId.value }
    const fields = { CustomerId, ...sent.form }
    const reply = await sending.send(sent, (made) => {
      const InvoiceId = sent.id || made?.InvoiceIdStr
      return InvoiceId
        ? Invoices.UpdateCustomerInvoice({ ...fields, InvoiceId })
        : Invoices.AddCustomerInvoice(fields)
    })
    if (!reply.Result) return toast(reply.Message || '保存失败，请稍后重试')
    await getCustomerInvoiceList(isNew ? 'add' : 'edit')
    editing.value = undefined
  }

  return {
    invoiceList,
    state,
    changeId,
    selected,
    editing,
    form,
    getCustomerInvoiceList,
    selectDefault,
    addInvoice,
    changeInvoice,
    isChanged,
    saveForm,
  }
}
