import { ajax } from './call.ts'

const { post } = ajax('SupplierApply')

/** A firm applies to sell in the multi-shop edition. It need not have an account. */
export const AddSupplierApply = post<{
  Id: string
  SupplierName: string
  SupplierLinkName: string
  SupplierLinkPhone: string
  SourceName: 'APP端'
  ManufacturersId: string
  /** Both are empty: the pictures of the card are uploaded under the application's id. */
  IDCardFront: ''
  IDCardBack: ''
}>('AddSupplierApply', { anyone: true })
