import type { Launch, LaunchReader } from '@/phone/launch.ts'

const names = ['mid', 'cid', 'staffId', 'topage', 'param', 'bindsWeix', 'above']

/**
 * The launch parameters that all steps to an account or a new password pass on: whose mall it is, and the page that
 * asked for the login. `bindsWeix`: for a user of WeChat whom the mall doesn't know yet. `above`: that page lies below
 * all steps.
 */
export const loginPlace = (launch: LaunchReader): Launch =>
  Object.fromEntries(names.map((name) => [name, launch.text(name) || undefined]))
