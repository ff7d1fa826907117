/*
 * Keeps what is said about an order as refs. Date and remark start from `ownPurchase` and are
 * written back when they change, while project name and invoice start from `chosen` and aren't
 * stored here. Whether a project is needed is asked once, at setup.
 */
import { ref, shallowRef, watch } from 'vue'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import { ownPurchase } from '@/shared/confirm/purchase.ts'
import { needsProject } from '@/shared/orders/orderSetting.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { OrderChoices } from './useKeptChoices.ts'

/** What the customer says about the whole order. */
export function useOrderTexts(hasExtras: boolean, chosen?: Pick<OrderChoices, 'projectName' | 'invoice'>) {
  const { session } = usePage()
  const date = ref(ownPurchase.get('DeliveryDate') ?? '')
  const remark = ref(ownPurchase.get('DeliveryRemarks') ?? '')
  watch(date, (text) => ownPurchase.set('DeliveryDate', text))
  watch(remark, (text) => ownPurchase.set('DeliveryRemarks', text))

  const hasProject = hasExtras && session.IsOrderCertification === 'true'
  const projectName = ref(chosen?.projectName ?? '')
  const IsOrderProject = ref(false)
  const asking = hasProject
    ? needsProject(session).then((isNeeded) => (IsOrderProject.value = isNeeded))
    : undefined

  return {
    date,
    remark,
    hasProject,
    projectName,
    /** Resolves to true when the order may not go without the name of its project. */
    async isProjectMissing(): Promise<boolean> {
      // Until the answer is in, `IsOrderProject` is still false, and an early call would let a
      // nameless order pass. Where nothing was asked, this goes on at once.
      await asking
      return IsOrderProject.value && !projectName.value
    },
    invoice: shallowRef<CustomerInvoice | null>(chosen?.invoice ?? null),
  }
}
