import type { Launch, LaunchReader } from '@/phone/launch.ts'

const names = ['mid', 'cid', 'staffId', 'topage', 'param', 'bindsWeix', 'above']

/**
 * Whose mall a login page was opened for, and for which page. The steps to an account or a new password carry it along,
 * so that they end where they began. `bindsWeix`: for a user of WeChat whom the mall doesn't know yet.
 * `above`: the page lies below all of them.
 */
export const loginPlace = (launch: LaunchReader): Launch =>
  Object.fromEntries(names.map((name) => [name, launch.text(name) || undefined]))
