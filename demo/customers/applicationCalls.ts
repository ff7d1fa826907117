/*
 * Checks customers' suggestions and suppliers' applications, and either accepts them or refuses
 * with a message.
 */
import { AddCustomerSuggestion } from '../../src/platform/customer.ts'
import { AddSupplierApply } from '../../src/platform/SupplierApply.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/** What customers tell the manufacturer of themselves, and ask of it. */
export function serveApplications(platform: Platform, state: State): void {
  const { account, manufacturer } = rights(state)

  platform.serve(
    AddCustomerSuggestion,
    ({ Content, AttachmentId }, asked) => {
      account(asked)
      // Pictures are matched by AttachmentId, so they must already be in the state when the
      // suggestion arrives. Either text or a picture is enough.
      const hasPictures = state.attachments.some(({ item }) => item === AttachmentId)
      if (!Content && !hasPictures) throw new Refusal('请先描述您的问题')
      return { Result: true }
    },
    ['AttachmentId'],
  )

  platform.serve(
    AddSupplierApply,
    ({ ManufacturersId }) => {
      // With the sample manufacturers, 1002 takes applications and 1001 refuses them.
      if (!manufacturer(ManufacturersId).flags.IsDeliver) throw new Refusal('商家暂未开放入驻')
      return { Result: true }
    },
    ['Id', 'SupplierName', 'SupplierLinkName', 'SupplierLinkPhone', 'ManufacturersId'],
  )
}
