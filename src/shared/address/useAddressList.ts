import { computed } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import {
  DeleteReceAddress,
  GetAddressList,
  SetDefaultReceAddress,
  type ReceiveAddressData,
} from '@/platform/address.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** A customer's addresses, and what can be done to them. */
export function useAddressList(customerId: string) {
  const { session } = usePage()
  const { dbkey } = session
  const { waitFor } = useWaiting()
  const askAddresses = () => GetAddressList({ customerId, dbkey })
  const addresses = useRecord(askAddresses, ({ data }) => data)
  const defaultId = computed(() => defaultOf(addresses.value))

  async function removeAddress({ IdStr }: ReceiveAddressData): Promise<boolean> {
    const others = () => addresses.value?.filter((one) => one.IdStr !== IdStr)
    const request = verifyIfLost(DeleteReceAddress({ addssId: IdStr, dbkey }), async () =>
      (await addresses.renew()) ? others()?.length === addresses.value?.length : undefined,
    )
    const { Result, Message } = await waitFor(request)
    toast(Result ? '删除成功！' : Message || '删除失败，请稍后重试')
    if (Result) addresses.set(others())
    void addresses.renew()
    return Result
  }

  /** Makes an address the default one. The mark moves at once, and back when the platform refuses. */
  async function makeDefault(addssId: string): Promise<void> {
    const former = addresses.value
    const marked = former?.map((one) => ({ ...one, IsDefault: one.IdStr === addssId }))
    addresses.set(marked)
    const { Result, Message } = await verifyIfLost(
      SetDefaultReceAddress({ addssId, customerId, dbkey }),
      async () => {
        const { data, failed } = await askAddresses()
        return failed ? undefined : defaultOf(data) === addssId
      },
    )
    if (Result || addresses.value !== marked) return
    addresses.set(former)
    toast(Message || '设置失败，请稍后重试')
    // Loads the list again: `set` has dropped any load that was under way.
    await addresses.renew()
  }

  return { addresses, defaultId, removeAddress, makeDefault }
}

/** The id of the default address: of several that are marked, the last one. */
const defaultOf = (addresses: readonly ReceiveAddressData[] = []) =>
  addresses.findLast(({ IsDefault }) => Number(IsDefault) === 1)?.IdStr
