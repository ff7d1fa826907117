import type { Ref } from 'vue'
import { decide } from '@/phone/dialogs.ts'

interface Form<Fields> {
  form: Ref<Fields>
  disputed: () => Partial<Fields>
  markSent: () => void
}

/**
 * Before a whole record is saved, and after it was loaded once more: what others have changed meanwhile stays, and where
 * they changed what was typed here, one is asked. False when the question was left. `labels` are the rows of the form.
 */
export async function askAboutOthers<Fields extends object>(
  { form, disputed, markSent }: Form<Fields>,
  labels: Partial<Record<keyof Fields, string>>,
): Promise<boolean> {
  const theirs = disputed()
  const names = Object.keys(theirs) as (keyof Fields)[]
  if (!names.length) {
    markSent()
    return true
  }
  const rows = names.flatMap((name) => {
    const label = labels[name]
    if (!label || typeof theirs[name] === 'boolean') return label ?? []
    return `${label}：${wordsOf(theirs[name])}，您填写的是${wordsOf(form.value[name])}`
  })
  const isOwn = await decide(['您填写期间，其他人也修改了：', ...rows].join('\n'), {
    title: '以哪个为准？',
    confirm: '我填写的',
    cancel: '对方修改的',
  })
  if (isOwn === undefined) return false
  if (!isOwn) Object.assign(form.value, theirs)
  markSent()
  return true
}

/** As the form would say it. */
function wordsOf(value: unknown): string {
  if (Array.isArray(value)) return value.map(wordsOf).join('、') || '（空）'
  const { Name, Lable, names, name } = (value ?? {}) as Record<string, string | undefined>
  return String((typeof value === 'object' ? (Name ?? Lable ?? names ?? name) : value) || '（空）')
}
