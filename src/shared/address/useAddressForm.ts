import { watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { AddressForm } from '@/platform/address.ts'
import { GetAddressList, Getaddress, SaveReceAddress } from '@/platform/QorvwebCustomrOrderService.ts'
import { askAboutOthers } from '@/shared/form/askAboutOthers.ts'
import { useForm } from '@/shared/form/useForm.ts'
import { useKeptInput } from '@/shared/form/useKeptInput.ts'
import { refuse } from '@/shared/form/refuse.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { SentOnce } from '@/shared/sending/SentOnce.ts'
import { useKeptNote } from '@/shared/sending/useKeptNote.ts'
import { usePage } from '@/shared/session/usePage.ts'
import {
  formOf,
  isKept,
  isLike,
  newAddress,
  refusalOf,
  rowLabels,
  trimmed,
  type AddressOwner,
} from './addressForm.ts'

/** A new address, or the one that `addssId` names. What was typed stays until the platform has taken it. */
export function useAddressForm(addssId: string, customerId: string, owner: () => AddressOwner | undefined) {
  const { session, checkOwnAccount } = usePage()
  const { dbkey } = session
  const saved = useRecord(
    () => Getaddress({ addssId, dbkey }),
    ({ data }) => data?.[0] && formOf(data[0]),
    { immediate: !!addssId },
  )
  if (!addssId) watch(owner, (known) => saved.set(newAddress(known)), { immediate: true })
  const own = useKeptInput(useForm(() => saved.value ?? newAddress(), { together: [['PcaNames', 'PcaIds']] }))
  const { form, hasInput } = own

  const sending = new SentOnce(async (sent: AddressForm) => {
    const { data, Result } = await GetAddressList({ customerId, dbkey })
    if (!Result) return 'unknown'
    for (const { IdStr } of (data ?? []).filter((one) => isLike(one, sent))) {
      if (addssId && IdStr !== addssId) continue
      const address = await Getaddress({ addssId: IdStr, dbkey })
      if (address.failed) return 'unknown'
      if (address.data?.[0] && isKept(sent, formOf(address.data[0]))) return { IdStr }
    }
    return 'missing'
  }, useKeptNote<AddressForm>())

  /** True once the platform has it. */
  async function save(): Promise<boolean> {
    if (!checkOwnAccount()) return false
    const refusal = refusalOf(form.value)
    if (refusal) return refuse(refusal)
    if (addssId) {
      // It is saved as a whole: what others have changed since it was opened stays.
      if (!(await saved.renew()) && saved.failure) return refuse(saved.failure)
      if (!saved.value) return refuse('没有找到这个地址，可能已被删除')
      if (!(await askAboutOthers(own, rowLabels))) return false
    }
    const address = trimmed(form.value)
    const { Result, Message } = await sending.send(address, (made) =>
      SaveReceAddress({ addssId: made?.IdStr ?? addssId, customerId, dbkey, ...address }),
    )
    toast(Result ? '保存成功' : Message || '保存失败，请稍后重试')
    return Result
  }

  return { saved, form, hasInput, save }
}
