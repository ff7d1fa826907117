import type { LaunchReader } from '@/phone/launch.ts'
import type { LoginPlace } from '@/phone/pages.ts'

const names = ['mid', 'cid', 'staffId', 'topage', 'param', 'bindsWeix', 'above'] as const

/**
 * The launch parameters that all steps to an account or a new password pass on: whose mall it is, and the page that
 * asked for the login. `bindsWeix`: for a user of WeChat whom the mall doesn't know yet. `above`: that page lies below
 * all steps.
 */
export const loginPlace = (launch: LaunchReader): LoginPlace =>
  Object.fromEntries(names.map((name) => [name, launch.text(name) || undefined]))
