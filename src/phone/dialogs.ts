import { createApp, defineComponent, h, ref } from 'vue'
import { ActionSheet, closeDialog, showDialog, showToast } from 'vant'
import 'vant/es/toast/style'
import 'vant/es/dialog/style'
import 'vant/es/action-sheet/style'
import { dialogBackActions } from './backActions.ts'

let turn = 0

/** Says something short. The text is shown as written, whatever it holds. */
export function toast(text: string): void {
  if (!text) return
  // Only what differs from the toast before starts its time anew.
  turn = 1 - turn
  showToast({ message: text, wordBreak: 'break-word', duration: Math.max(2000, text.length * 90) + turn })
}

export interface Question {
  title?: string
  confirm?: string
  cancel?: string
}

/** True when the user confirms. */
export async function confirm(text: string, question?: Question): Promise<boolean> {
  return (await decide(text, question)) === true
}

/** For questions whose "no" does something as well: undefined when the user left without an answer. */
export async function decide(
  text: string,
  { title, confirm = '确认', cancel = '取消' }: Question = {},
): Promise<boolean | undefined> {
  return ask({
    title,
    message: text,
    confirmButtonText: confirm,
    cancelButtonText: cancel,
    showCancelButton: true,
  })
}

export async function alert(
  text: string,
  { title, confirm = '确认' }: Omit<Question, 'cancel'> = {},
): Promise<void> {
  await ask({ title, message: text, confirmButtonText: confirm })
}

let answered: Promise<unknown> = Promise.resolve()

/** One question at a time: a second one would take the place of the first, which then nobody could answer. */
function ask(options: Parameters<typeof showDialog>[0]): Promise<boolean | undefined> {
  const answer = answered.then(() => showQuestion(options))
  answered = answer
  return answer
}

function showQuestion(options: Parameters<typeof showDialog>[0]): Promise<boolean | undefined> {
  return new Promise((resolve) => {
    const settle = (answer?: boolean) => {
      release()
      resolve(answer)
    }
    // A dialog that is closed from outside tells nobody.
    const release = dialogBackActions.add(() => {
      closeDialog()
      settle()
    })
    showDialog({ ...options, className: 'phone-dialog', closeOnPopstate: false }).then(
      () => settle(true),
      () => settle(false),
    )
  })
}

/** The index of the chosen line, or undefined. */
export function chooseAction(lines: readonly string[], title?: string): Promise<number | undefined> {
  return new Promise((resolve) => {
    const element = document.body.appendChild(document.createElement('div'))
    const shown = ref(false)
    let chosen: number | undefined
    const release = dialogBackActions.add(() => (shown.value = false))
    const app = createApp(
      defineComponent(
        () => () =>
          h(ActionSheet, {
            show: shown.value,
            'onUpdate:show': (value: boolean) => (shown.value = value),
            title,
            cancelText: '取消',
            closeOnClickAction: true,
            closeOnPopstate: false,
            actions: lines.map((name) => ({ name })),
            onSelect: (_line: unknown, index: number) => (chosen = index),
            onClose: release,
            onClosed: () => {
              app.unmount()
              element.remove()
              resolve(chosen)
            },
          }),
      ),
    )
    app.mount(element)
    shown.value = true
  })
}
