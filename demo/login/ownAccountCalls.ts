/*
 * Shows and edits the account of whoever is asking. Both handlers get it from the request through
 * rights, not from an id among the parameters, and the update writes into that very object.
 */
import { GetOwnAccount, UpdateOwnAccount } from '../../src/platform/Account.ts'
import type { Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/** What somebody on the supply side sees and changes of themselves. */
export function serveOwnAccount(platform: Platform, state: State): void {
  const { account } = rights(state)

  platform.serve(GetOwnAccount, (_, asked) => {
    const own = account(asked)
    return {
      Result: true,
      BizData: {
        LinkmanName: own.Name ?? '',
        Account: own.Account,
        Position: own.position ?? '',
        LinkmanPhone: own.Phone ?? '',
        Qq: own.qq ?? '',
        Email: own.Email ?? '',
        HeadImgUrl: own.headImg ?? '',
      },
    }
  })

  platform.serve(
    UpdateOwnAccount,
    ({ LinkmanName, LinkmanPhone, Position, Qq, Email }, asked) => {
      // Translates the client's names into the account's own fields. The login name and picture
      // aren't among them and stay as they are.
      const change = { Name: LinkmanName, Phone: LinkmanPhone, position: Position, qq: Qq, Email }
      Object.assign(account(asked), change)
      return { Result: true }
    },
    ['LinkmanName', 'LinkmanPhone'],
  )
}
