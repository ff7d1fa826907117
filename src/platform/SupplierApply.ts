import { ajax, webService } from './call.ts'

const { post } = ajax('SupplierApply')
const orders = webService('QorvwebCustomrOrderService')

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

/** A firm that wants to sell the seller's goods. */
export interface JoinApplication {
  mid: string | undefined
  affiDataId: string | undefined
  /** The client makes it. An application that is sent again under it replaces the former one. */
  applyId: string
  phone: string
  phoneCode: string
  companyName: string
  linkName: string
  address: string
  reason: string
  /** The ids of its pictures, joined by commas. */
  ImgList: string
  /** The salesman whose link it was; "" without one. */
  staffId: string
}

/** The name and the fields are this project's choice. */
export const AddJoinApply = orders.post<{ paramJson: JoinApplication }>('AddJoinApply')
