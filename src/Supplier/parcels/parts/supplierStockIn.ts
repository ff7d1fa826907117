import { SupplierConfirmStockIn, SupplierScanStockIn } from '@/platform/DeliverOrder.ts'
import { steps, type Step } from '@/shared/parcels/modes.ts'

/** The step by which suppliers bring packages into a warehouse: only their own are accepted. */
export const supplierStockIn: Step = {
  ...steps.enter,
  find: SupplierScanStockIn,
  confirm: SupplierConfirmStockIn,
}
