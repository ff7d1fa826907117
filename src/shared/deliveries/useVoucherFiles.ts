import { AccountType, type AccountInfo } from '@/platform/records.ts'
import { removeVoucher } from '@/platform/uploads.ts'
import { askForFiles } from '@/shared/files/useUploads.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Who owns an account's files: customers and suppliers themselves, for everybody else their company. */
export const fileOwner = ({ Type, Id, ParentId }: AccountInfo): string =>
  Type === AccountType.customer || Type === AccountType.supplier ? Id : ParentId

/** The photos that prove a shipment, as the platform keeps them. */
export function useVoucherFiles() {
  const { session } = usePage()
  const { accountInfo, dbkey } = session
  const category = '104'

  return {
    list: (shipment: string) =>
      askForFiles(session, { bussessId: shipment, category, flag: 'shipmentVoucherImg' }),
    remove: (shipment: string, attid: string) =>
      removeVoucher({
        imgdata: '',
        category,
        dbkey,
        fileName: '',
        bussessId: attid,
        flag: 'deleteAttTemp',
        manufacturersId: [accountInfo?.ParentId, shipment, accountInfo?.ManufacturersId].join(),
      }),
  }
}
