import { computed, proxyRefs } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { type Edited, useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { refusalOf, type OwnField } from './contactFields.ts'

type Texts = Record<OwnField, string>

interface Options {
  /** For a page that changes only this one. */
  only?: OwnField
  nameLabel: string
  /** Asked before anything is sent. */
  mayChange?: () => boolean
  send: (texts: Texts) => Promise<Settled>
  /** Runs after saving, with the texts that the platform has now. */
  saved: (texts: Texts) => void
}

/** The form for the texts of one's profile, changed one at a time. Saving sends all, the others as last stored. */
export function useOwnTexts(
  record: Edited<Partial<Texts>>,
  { only = 'LinkmanName', nameLabel, mayChange = () => true, send, saved }: Options,
) {
  /** The text that is being edited, and whether its sheet is open. Kept, since a browser may drop a hidden page. */
  const editor = useKeptValue('edited', () => ({ name: only, isOpen: false }))
  const edited = () => editor.value.name
  const { form, hasInput, forget, ...editing } = useRecordForm(record, {
    // Each text keeps its own input: what was typed for one, and not saved, isn't sent with the next.
    id: edited,
    read: (data): Texts => ({
      LinkmanName: data?.LinkmanName ?? '',
      Position: data?.Position ?? '',
      LinkmanPhone: data?.LinkmanPhone ?? '',
      Qq: data?.Qq ?? '',
      Email: data?.Email ?? '',
    }),
    rows: { LinkmanName: nameLabel, Position: '职位', LinkmanPhone: '手机', Qq: 'QQ', Email: '邮箱' },
  })
  const text = computed({
    get: () => form.value[edited()],
    set: (typed) => (form.value[edited()] = typed),
  })

  /** True once the platform has it. */
  async function save(): Promise<boolean> {
    if (!hasInput.value) return true
    text.value = text.value.trim()
    const refusal = refusalOf(edited(), text.value, nameLabel)
    if (refusal) toast(refusal)
    if (refusal || !record.value || !mayChange()) return false
    let sent = form.value
    const isSaved = await editing.save((texts) => send((sent = texts)), { failure: '保存失败' })
    if (isSaved) saved(sent)
    return isSaved
  }

  /** Closes the sheet, and discards a text that couldn't be saved. */
  function giveUp(): void {
    editor.value = { name: edited(), isOpen: false }
    forget()
  }

  return proxyRefs({
    text,
    write: (typed: string) => void (text.value = typed),
    hasInput,
    save,
    edited: computed(edited),
    edit: (name: OwnField) => void (editor.value = { name, isOpen: true }),
    isEditing: computed(() => editor.value.isOpen),
    giveUp,
  })
}

export type OwnTexts = ReturnType<typeof useOwnTexts>
