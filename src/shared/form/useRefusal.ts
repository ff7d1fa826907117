import { getCurrentInstance } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { namedField } from './namedField.ts'

/**
 * Says why a form can't be sent, and brings the field that the words name into sight, also out of a folded part:
 *
 *     const refuse = useRefusal()
 *     if (!form.value.Phone) return refuse('请输入手机号')
 *
 * Answers false, for a `save` that tells whether it did.
 */
export function useRefusal(): (reason: string) => false {
  const root = getCurrentInstance()?.proxy?.$root
  return (reason) => {
    toast(reason)
    const labels = [...(root?.$el as HTMLElement).querySelectorAll<HTMLElement>('.van-cell__title, h3')]
    const label =
      labels[
        namedField(
          reason,
          labels.map(({ textContent }) => textContent),
        )
      ]
    if (label) show(label)
    return false
  }
}

function show(label: HTMLElement): void {
  const row = label.closest<HTMLElement>('.van-cell') ?? label
  const part = row.closest('details')
  if (part) part.open = true
  row.scrollIntoView({ block: 'center', behavior: 'smooth' })
  row.animate([{ backgroundColor: 'var(--accent-soft)' }, {}], 1500)
  row
    .querySelector<HTMLElement>('input:not([readonly]), textarea:not([readonly])')
    ?.focus({ preventScroll: true })
}
