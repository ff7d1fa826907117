import type { LaunchReader } from '@/phone/launch.ts'
import type { LoginPlace } from '@/phone/pages.ts'

const names: (keyof LoginPlace)[] = ['mid', 'cid', 'staffId', 'topage', 'param', 'bindsWeix', 'above']

/** The launch parameters that a step to an account or a new password passes on to the next. */
export const loginPlace = (launch: LaunchReader): LoginPlace =>
  Object.fromEntries(names.map((name) => [name, launch.text(name) || undefined]))
