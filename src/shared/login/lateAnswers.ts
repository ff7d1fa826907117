import { runStorage, storage } from '@/shared/session/storage.ts'
import { IsUseOldCategoryListStyleFun, isStillOf } from './featureSwitches.ts'
import { GetAPPInfo } from './storeReview.ts'

/** What a login asks about the top manufacturer, and doesn't wait for long. Undefined when nobody could say. */
const questions = {
  IsUseOldCategoryListStyle: IsUseOldCategoryListStyleFun,
  async IsPublishApp(top: string) {
    const isReviewed = await GetAPPInfo(top)
    if (isReviewed !== undefined && isStillOf(top)) storage.set('IsPublishApp', isReviewed)
    return isReviewed
  },
}
export type LateAnswer = keyof typeof questions

export async function askLate(name: LateAnswer, top: string): Promise<void> {
  runStorage.set(`owed.${name}`, top)
  if ((await questions[name](top)) !== undefined) runStorage.remove(`owed.${name}`)
}

/** Opening the home ends the login's requests, so the home asks again for what had not come by then. */
export function askOwed(): void {
  for (const name of Object.keys(questions) as LateAnswer[]) {
    const top = runStorage.get(`owed.${name}`)
    if (top) void askLate(name, top)
  }
}
