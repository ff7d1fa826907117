import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { ReceiveAddressData } from '@/platform/address.ts'
import {
  DeleteReceAddress,
  GetAddressList,
  SetDefaultReceAddress,
} from '@/platform/QorvwebCustomrOrderService.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The customer's addresses, and what can be done to them. */
export function useAddressList() {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const addresses = shallowRef<readonly ReceiveAddressData[]>([])
  const state = shallowRef<'loading' | 'ready' | 'failed'>('loading')
  const defaultId = computed(() => defaultOf(addresses.value))
  let newest = 0

  /** What is shown stays until the reply has come. False when there was none. */
  async function BindAddressData(): Promise<boolean> {
    const turn = ++newest
    if (state.value === 'failed') state.value = 'loading'
    const { data, failed } = await GetAddressList({ customerId, dbkey })
    if (turn !== newest) return !failed
    if (!failed) addresses.value = data ?? []
    if (!failed || state.value === 'loading') state.value = failed ? 'failed' : 'ready'
    return !failed
  }

  async function deletedata({ IdStr }: ReceiveAddressData): Promise<void> {
    const isListed = () => addresses.value.some((one) => one.IdStr === IdStr)
    const { Result, Message } = await orLook(DeleteReceAddress({ addssId: IdStr, dbkey }), async () =>
      (await BindAddressData()) ? !isListed() : undefined,
    )
    toast(Result ? '删除成功！' : Message || '删除失败，请稍后重试')
    if (Result) addresses.value = addresses.value.filter((one) => one.IdStr !== IdStr)
    await BindAddressData()
  }

  /** The mark moves with the tap, and back when the platform refuses. */
  async function operationBtn(addssId: string): Promise<void> {
    const former = addresses.value
    const turn = ++newest
    addresses.value = former.map((one) => ({ ...one, IsDefault: one.IdStr === addssId }))
    const { Result, Message } = await orLook(
      SetDefaultReceAddress({ addssId, customerId, dbkey }),
      async () => {
        const { data, failed } = await GetAddressList({ customerId, dbkey })
        return failed ? undefined : defaultOf(data ?? []) === addssId
      },
    )
    if (Result || turn !== newest) return
    addresses.value = former
    toast(Message || '设置失败，请稍后重试')
  }

  return { addresses, state, defaultId, BindAddressData, deletedata, operationBtn }
}

/** Of several that are marked, the last one holds. */
const defaultOf = (addresses: readonly ReceiveAddressData[]) =>
  addresses.findLast(({ IsDefault }) => Number(IsDefault) === 1)?.IdStr
