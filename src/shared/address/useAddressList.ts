import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { ReceiveAddressData } from '@/platform/address.ts'
import {
  DeleteReceAddress,
  GetAddressList,
  SetDefaultReceAddress,
} from '@/platform/QorvwebCustomrOrderService.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The customer's addresses, and what can be done to them. */
export function useAddressList() {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const addresses = shallowRef<readonly ReceiveAddressData[]>([])
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  /** Of several that are marked, the last one holds. */
  const defaultId = computed(
    () => addresses.value.findLast(({ IsDefault }) => Number(IsDefault) === 1)?.IdStr,
  )
  let newest = 0

  /** What is shown stays until the reply has come. */
  async function BindAddressData(): Promise<void> {
    const turn = ++newest
    if (state.value === 'failed') state.value = 'loading'
    const { data, failed } = await GetAddressList({ customerId, dbkey })
    if (turn !== newest) return
    if (!failed) addresses.value = data ?? []
    if (!failed || state.value === 'loading') state.value = failed ? 'failed' : 'ready'
  }

  async function deletedata({ IdStr }: ReceiveAddressData): Promise<void> {
    const { data, failed, Message } = await DeleteReceAddress({ addssId: IdStr, dbkey })
    if (failed || data === 'false') return toast(Message || '删除失败，请稍后重试')
    toast('删除成功！')
    addresses.value = addresses.value.filter((one) => one.IdStr !== IdStr)
    await BindAddressData()
  }

  /** The mark moves with the tap, and back when the platform refuses. */
  async function operationBtn(addssId: string): Promise<void> {
    const former = addresses.value
    const turn = ++newest
    addresses.value = former.map((one) => ({ ...one, IsDefault: one.IdStr === addssId }))
    const { Result, Message } = await SetDefaultReceAddress({ addssId, customerId, dbkey })
    if (Result || turn !== newest) return
    addresses.value = former
    toast(Message || '设置失败，请稍后重试')
  }

  return { addresses, state, defaultId, BindAddressData, deletedata, operationBtn }
}
