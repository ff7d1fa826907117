import { viewId } from '@/phone/address.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The supplier's own page counts anew what is left to deliver, when one comes back there from this page. */
export function useToWorkplace(): void {
  const { view } = usePage()
  view.onBack(() => {
    const workplace = viewId('suplierMyWordPlace')
    view.fire(workplace, 'getSupplierOrderNum')
    view.fire(workplace, 'getNoStockInPackNum')
    view.close()
  })
}
