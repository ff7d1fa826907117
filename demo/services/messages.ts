import { GetCustomerTitle, GetisSuplierExistMessage } from '../../src/platform/QorvSystemWebService.ts'
import type { Platform } from '../platform.ts'

/** What the manufacturer tells its users: unread messages, and its own names for things. */
export function serveMessages(platform: Platform): void {
  platform.serve(GetisSuplierExistMessage, () => '2', ['manufacturersId', 'customerId', 'dbkey', 'userType'])
  platform.serve(
    GetCustomerTitle,
    () => ({
      Result: true,
      ReturnObj: {
        BrandName: '品牌',
        LabelName: '标签',
        MemberPriceName: '会员价',
        MemberPriceNameNew: '会员',
      },
    }),
    ['mid'],
  )
}
