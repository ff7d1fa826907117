/*
 * Calls that read a supplier's account and change its details or password, with the read's fields
 * in the address and the updates' as JSON.
 */
import { ajax } from './call.ts'

const { get, post } = ajax('Supplier')

/** A supplier's own account. */
export interface SupplierAccount {
  HeadImg?: string
  Account: string
  Name?: string
  Phone?: string
  Email?: string
}

/**
 * Arrives as `BizData`, inside an envelope that has its own `Result` and `Message`.
 */
interface Changed {
  Result: boolean
  Message?: string
}

// The platform changes only the account that the token names.
export const GetSupplierAccount = get<
  { SystemUserId: string; ManufacturersId: string | undefined },
  { ReturnObj?: SupplierAccount }
>('GetSupplierAccount')
export const UpdateSupplierAccount = post<
  { SystemUserId: string; Name: string; Phone: string; Email: string },
  Changed
>('UpdateSupplierAccount')
export const UpdateSupplierAccountPwd = post<{ SystemUserId: string; Password: string }, Changed>(
  'UpdateSupplierAccountPwd',
)
