export interface PushPayload {
  /** The screen to open. */
  path: string
  /** "client" is the ordering side. */
  side: string
  data: string
}

export interface PushMessage {
  payload: PushPayload
}

declare global {
  interface Window {
    /** The id that the push service gave this installation; a wrapped app's push service sets it. */
    pushClientId?: string
  }
  interface WindowEventMap {
    /** A push service fires this at the window: for a message that arrived ("receive") or was tapped ("click"). */
    pushMessage: CustomEvent<{ kind: 'receive' | 'click'; message: PushMessage }>
  }
}

type Listener = (message: PushMessage) => void

const listeners: Listener[] = []

/** Several open pages may listen. The newest takes a message, so that each is handled once. */
export function onPushMessage(listener: Listener): () => void {
  if (!listeners.length) addEventListener('pushMessage', hand)
  listeners.push(listener)
  return () => {
    listeners.splice(listeners.indexOf(listener), 1)
    if (!listeners.length) removeEventListener('pushMessage', hand)
  }
}

function hand({ detail }: WindowEventMap['pushMessage']) {
  listeners.at(-1)?.(detail.message)
}
