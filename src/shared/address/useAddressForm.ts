import { computed, ref, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { AddressForm } from '@/platform/address.ts'
import { Getaddress, SaveReceAddress } from '@/platform/QorvwebCustomrOrderService.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { formOf, newAddress, refusalOf } from './addressForm.ts'

/** A new address, or the one that `addssId` names. What was typed stays until the platform has taken it. */
export function useAddressForm(addssId: string) {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const state = shallowRef<'loading' | 'ready' | 'failed'>(addssId ? 'loading' : 'ready')
  const empty = newAddress(session.customerInfo?.CustomerName)
  const form = ref<AddressForm>({ ...empty })
  const saved = shallowRef(JSON.stringify(empty))
  const hasInput = computed(() => JSON.stringify(form.value) !== saved.value)

  async function load(): Promise<void> {
    state.value = 'loading'
    const { data, failed } = await Getaddress({ addssId, dbkey })
    const address = data?.[0]
    if (failed || !address) {
      state.value = 'failed'
      return
    }
    form.value = formOf(address)
    saved.value = JSON.stringify(form.value)
    state.value = 'ready'
  }
  if (addssId) void load()

  /** True once the platform has it. */
  async function save(): Promise<boolean> {
    const refusal = refusalOf(form.value)
    if (refusal) {
      toast(refusal)
      return false
    }
    const { CustomerName, Consignee, Phone, Address, ...rest } = form.value
    const { Result, Message } = await SaveReceAddress({
      addssId,
      customerId,
      dbkey,
      CustomerName: CustomerName.trim(),
      Consignee: Consignee.trim(),
      Phone: Phone.trim(),
      Address: Address.trim(),
      ...rest,
    })
    toast(Result ? '保存成功' : Message || '保存失败，请稍后重试')
    return Result
  }

  return { form, state, hasInput, load, save }
}
