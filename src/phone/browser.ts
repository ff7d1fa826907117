import { shallowRef, type Component } from 'vue'
import {
  firstPage,
  firstTabs,
  formatAddress,
  parseAddress,
  sideOf,
  viewId,
  type PageAddress,
  type ViewId,
} from './address.ts'
import { whenIdle } from './whenIdle.ts'
import { BackActions, dialogBackActions } from './backActions.ts'
import { takeBackKey } from './backKey.ts'
import { addBackToShop } from './backToShop.ts'
import { takeOverToast } from './dialogs.ts'
import type { EventName, ViewEvents } from './events.ts'
import { joinQueries, LaunchReader, launchQuery, type Launch } from './launch.ts'
import { isWeixinBrowser } from './device/app.ts'
import { loadChunk } from './loadChunk.ts'
import { handOnFirst, handOnPlace, isFirstPage, takePlace } from './pageBehind.ts'
import { checkPage } from './pageCheck.ts'
import { PageFrame, wholeWindow } from './pageFrame.ts'
import { noteInSight } from './secondTap.ts'
import { forgetViewValues } from './store.ts'
import { eventsAfter, mustReload, noteReload } from './toldPages.ts'
import { mountPage, type OpenOptions, type Prepare, type View } from './view.ts'
import { showFailure } from './viewFailure.ts'
import { waiting } from './waiting.ts'

/** In ms: a page that opens faster shows no waiting indicator. */
const soon = 300
/** How long unfinished work holds up the next page, in ms. */
const patience = 3000

/** How a document gets its page. The other pages are documents of their own. */
export interface OwnPage {
  load(page: string): Promise<{ default: Component }>
  readNames(): Promise<readonly string[]>
}

/** A page in a phone browser: the calls of the app's views are page loads here. */
class BrowserView implements View {
  readonly id: ViewId
  readonly page: string
  readonly query: string
  readonly launch: LaunchReader
  readonly inApp = false
  readonly openerId = undefined
  readonly visible = shallowRef(true)
  isOpening = false
  private readonly backActions = new BackActions()
  private readonly listeners = new Map<EventName, Set<(data: never) => void>>()
  private readonly life = new AbortController()
  private title = document.title
  private readonly frame = new PageFrame((isOpen) => {
    this.tellVisible(isOpen)
    if (isOpen) return
    this.showTitle()
    takeOverToast()
  }, this.life.signal)
  private leaving: ReturnType<typeof setTimeout> | undefined
  /** Counts the ways taken from here: a later one takes the place of one that still waits. */
  private ways = 0
  /** The way that no tap on the waiting indicator stops: it waits for unfinished work, or this page is out of date. */
  private heldWay: number | undefined
  /** What other pages told later isn't known here. */
  private knownAt = Date.now()
  /** When another page took its place, until it has been restored. */
  private leftAt: number | undefined
  private endWait: ReturnType<typeof waiting.open> | undefined
  private addedTo: (page: string) => string = () => ''
  private readonly unfinished = new Set<Promise<unknown>>()
  private isNextPrepared = false
  /** The names of all pages, by which links to missing ones are refused. They load when the page is idle. */
  private names: readonly string[] | undefined

  constructor(
    private readonly ownPage: OwnPage,
    { page, query }: PageAddress,
    private readonly startHere: (address: string) => void,
  ) {
    this.page = page
    this.query = query
    this.id = viewId(page)
    this.launch = new LaunchReader(query)
    takePlace()
    const { signal } = this.life
    addEventListener('visibilitychange', () => this.tellVisible(), { signal })
    // Accepts taps again, when the page wasn't left after all, or the browser restores it on the way back.
    const stays = () => {
      this.ways++
      this.leaving = undefined
      this.isOpening = false
      this.endWait?.(true)
      // Runs after the page's own "pageshow" listeners: a page that reloads there doesn't become visible before.
      setTimeout(() => {
        const { leftAt } = this
        if (this.isOpening || leftAt === undefined) return
        this.leftAt = undefined
        this.tellVisible()
        eventsAfter(leftAt).forEach((event) => dispatchEvent(event))
      })
    }
    const showAgain = ({ persisted }: PageTransitionEvent) => {
      // A restored page that had closed itself, or was told to load anew meanwhile, is out of date.
      const isOver = persisted && (this.leaving !== undefined || mustReload(this.id, this.knownAt))
      if (!isOver) return stays()
      this.heldWay = this.ways
      this.reload()
    }
    addEventListener('pageshow', showAgain, { signal })
    const leaves = () => {
      this.ways++
      this.leftAt = Date.now()
      this.endWait?.(true)
    }
    addEventListener('pagehide', leaves, { signal })
    addEventListener('click', (event) => this.dropStrayClick(event), { signal, capture: true })
    // While the next page is held up, a tap on the waiting indicator is one of impatience.
    onStopped(() => this.heldWay === this.ways || stays(), signal)
    const leaveForSite = () => {
      this.answerTap()
      // Another app may open the address: then this page is hidden without being left, and stays as it is.
      addEventListener('visibilitychange', () => this.leftAt !== undefined || stays(), { signal, once: true })
    }
    addEventListener('leavesTo', leaveForSite, { signal })
    void this.frame.follow()
    takeBackKey([dialogBackActions, this.backActions])
    whenIdle(async () => (this.names = await ownPage.readNames().catch(() => undefined)))
  }

