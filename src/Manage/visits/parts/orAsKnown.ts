/*
 * Merges each successful reply into one stored record that belongs to a single owner, and answers
 * a failed request from that record.
 */
import type { RestReply } from '@/platform/call.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage, type VisitChoices } from '@/kit/session/storage.ts'

/** The loaded choices, which the phone stores; without a network, those that it stored before. */
export function orAsKnown<Name extends keyof VisitChoices>(
  name: Name,
  { manufacturersId: owner }: Pick<Session, 'manufacturersId'>,
  reply: RestReply<VisitChoices[Name]>,
): RestReply<VisitChoices[Name]> {
  const stored = storage.get('visitChoices')
  // Another owner's choices count as none, so the next success replaces them.
  const known: Partial<VisitChoices> = stored?.owner === owner ? stored!.choices : {}
  if (reply.Result) storage.set('visitChoices', { owner, choices: { ...known, [name]: reply.BizData } })
  const choices = known[name]
  // A refusal without `failed` is passed on unchanged.
  return reply.failed && choices ? { Result: true, Message: '', BizData: choices } : reply
}
