import { createApp, defineComponent, h, ref } from 'vue'
import { ActionSheet, closeDialog, showDialog } from 'vant'
import 'vant/es/dialog/style'
import 'vant/es/action-sheet/style'
import { dialogBackActions } from './backActions.ts'
import type { Asked } from './dialogs.ts'

/** True or false for the two buttons, undefined when the user left without an answer. */
export function showQuestion({
  title,
  text,
  confirm,
  cancel,
  isDismissible,
  until,
}: Asked): Promise<boolean | undefined> {
  return new Promise((resolve) => {
    const settle = (answer?: boolean) => {
      release()
      until?.removeEventListener('abort', leave)
      resolve(answer)
    }
    // `closeDialog` alone doesn't settle the promise.
    const leave = () => {
      closeDialog()
      settle()
    }
    const release = dialogBackActions.add(leave)
    until?.addEventListener('abort', leave)
    // No option of the dialog itself, which passes it on to the popup that it is built on.
    const beside = { onClickOverlay: () => isDismissible && leave() }
    showDialog({
      title,
      message: text,
      confirmButtonText: confirm,
      cancelButtonText: cancel,
      showCancelButton: !!cancel,
      className: 'phone-dialog',
      closeOnPopstate: false,
      // Escape would press the second button, which does something here.
      keyboardEnabled: !isDismissible,
      ...beside,
    }).then(
      () => settle(true),
      () => settle(false),
    )
  })
}

/** The index of the chosen line, or undefined. */
export function showActions(lines: readonly string[], title?: string): Promise<number | undefined> {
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
