import { readdirSync } from 'node:fs'
import type { SamplePlatform } from '../demo/index.ts'
import type { Client } from './client.ts'

export interface Shot {
  /** "Client/order_info" */
  page: string
  /** Tells several pictures of one page apart. */
  name?: string
  /** The sample account; without it the one of the page's side. */
  as?: string
  launch?: Record<string, string>
  /** What the phone has stored already: a permission that was given. */
  stored?: Record<string, string>
  /** For states that the platform decides: a refused call, an empty list. */
  before?: (platform: SamplePlatform) => void
  /** For what a person does first: a popup opened, a form filled in. */
  after?: (client: Client) => Promise<void>
}

/** What pages need to show something, by topic in `tests/shots/`. A page that isn't named there is opened as it is. */
export async function findShots(): Promise<Shot[]> {
  const folder = new URL('./shots/', import.meta.url)
  const topics: { shots: Shot[] }[] = await Promise.all(
    readdirSync(folder).map((file) => import(new URL(file, folder).href)),
  )
  return topics.flatMap(({ shots }) => shots)
}
