import { runStorage } from './storage.ts'

/** What a login asks about the top manufacturer, and doesn't wait for long. */
const loginFlags = ['IsUseOldCategoryListStyle', 'IsPublishApp'] as const
export type LoginFlag = (typeof loginFlags)[number]

/** The flags without an answer when the home opened, which ended the login's requests. */
export const pendingFlags = (): LoginFlag[] => loginFlags.filter((name) => runStorage.get(`owed.${name}`))
