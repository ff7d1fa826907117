import { decide } from '@/phone/dialogs.ts'
import type { Conflict, Winner } from './merge.ts'

/** Asks whose change counts, where two people have changed the same. Undefined when the question was left. */
export async function resolveConflicts(conflicts: readonly Conflict[]): Promise<Winner | undefined> {
  const rows = conflicts.map(({ row, mine, theirs }) =>
    mine === undefined && theirs === undefined ? row : `${row}：${theirs}，您填写的是${mine}`,
  )
  const isMine = await decide(['您填写期间，其他人也修改了：', ...rows].join('\n'), {
    title: '以哪个为准？',
    confirm: '我填写的',
    cancel: '对方修改的',
  })
  return isMine === undefined ? undefined : isMine ? 'mine' : 'theirs'
}
