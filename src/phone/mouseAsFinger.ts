/** In px: how far a press may slip and still be a tap. */
const slip = 8

interface Press {
  target: EventTarget
  x: number
  y: number
  isDrag: boolean
}

let press: Press | undefined

/** On a computer: makes pictures, wheels and lists that a finger drags follow the mouse. */
export function mouseAsFinger(): void {
  addEventListener('mousedown', (event) => {
    if (event.button !== 0 || !event.target) return
    press = { target: event.target, x: event.clientX, y: event.clientY, isDrag: false }
    touch('touchstart', press.target, event)
  })
  addEventListener('mousemove', (event) => {
    if (!press) return
    press.isDrag ||= Math.hypot(event.clientX - press.x, event.clientY - press.y) > slip
    // Something is being dragged, so the mouse selects no text.
    if (touch('touchmove', press.target, event)) getSelection()?.removeAllRanges()
  })
  addEventListener('mouseup', (event) => {
    if (!press) return
    const { target, isDrag } = press
    press = undefined
    const isRefused = touch('touchend', target, event)
    if (!isDrag && !isRefused) return
    const drop = (click: Event) => {
      click.stopPropagation()
      click.preventDefault()
    }
    addEventListener('click', drop, { capture: true, once: true })
    // A drag that ended on another element makes no click, so the listener has to go.
    setTimeout(() => removeEventListener('click', drop, { capture: true }))
  })
  addEventListener('dragstart', (event) => {
    if (event.target instanceof HTMLImageElement) event.preventDefault()
  })
}

/** True when something took the movement for itself. */
function touch(type: string, target: EventTarget, { clientX, clientY }: MouseEvent): boolean {
  const point = { identifier: 0, target, clientX, clientY, pageX: clientX, pageY: clientY }
  const touches = type === 'touchend' ? [] : [point]
  const event = Object.assign(new Event(type, { bubbles: true, cancelable: true }), {
    touches,
    targetTouches: touches,
    changedTouches: [point],
  })
  return !target.dispatchEvent(event)
}
