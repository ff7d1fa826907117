import { GetisSuplierExistMessage } from '../../src/platform/QorvSystemWebService.ts'
import type { Platform } from '../platform.ts'

export function serveMessages(platform: Platform): void {
  platform.serve(GetisSuplierExistMessage, () => '2', ['manufacturersId', 'customerId', 'dbkey', 'userType'])
}
