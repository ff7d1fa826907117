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

/** Keeps what a visitor has chosen, for the product's page and popup after the login. */
export const keepVisitorsChoice = (choice: Choice): void => resumeState.keep('choice', choice)

export function takeVisitorsChoice(of: string): Choice | undefined {
  const choice = resumeState.take<Choice>('choice')
  return choice?.of === of ? choice : undefined
}