  /** Shows the waiting indicator after a tap that opens a page: WeChat's own is only a thin line at the edge. */
  private answerTap() {
    this.endWait?.(true)
    this.endWait = waiting.open('', soon)
  }

  /** A page that has closed itself takes no more taps: a second one would send something again. */
  private dropStrayClick(event: MouseEvent) {
    const isWaitingMark = event.target instanceof Element && !!event.target.closest('.phone-waiting')
    if (this.leaving === undefined || isWaitingMark || !event.isTrusted) return
    event.stopImmediatePropagation()
    event.preventDefault()
  }

  private tellVisible(isCovered = this.frame.isOpen) {
    this.visible.value = document.visibilityState === 'visible' && !isCovered && this.leftAt === undefined
  }

  async open(link: string, launch?: Launch, { hidden, child, personal, over }: OpenOptions = {}) {
    if (hidden || child) return
    const address = this.resolve(link, launch, personal)
    if (!address) return
    const { location } = wholeWindow()
    if (over && location === window.location) return this.frame.open(address, withValues(address, over))
    this.answerTap()
    const left = new Promise<void>((resolve) => addEventListener('pagehide', () => resolve(), { once: true }))
    // A page that closed itself a moment ago must not be found again by the browser's back.
    const staysBehind = this.leaving === undefined
    clearTimeout(this.leaving)
    this.isOpening = staysBehind
    if (!(await this.finish())) return left
    if (staysBehind) location.assign(address)
    else {
      handOnPlace()
      location.replace(address)
    }
    await left
  }

  /** Waits for unfinished work, which another page would end. False when this way was stopped meanwhile. */
  private async finish(): Promise<boolean> {
    const way = ++this.ways
    if (this.unfinished.size) {
      this.heldWay = way
      const late = new Promise((resolve) => setTimeout(resolve, patience))
      await Promise.race([Promise.allSettled(this.unfinished), late])
      if (this.heldWay === way) this.heldWay = undefined
    }
    return way === this.ways
  }

  load(link: string, launch?: Launch, personal?: Launch) {
    return this.open(link, launch, { personal })
  }

  restart(link: string, launch?: Launch, above?: string) {
    const address = (above && this.resolve(above)) || this.resolve(link, launch)
    const { location, history } = wholeWindow()
    if (address) {
      handOnFirst()
      this.ways++
      this.isOpening = true
    }
    const startsHere = this.isNextPrepared || this.unfinished.size > 0
    if (address && startsHere && location === window.location) this.startHere(address)
    else if (address) {
      // Clears the history state: with the same address the browser would keep it, and the next user would get the
      // former one's.
      history.replaceState(null, '')
      this.answerTap()
      location.replace(address)
    }
    return !!address
  }

  preloadRestart(link: string) {
    const page = parseAddress(link, sideOf(this.page))?.page
    if (!page) return
    // A failure is reported when the page is really opened.
    void this.ownPage.load(firstTabs[page] ?? page).catch(() => undefined)
    // In WeChat each page needs a document of its own: WeChat trusts a page by the address that its document came from.
    this.isNextPrepared = !isWeixinBrowser()
  }

  outlast(work: Promise<unknown>) {
    this.unfinished.add(work)
    void work.finally(() => this.unfinished.delete(work))
  }

  addToLinks(add: (page: string) => string) {
    this.addedTo = add
  }

