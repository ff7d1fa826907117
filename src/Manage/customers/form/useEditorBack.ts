import { watch, type Ref } from 'vue'
import { confirm } from '@/phone/dialogs.ts'
import { useView } from '@/phone/view.ts'

interface Editing {
  hasInput: Readonly<Ref<boolean>>
  forget: () => void
}

/** Back closes an editor that is shown in place of its list, and asks first if something typed would be lost. */
export function useEditorBack(isOpen: () => boolean, { hasInput, forget }: Editing, close: () => void): void {
  const view = useView()
  async function leave() {
    const question = '放弃已填写的内容吗？'
    if (hasInput.value && !(await confirm(question, { confirm: '放弃', cancel: '继续填写' }))) return
    forget()
    close()
  }
  watch(isOpen, (isNow, _, onCleanup) => isNow && onCleanup(view.onBack(leave)), { immediate: true })
}
