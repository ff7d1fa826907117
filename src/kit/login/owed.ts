import { runStorage } from '@/kit/session/storage.ts'

/** What a login asks about the top manufacturer, and doesn't wait for long. */
const lateAnswers = ['IsUseOldCategoryListStyle', 'IsPublishApp'] as const
export type LateAnswer = (typeof lateAnswers)[number]

/** What had not come when the home opened, which ended the login's requests. */
export const owedAnswers = (): LateAnswer[] => lateAnswers.filter((name) => runStorage.get(`owed.${name}`))
