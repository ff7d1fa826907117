import { manufacturers, sampleAccounts, type Account } from './data/accounts.ts'

/** All that the stand-in platform knows. Fresh at each start. */
export function sampleState() {
  return {
    manufacturers: structuredClone(manufacturers),
    accounts: sampleAccounts(),
    /** Who is behind each token. */
    tokens: new Map<string, Account>(),
  }
}

export type State = ReturnType<typeof sampleState>
