import type { TaskStateCode } from '@/platform/Task.ts'

const texts: Record<TaskStateCode, string> = { 0: '未开始', 1: '进行中', 2: '已完成', 3: '已作废' }

/** "" for a state that this client doesn't know. */
export const taskStateText = (state: TaskStateCode): string => texts[state] ?? ''

/** The states that somebody can choose for their own task. */
export const workStates: readonly TaskStateCode[] = [0, 1, 2]
