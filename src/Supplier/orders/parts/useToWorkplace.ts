import { viewId } from '@/phone/address.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Back closes the page and refreshes the counts on the supplier's own page. */
export function useToWorkplace(): void {
  const { view } = usePage()
  view.onBack(() => {
    const workplace = viewId('suplierMyWordPlace')
    view.fire(workplace, 'getSupplierOrderNum')
    view.fire(workplace, 'getNoStockInPackNum')
    view.close()
  })
}
