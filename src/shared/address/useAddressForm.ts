/*
 * Holds the state of one address form, from loading to saving. `saved` is the address as the
 * platform has it, or a prefilled blank one, and `editing` lays the user's input over it. `save`
 * checks and trims that input before sending it, while `find` serves a new address whose answer
 * never came.
 */
import { watch } from 'vue'
import { GetAddressList, Getaddress, SaveReceAddress, type AddressForm } from '@/platform/address.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'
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
  // The owner may become known later, so each change of it renews the blank address under the
  // form.
  if (!addssId) watch(owner, (known) => saved.set(newAddress(known)), { immediate: true })

  /** Finds a new address whose answer got lost, by what was sent. */
  async function find(sent: AddressForm): Promise<string | undefined> {
    const { data, Result } = await GetAddressList({ customerId, dbkey })
    // Undefined means that nobody could tell, while "" below means that the search was completed
    // without a match.
    if (!Result) return
    for (const { IdStr } of (data ?? []).filter((one) => isLike(one, sent))) {
      const address = await Getaddress({ addssId: IdStr, dbkey })
      // The unread entry may be the very one, so going on could wrongly end in "not found".
      if (address.failed) return
      if (address.data?.[0] && isKept(sent, formOf(address.data[0]))) return IdStr
    }
    return ''
  }

  const editing = useRecordForm(saved, {
    read: (address?: AddressForm) => address ?? newAddress(),
    rows: rowLabels,
    tells: { PcaNames: () => '' },
    isNew: () => !addssId,
    find,
    missing: '没有找到这个地址，可能已被删除',
  })

  /** True once the platform has it. */
  async function save(): Promise<boolean> {
    if (!checkOwnAccount()) return false
    const refusal = refusalOf(editing.form.value, saved.value)
    if (refusal) return refuse(refusal)
    // Trimming comes before sending because `isLike` compares exactly: a stray space would hide a
    // match.
    editing.form.value = trimmed(editing.form.value)
    return editing.save((address, made) =>
      SaveReceAddress({ addssId: addssId || made, customerId, dbkey, ...address }),
    )
  }

  return { saved, form: editing.form, hasInput: editing.hasInput, save }
}
