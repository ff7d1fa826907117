import { runStorage, storage } from '@/kit/session/storage.ts'
import { askCategoryStyle, isStillOf } from './featureSwitches.ts'
import { type LoginFlag, pendingFlags } from '@/kit/session/pendingFlags.ts'
import { isStoreReviewing } from './storeReview.ts'

/** The request for each flag; undefined when it had no answer. */
const questions: Record<LoginFlag, (top: string) => Promise<boolean | undefined>> = {
  IsUseOldCategoryListStyle: askCategoryStyle,
  async IsPublishApp(top) {
    const isReviewed = await isStoreReviewing(top)
    if (isReviewed !== undefined && isStillOf(top)) storage.set('IsPublishApp', isReviewed)
    return isReviewed
  },
}

export async function loadFlag(name: LoginFlag, top: string): Promise<void> {
  runStorage.set(`owed.${name}`, top)
  if ((await questions[name](top)) !== undefined) runStorage.remove(`owed.${name}`)
}

/** Asks again for the flags that had no answer after the login. */
export function retryPendingFlags(): void {
  for (const name of pendingFlags()) void loadFlag(name, runStorage.get(`owed.${name}`) ?? '')
}