  /** Removes all listeners, before another page starts in this document. */
  end() {
    this.endWait?.(true)
    this.life.abort()
  }

  reload(id: ViewId = this.id) {
    if (id !== this.id) return noteReload(id)
    this.isOpening = true
    this.answerTap()
    location.reload()
  }

  close(id: ViewId = this.id) {
    // A second tap on the arrow would leave the page before as well.
    if (id !== this.id || this.leaving !== undefined) return
    this.leaving = setTimeout(async () => {
      if (isFirstPage()) return this.restart(firstPage(sideOf(this.page)))
      this.answerTap()
      if (await this.finish()) history.back()
    })
  }

  back() {
    if (!this.backActions.run()) this.close()
  }

  onBack(action: () => void) {
    return this.backActions.add(action)
  }

  list() {
    return [this.id]
  }

  setTitle(title: string) {
    this.title = title
    if (!this.frame.isOpen) this.showTitle()
  }

  /** Sets the window's title, also from within a frame over another page. */
  private showTitle() {
    document.title = wholeWindow().document.title = this.title
  }

  // The browser fetches documents itself.
  preload() {}
  closeWhere() {}
  coverTabs() {
    return () => {}
  }
  show() {}
  hide() {}
  restyle() {}

  closeOthers() {
    noteReload()
    this.knownAt = Date.now()
  }

  fire<Name extends EventName>(id: ViewId, name: Name, ...[data]: [data?: ViewEvents[Name]]) {
    if (id === this.id) this.listeners.get(name)?.forEach((listener) => listener(data as never))
    else if (data === undefined) noteReload(id)
  }

  on<Name extends EventName>(name: Name, listener: (data: ViewEvents[Name]) => void) {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

  private resolve(link: string, launch?: Launch, personal?: Launch): string | undefined {
    const address = parseAddress(link, sideOf(this.page))
    if (!address) return
    const page = firstTabs[address.page] ?? address.page
    if (!checkPage(!this.names || this.names.includes(page))) return
    const query = joinQueries(address.query, launchQuery(launch, personal))
    return formatAddress({ page, query: joinQueries(query, this.addedTo(page)) })
  }
}

/**
 * Calls `stays` when the user stops the loading of another page by the browser's button. Not every browser tells of
 * that, and none on the way back: a tap on the waiting indicator does the same.
 */
function onStopped(stays: () => void, signal: AbortSignal) {
  addEventListener(
    'click',
    ({ target }) => target instanceof Element && target.closest('.phone-waiting') && stays(),
    { signal },
  )
  const { navigation } = wholeWindow() as Partial<Window>
  let stopped: ReturnType<typeof setTimeout> | undefined
  navigation?.addEventListener('navigateerror', () => (stopped = setTimeout(stays)), { signal })
  // Not stopped: another navigation took its place, or the page only added a step to the history.
  navigation?.addEventListener('navigate', () => clearTimeout(stopped), { signal })
}

function withValues(address: string, launch: Launch): string {
  const [path = '', query] = address.split('?')
  return path + joinQueries(query ? `?${query}` : '', launchQuery(launch))
}

export async function startInBrowser(
  root: HTMLElement,
  ownPage: OwnPage,
  prepare: Prepare,
  { page: asked, query }: PageAddress,
) {
  // Bookmarks and links may name a tab shell.
  const page = firstTabs[asked] ?? asked
  let end = () => {}
  const view = new BrowserView(ownPage, { page, query }, (next) => {
    view.end()
    end()
    section.remove()
    history.replaceState(null, '', next)
    void startInBrowser(root, ownPage, prepare, parseAddress(next)!)
  })
  const element = document.createElement('div')
  element.className = 'view-page view-loading'
  const section = document.createElement('section')
  section.className = 'view'
  section.append(element)
  root.append(section)
  addBackToShop(section)
  const fail = () => showFailure(element, { reload: () => location.reload() })
  let hasCode = false
  try {
    const module = await loadChunk(() => ownPage.load(page))
    hasCode = true
    element.classList.remove('view-loading')
    const app = mountPage(module.default, element, view, prepare, fail)
    end = () => app.unmount()
    noteInSight(section)
  } catch (error) {
    console.error(`${formatAddress({ page, query })} did not start`, error)
    if (hasCode) forgetViewValues(view.id)
    element.classList.remove('view-loading')
    fail()
  }
}
