import { createApp } from 'vue'
import { settings } from '../../settings.ts'
import { alert } from '../dialogs.ts'

export interface AppRequest<Outcome> {
  /** "微信" */
  app: string
  /** What it is to do, as the user would say it: "支付 ¥128.00". */
  asks: string
  /** What else the other app would show. */
  details?: readonly string[]
  /** All that can come of it, the good one first. */
  outcomes: readonly { label: string; outcome: Outcome }[]
  /** Asks the real app on this phone; missing where there is no way to. It tells the user itself when it fails. */
  really?: () => Promise<Outcome | undefined>
}

/** With the demo platform, a sheet stands in for the other apps of the phone. */
export const playsOtherApps = (): boolean => settings.isDemo

/**
 * Asks another app on the phone for something. Undefined when it wasn't done: the user closed it, or it isn't possible
 * here, which the user was told.
 */
export async function askOtherApp<Outcome>(request: AppRequest<Outcome>): Promise<Outcome | undefined> {
  if (playsOtherApps()) return playOtherApp(request)
  if (request.really) return request.really()
  await alert(`这里不能使用${request.app}，没有完成：${request.asks}`)
  return undefined
}

async function playOtherApp<Outcome>(request: AppRequest<Outcome>): Promise<Outcome | undefined> {
  const { default: OtherAppSheet } = await import('./OtherAppSheet.vue')
  return new Promise((resolve) => {
    const element = document.body.appendChild(document.createElement('div'))
    const app = createApp(OtherAppSheet, {
      app: request.app,
      asks: request.asks,
      details: request.details ?? [],
      choices: request.outcomes.map(({ label }) => label),
      onDone: (index: number | undefined) => {
        app.unmount()
        element.remove()
        resolve(index === undefined ? undefined : request.outcomes[index]?.outcome)
      },
    })
    app.mount(element)
  })
}

const answerTime = 2000

/**
 * Settles a moment after the client has come back into sight. An app that was asked for something has answered by then;
 * one that was left by the task switcher never does.
 */
export function backInSight(): Promise<void> {
  return new Promise((resolve) => {
    const look = () => {
      if (document.visibilityState !== 'visible') return
      document.removeEventListener('visibilitychange', look)
      setTimeout(resolve, answerTime)
    }
    document.addEventListener('visibilitychange', look)
  })
}

/** Opens a link of another app. False when no app took it: then the client is still in front. */
export function openAppLink(link: string): Promise<boolean> {
  return new Promise((resolve) => {
    const settle = (opened: boolean) => {
      clearTimeout(timer)
      document.removeEventListener('visibilitychange', left)
      resolve(opened)
    }
    const left = () => document.hidden && settle(true)
    const timer = setTimeout(() => settle(false), answerTime)
    document.addEventListener('visibilitychange', left)
    location.href = link
  })
}
