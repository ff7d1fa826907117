/*
 * Asks for settings whose answers may come late, and notes each open question in `runStorage`
 * until it is answered, so that `askOwed` can repeat it.
 */
import { runStorage, storage } from '@/kit/session/storage.ts'
import { askCategoryStyle, isStillOf } from './featureSwitches.ts'
import { owedAnswers, type LateAnswer } from './owed.ts'
import { isStoreReviewing } from './storeReview.ts'

/** Undefined when nobody could say. */
const questions: Record<LateAnswer, (top: string) => Promise<boolean | undefined>> = {
  IsUseOldCategoryListStyle: askCategoryStyle,
  async IsPublishApp(top) {
    const isReviewed = await isStoreReviewing(top)
    // False is stored too; undefined, or another manufacturer's login meanwhile, leaves the flag
    // as it was.
    if (isReviewed !== undefined && isStillOf(top)) storage.set('IsPublishApp', isReviewed)
    return isReviewed
  },
}

export async function askLate(name: LateAnswer, top: string): Promise<void> {
  // Noted before the request, so the question stays owed if no answer ever comes.
  runStorage.set(`owed.${name}`, top)
  if ((await questions[name](top)) !== undefined) runStorage.remove(`owed.${name}`)
}

/** Asks again for what had not come by then. */
export function askOwed(): void {
  for (const name of owedAnswers()) void askLate(name, runStorage.get(`owed.${name}`) ?? '')
}
