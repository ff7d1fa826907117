import { wholeWindow } from './pageFrame.ts'
import { whenIdle } from './whenIdle.ts'
import { sessionStore } from './store.ts'
import { waiting } from './waiting.ts'

const fade = 200

let toastElement: HTMLElement | undefined
/** In a browser: under this key the session notes the toast in sight, for the next page. */
const noteKey = 'toast'
let isNoting = false
let ownNote: string | undefined
let exclusive: AbortController | undefined

/**
 * Asks a question that nothing else may cover: until it is answered no toast appears, and no other question is asked.
 */
export async function confirmExclusive(text: string, question: Question): Promise<boolean> {
  const end = new AbortController()
  const answer = confirm(text, { ...question, until: end.signal })
  exclusive = end
  return answer.finally(() => exclusive === end && (exclusive = undefined))
}

/** Closes the question of `confirmExclusive`, when it is out of date. */
export function closeExclusive(): void {
  exclusive?.abort()
  exclusive = undefined
}

/** Says something short. The text is shown as written, whatever it holds. */
export function toast(text: string, least = 2000): void {
  if (!text || exclusive) return
  endToast()
  const element = Object.assign(document.createElement('div'), {
    className: 'phone-toast',
    textContent: text,
  })
  element.ariaLive = 'polite'
  const stay = Math.max(least, text.length * 90)
  element.style.animationDelay = `0s, ${stay}ms`
  toastElement = document.body.appendChild(element)
  if (isNoting) sessionStore.set(noteKey, (ownNote = `${Date.now()} ${text}`))
  setTimeout(() => element === toastElement && endToast(), stay + fade)
}

/** Removes the toast, also before a question opens: it would cover the buttons. */
function endToast(): void {
  toastElement?.remove()
  toastElement = undefined
  eraseNote()
}

/** Leaves the note of a newer toast, which may be another page's. */
function eraseNote(note = ownNote): void {
  if (sessionStore.get(noteKey) === note) sessionStore.remove(noteKey)
}

/**
 * Hands the last toast on to the next page, which is another document in a browser. So who closes a page by saving can
 * read that it is saved. It is noted at once, since a page that is restored starts before the other one has ended.
 */
export function handOnToasts(): void {
  isNoting = true
  // Toasts of the window stand over the page in its frame.
  if (wholeWindow() !== window) return
  addEventListener('pageshow', ({ persisted }) => persisted && takeOverToast())
  takeOverToast()
}

/** Says once more what the page before has said. */
export function takeOverToast(): void {
  const [, at, text] = /^(\d+) (.*)$/s.exec(sessionStore.get(noteKey) ?? '') ?? []
  // What a restored page had said itself was read on the page after it.
  endToast()
  // After more than ten seconds elsewhere the user knows it already.
  if (!text || Date.now() - Number(at) > 10_000) return
  toast(text)
  // Read by then. If the page loads anew before that, it says so again.
  setTimeout(eraseNote, 1000, ownNote)
}

export interface Question {
  title?: string
  confirm?: string
  cancel?: string
  /** Closes the question once it makes no sense any more, as if the user had left it. */
  until?: AbortSignal
}

export interface Asked extends Question {
  text: string
  /** A tap beside the dialog closes it without an answer. */
  isDismissible?: boolean
}

/** True when the user confirms. */
export async function confirm(
  text: string,
  { title, confirm = '确认', cancel = '取消', until }: Question = {},
): Promise<boolean> {
  return (await ask({ title, text, confirm, cancel, until })) === true
}

/**
 * For questions whose "no" does something as well, so that its button says what. Undefined when the user left without an
 * answer, by a tap beside it or by going back.
 */
export async function decide(
  text: string,
  { title, confirm = '确认', cancel = '取消', until }: Question = {},
): Promise<boolean | undefined> {
  return ask({ title, text, confirm, cancel, until, isDismissible: true })
}

export async function alert(
  text: string,
  { title, confirm = '确认' }: Omit<Question, 'cancel' | 'until'> = {},
): Promise<void> {
  await ask({ title, text, confirm })
}

let answered: Promise<unknown> = Promise.resolve()

/** One question at a time: a second one would take the place of the first, which then nobody could answer. */
async function ask(question: Asked): Promise<boolean | undefined> {
  if (exclusive) return undefined
  const answer = answered.then(async () => {
    const code = await questions()
    if (question.until?.aborted) return undefined
    endToast()
    return code ? code.showQuestion(question) : askPlainly(question)
  })
  answered = answer
  return answer
}

/** Asks by the browser's own dialog, whose code needs no network. */
function askPlainly({ title, text, cancel }: Asked): true | undefined {
  const words = [title, text].filter(Boolean).join('\n\n')
  if (cancel) return window.confirm(words) || undefined
  window.alert(words)
  return true
}

/** The index of the chosen line, or undefined. */
export async function chooseAction(lines: readonly string[], title?: string): Promise<number | undefined> {
  const code = await questions()
  endToast()
  if (code) return code.showActions(lines, title)
  reportChunkError()
  return undefined
}

/**
 * Tells the user that code failed to load. If a new version of the client has removed it, the whole client loads anew,
 * with what was open and typed.
 */
export function reportChunkError(): void {
  toast('加载失败，请检查网络后重试')
  const own = document.querySelector('script[type="module"]')?.getAttribute('src')
  const isFormer = async () => {
    const site = await fetch(location.pathname, { cache: 'no-store' })
    return site.ok && !!own && !(await site.text()).includes(own)
  }
  void isFormer().then(
    (isSo) => isSo && location.reload(),
    () => undefined,
  )
}

/**
 * The code that draws questions; undefined when it doesn't load. Pages begin without it, and fetch it when they are
 * idle.
 */
async function questions() {
  const late = new Promise<undefined>((resolve) => setTimeout(resolve, 5000))
  return waiting.until(Promise.race([import('./questions.ts'), late]).catch(() => undefined))
}

/** Loads the code of the questions ahead, but after all that the page shows, which needs the network more. */
export function prepareQuestions(): void {
  setTimeout(() => whenIdle(() => void import('./questions.ts').catch(() => undefined)), 2000)
}
