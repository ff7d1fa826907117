import { toast } from '@/phone/dialogs.ts'
import { namedField } from './namedField.ts'

/**
 * Says why a form can't be sent, and brings the field that the words name into sight, also out of a folded part:
 *
 *     if (!form.value.Phone) return refuse('请输入手机号')
 *
 * `field` is its label, for words that could mean another one as well. Answers false, for a `save` that tells whether it
 * did.
 */
export function refuse(reason: string, field = reason): false {
  toast(reason)
  const page = [...document.querySelectorAll('.view:not([data-hidden]) .page')].at(-1)
  const labels = [...(page?.querySelectorAll<HTMLElement>('.van-cell__title, h3') ?? [])]
  const label =
    labels[
      namedField(
        field,
        labels.map(({ textContent }) => textContent),
      )
    ]
  if (label) show(label)
  return false
}

/** Scrolls to a row, and highlights it for a moment. */
export function pointTo(row: HTMLElement): void {
  row.scrollIntoView({ block: 'center', behavior: 'smooth' })
  row.animate([{ backgroundColor: 'var(--accent-soft)' }, {}], 1500)
}

function show(label: HTMLElement): void {
  const row = label.closest<HTMLElement>('.van-cell') ?? label
  const part = row.closest('details')
  if (part) part.open = true
  pointTo(row)
  row
    .querySelector<HTMLElement>('input:not([readonly]), textarea:not([readonly])')
    ?.focus({ preventScroll: true })
}
