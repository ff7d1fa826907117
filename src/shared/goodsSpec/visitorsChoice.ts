import { resumeState } from '@/kit/session/storage.ts'

/** What is chosen of a product. */
export interface Choice {
  /** The product that its page or popup was opened for. */
  of: string
  /** The specification, which is a product of its own. */
  Pid: string
  quantity: number
  unitId: string
}

/** Visitors find what they have chosen again on the product's page and in its popup, once they have logged in to buy it. */
export const keepVisitorsChoice = (choice: Choice): void => resumeState.keep('choice', choice)

export function takeVisitorsChoice(of: string): Choice | undefined {
  const choice = resumeState.take<Choice>('choice')
  return choice?.of === of ? choice : undefined
}
