import type { LaunchReader } from '@/phone/launch.ts'
import type { FoundAccount } from '@/platform/Account.ts'

/** Whose password was forgotten, as the first step found out. */
export function foundAccount(launch: LaunchReader): FoundAccount & { Phone: string } {
  return {
    a_mid: launch.text('a_mid'),
    accountid: launch.text('accountid'),
    a_affiDataId: launch.text('a_affiDataId'),
    Phone: launch.text('phone'),
  }
}
