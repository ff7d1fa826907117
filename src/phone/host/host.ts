import type { Component } from 'vue'
import { formatAddress, parseAddress, sideOf, viewId, type PageAddress, type ViewId } from '../address.ts'
import { dialogBackActions } from '../backActions.ts'
import { closeKeyboard } from '../closeKeyboard.ts'
import { quitApp } from '../device/app.ts'
import { toast } from '../dialogs.ts'
import type { EventName } from '../events.ts'
import { joinQueries, launchQuery, type Launch } from '../launch.ts'
import { patience } from '../importFetched.ts'
import { hasStuckPreload, loadChunk } from '../loadChunk.ts'
import { checkPage } from '../pageCheck.ts'
import {
  mountPage,
  type Appearance,
  type Edges,
  type OpenOptions,
  type Pages,
  type Prepare,
} from '../view.ts'
import { noteInSight } from '../secondTap.ts'
import { forgetViewValues } from '../store.ts'
import { showFailure } from '../viewFailure.ts'
import { StepsBack } from './history.ts'
import { HostView } from './hostView.ts'
import {
  queriesOf,
  forgetView,
  forgetHandovers,
  keepViews,
  readKeptViews,
  type KeptView,
} from './keptViews.ts'

const duration = 300

/** The app: one document that keeps the open pages as views, the topmost last. */
export class Host {
  private readonly views: HostView[] = []
  private readonly steps = new StepsBack(() => this.back())
  /**
   * The code of pages that were opened before. An `import()` takes a task of its own each time; without it a page opens
   * within the frame of the tap.
   */
  private readonly loaded = new Map<string, Component>()
  private firstPressToQuit = 0
  /** The page of the view that was closed last. */
  private closedPage = ''

  constructor(
    private readonly root: HTMLElement,
    private readonly pages: Pages,
    private readonly prepare: Prepare,
    /** The page to open when no other is left; `closed` is the one that was closed last. */
    private readonly home: (closed: string) => string,
  ) {
    dialogBackActions.onChange = () => this.keepSteps()
    root.addEventListener('click', (event) => this.dropStrayClick(event), { capture: true })
  }

  /**
   * Only the page in front takes taps. While one slides away, or the next one slides in, a second tap would send
   * something again whose first answer is there already.
   */
  private dropStrayClick(event: MouseEvent) {
    const element = event.target instanceof Element && event.target.closest('.view')
    // Clicks by scripts are let through: they open links and file fields, also for a page that is closing.
    if (!element || !event.isTrusted) return
    if (this.views.some((view) => view.element === element && view.visible.value)) return
    event.stopImmediatePropagation()
    event.preventDefault()
  }

  /** Brings back the views that were open before a reload, or opens the first page. */
  start(first: PageAddress): void {
    // Who enters an address wants that page, not what this tab showed before.
    if (this.steps.isNewVisit && location.hash) {
      readKeptViews().forEach((former) => forgetView(former, []))
      keepViews([])
    }
    // Shells first, since tabs need theirs: one that was brought to the front is stored after its tabs.
    for (const kept of readKeptViews().sort((one, other) => Number(!!one.parent) - Number(!!other.parent))) {
      const parent = this.find(kept.parent)
      if (!Object.hasOwn(this.pages, kept.page) || (kept.parent && !parent)) continue
      const view = this.add(kept.id, kept.opener, parent, kept)
      view.shown = kept.shown
      view.trail = kept.trail
      if (kept.edges) this.applyEdges(view, kept.edges)
    }
    if (!this.top()) {
      const address = checkPage(Object.hasOwn(this.pages, first.page)) ? first : { page: 'login', query: '' }
      this.add(viewId(address.page), undefined, undefined, address).shown = true
    }
    this.arrange()
  }

  async open(opener: HostView, link: string, launch: Launch = {}, options: OpenOptions = {}): Promise<void> {
    const address = this.resolve(opener, link, launch, options.personal)
    if (!address) return
    const id = options.id ?? (options.beside ? this.idBeside(opener, address) : viewId(address.page))
    let view = this.find(id)
    if (view && options.child && view.parent?.id !== opener.id) {
      this.close(id, 'none')
      view = undefined
    }
    if (view && (view.page !== address.page || view.query !== address.query)) {
      const left = queriesOf(view)
      view.unload()
      view.trail = []
      view.setAddress(address)
      forgetHandovers(left, this.views)
    }
    const isNew = !view
    view ??= this.add(id, opener.id, options.child && this.find(opener.id), address)
    if (options.child) this.applyEdges(view, options.child)
    if (options.hidden) {
      await this.wake(view)
      return this.keep()
    }
    const appearance = options.appearance ?? (isNew && !options.child ? 'pop-in' : 'none')
    // A page that is quick to load comes in complete; a slow one comes in with its loading state.
    await Promise.race([this.wake(view), new Promise((resolve) => setTimeout(resolve, 100))])
    // It may have been closed before it stood there.
    if (!this.views.includes(view)) return
    this.show(id, appearance, opener)
    await this.wake(view)
  }

  fetchCode(opener: HostView, link: string): void {
    const page = parseAddress(link, sideOf(opener.page))?.page
    // A failure is reported when the page is really opened.
    if (page && Object.hasOwn(this.pages, page)) void this.codeOf(page).catch(() => {})
  }

  private async codeOf(page: string): Promise<Component> {
    const { default: component } = await loadChunk(this.pages[page]!)
    this.loaded.set(page, component)
    return component
  }

  async loadInto(view: HostView, link: string, launch: Launch = {}, personal?: Launch): Promise<void> {
    const address = this.resolve(view, link, launch, personal)
    if (!address) return
    view.trail.push({ page: view.page, query: view.query })
    await this.replace(view, address)
  }

  /** Loads the app anew with only this page, and `above` on top of it. */
  restart(opener: HostView, link: string, launch: Launch = {}, above?: string): boolean {
    const address = this.resolve(opener, link, launch)
    if (!address) return false
    const seen = above && above !== address.page ? this.resolve(opener, above, {}) : undefined
    const first = [address, ...(seen ? [seen] : [])].map((one): KeptView => ({
      ...one,
      id: viewId(one.page),
      shown: true,
      trail: [],
    }))
    for (const former of this.views.splice(0)) forgetView(former, first)
    keepViews(first)
    location.replace(location.pathname)
    return true
  }

  reload(id: ViewId): void {
    const view = this.find(id)
    if (view) void this.replace(view, { page: view.page, query: view.query })
  }

  close(id: ViewId, appearance: Appearance = 'pop-in'): void {
    const view = this.find(id)
    if (!view) return
    // What is typed while the view slides away would be kept as a draft for the next one of this id.
    if (view.element.contains(document.activeElement)) closeKeyboard()
    const wasTop = this.top() === view
    this.closedPage = view.page
    const gone = this.views.filter((one) => one === view || one.parent === view)
    for (const one of gone) {
      one.visible.value = false
      this.views.splice(this.views.indexOf(one), 1)
      forgetView(one, this.views)
    }
    this.arrange()
    const remove = () => {
      gone.forEach((one) => one.unload())
      view.element.remove()
    }
    if (wasTop && appearance !== 'none') void this.animate(view, 'pop-out').then(remove)
    else remove()
  }

  /** Closes all views but one. The one in front closes last, so that only the remaining view appears behind it. */
  closeOthers(id: ViewId): void {
    const kept = this.find(id)
    if (!kept) return
    kept.shown = true
    const front = this.top()
    for (const view of this.views.filter((one) => !one.parent && one !== kept && one !== front)) {
      this.close(view.id, 'none')
    }
    if (front && front !== kept) this.close(front.id)
  }

  /**
   * Brings a view to the front. The shell of a tab's view is told by `showTab`, but not if it has asked itself, since
   * it would ask again without end.
   */
  show(id: ViewId, appearance: Appearance = 'none', asker?: HostView): void {
    const view = this.find(id)
    if (!view) return
    view.shown = true
    this.views.splice(this.views.indexOf(view), 1)
    this.views.push(view)
    if (view.parent) {
      if (view.parent !== asker) this.fire(view.parent.id, 'showTab', { id })
      if (this.top() !== view.parent) this.show(view.parent.id)
      else this.arrange()
      if (appearance !== 'none') void this.animate(view, appearance)
      return
    }
    if (appearance === 'none') return this.arrange()
    this.arrange(view)
    void this.animate(view, appearance).then(() => this.arrange())
  }

  hide(id: ViewId): void {
    const view = this.find(id)
    if (!view) return
    view.shown = false
    this.arrange()
  }

  restyle(id: ViewId, edges: Edges): void {
    const view = this.find(id)
    if (!view) return
    this.applyEdges(view, edges)
    this.keep()
  }

  list(): ViewId[] {
    return this.views.map((view) => view.id)
  }

  holds(view: HostView): boolean {
    return this.views.includes(view)
  }

  fire(id: ViewId, name: EventName, data: unknown): void {
    const view = this.find(id)
    if (view) queueMicrotask(() => view.receive(name, data))
  }

  back(): void {
    if (dialogBackActions.run()) return this.keepSteps()
    const top = this.top()
    const child = this.views.findLast((view) => view.parent === top && view.shown)
    for (const view of [child, top]) {
      if (view?.backActions.run()) return this.keepSteps()
      const former = view?.trail.pop()
      if (view && former) return void this.replace(view, former)
    }
    if (top && this.topLevel().length > 1) return this.close(top.id)
    this.quit()
  }

  /** Quits the app when back is pressed twice within a second. */
  private quit() {
    if (Date.now() - this.firstPressToQuit < 1000) {
      return void quitApp().then((hasQuit) => hasQuit || this.steps.leave())
    }
    this.firstPressToQuit = Date.now()
    toast('再按一次退出应用')
    this.keepSteps()
  }

  private top(): HostView | undefined {
    return this.topLevel().at(-1)
  }

  private topLevel() {
    return this.views.filter((view) => !view.parent && view.shown)
  }

  private find(id: ViewId | undefined) {
    return this.views.find((view) => view.id === id)
  }

  private resolve(
    opener: HostView,
    link: string,
    launch: Launch,
    personal?: Launch,
  ): PageAddress | undefined {
    const address = parseAddress(link, sideOf(opener.page))
    if (!address || !checkPage(Object.hasOwn(this.pages, address.page))) return
    return { page: address.page, query: joinQueries(address.query, launchQuery(launch, personal)) }
  }

  /**
   * The id for another view of a page. If the opener has just opened the same address, it was tapped twice: that view
   * is taken.
   */
  private idBeside(opener: HostView, { page, query }: PageAddress): ViewId {
    const above = this.views.slice(this.views.indexOf(opener) + 1)
    const same = above.find(
      (view) => view.openerId === opener.id && view.page === page && view.query === query,
    )
    const own = viewId(page)
    return same?.id ?? (this.find(own) ? viewId(page, `?time=${Date.now()}`) : own)
  }

  private add(id: ViewId, openerId: ViewId | undefined, parent: HostView | undefined, address: PageAddress) {
    const view = new HostView(this, id, openerId, parent, address)
    view.backActions.onChange = () => this.keepSteps()
    ;(parent?.element ?? this.root).append(view.element)
    this.views.push(view)
    return view
  }

  private async replace(view: HostView, address: PageAddress) {
    const left = queriesOf(view)
    view.unload()
    view.setAddress(address)
    forgetHandovers(left, this.views)
    await this.wake(view)
    this.keep()
  }

  /** Loads a view's page, once. */
  private wake(view: HostView): Promise<void> {
    if (view.starting) return view.starting
    // Set before the page starts, which may call `wake` again: a page that closes others meanwhile comes to the front.
    view.starting = Promise.resolve()
    return (view.starting = this.startPage(view))
  }

  private async startPage(view: HostView) {
    view.state = 'starting'
    const { page, query } = view
    const element = document.createElement('div')
    element.className = 'view-page view-loading'
    view.element.prepend(element)
    const isCurrent = () => this.views.includes(view) && element.isConnected
    const fail = () => {
      view.state = 'failed'
      view.backActions.clear()
      element.classList.remove('view-loading')
      showFailure(element, { reload: () => void this.tryAgain(view), back: () => this.back() })
    }
    // After this time the user can go back or try again. If the code still comes, so does the page.
    const isLate = setTimeout(() => isCurrent() && fail(), patience)
    let hasCode = false
    try {
      const component = this.loaded.get(page) ?? (await this.codeOf(page))
      hasCode = true
      clearTimeout(isLate)
      if (!isCurrent()) return
      element.classList.remove('view-loading')
      const app = mountPage(component, element, view, this.prepare, fail)
      // A page may close its view, or put another in its place, before it stands there.
      if (isCurrent()) view.ready(app)
      else app.unmount()
    } catch (error) {
      clearTimeout(isLate)
      if (!isCurrent()) return
      console.error(`${formatAddress({ page, query })} did not start`, error)
      if (hasCode) forgetViewValues(view.id)
      fail()
    }
  }

  /**
   * Loads a failed page again. If its script is gone, as with a former version of the client, all of the client loads
   * anew.
   */
  private async tryAgain(view: HostView) {
    const attempt = this.replace(view, { page: view.page, query: view.query })
    const isStuck = await Promise.race([attempt.then(() => false), hasStuckPreload()])
    if (!isStuck) await attempt
    if (this.loaded.has(view.page) || !this.views.includes(view)) return
    const site = await fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).catch(() => undefined)
    if (site?.ok) location.reload()
  }

  private applyEdges(view: HostView, edges: Edges) {
    view.edges = { ...view.edges, ...edges }
    view.element.style.top = view.edges.top ?? '0'
    view.element.style.bottom = view.edges.bottom ?? '0'
    view.element.style.setProperty('--edge-top', view.edges.top ?? '0')
    view.element.style.setProperty('--edge-bottom', view.edges.bottom ?? '0')
    const reaches = (edge: string | undefined) => (!edge || parseFloat(edge) === 0 ? '' : '0px')
    view.element.style.setProperty('--safe-top', reaches(view.edges.top))
    view.element.style.setProperty('--safe-bottom', reaches(view.edges.bottom))
  }

  /** Stacks the views. What is covered costs no layout; the view below one that comes in stays in sight. */
  private arrange(comingIn?: HostView) {
    if (!this.top()) this.showSomething()
    const levels = this.topLevel()
    const top = levels.at(-1)
    const below = comingIn && levels.at(-2)
    this.views.forEach((view, index) => {
      const inFront = view.parent ? view.shown && view.parent === top : view === top
      if (inFront && !view.visible.value) noteInSight(view.element)
      view.visible.value = inFront
      view.element.style.zIndex = String(index + 1)
      if (view.parent ? view.shown : inFront || view === below) delete view.element.dataset.hidden
      // A page that starts out of sight still needs its sizes.
      else view.element.dataset.hidden = view.state === 'ready' ? 'covered' : 'entering'
      if (inFront) void this.wake(view)
    })
    const title = top?.element.getAttribute('aria-label')
    if (title) document.title = title
    this.keepSteps()
    this.keep()
  }

  /**
   * Opens the home when no view is in sight. Hidden ones aren't shown for that: they were left, or wait until they are
   * needed.
   */
  private showSomething() {
    const page = this.home(this.closedPage)
    const id = viewId(page)
    const view = this.find(id) ?? this.add(id, undefined, undefined, { page, query: '' })
    view.shown = true
  }

  private async animate(view: HostView, how: Appearance | 'pop-out') {
    const frames: Record<string, Keyframe[]> = {
      'fade-in': [{ opacity: 0 }, { opacity: 1 }],
      'pop-in': [{ transform: 'translateX(100%)' }, { transform: 'none' }],
      'pop-out': [{ transform: 'none' }, { transform: 'translateX(100%)' }],
    }
    if (!frames[how] || matchMedia('(prefers-reduced-motion: reduce)').matches) return
    delete view.element.dataset.hidden
    await view.element
      .animate(frames[how], {
        duration,
        easing: 'cubic-bezier(0.32, 0.72, 0, 1)',
        fill: how === 'pop-out' ? 'forwards' : 'none',
      })
      .finished.catch(() => {})
  }

  private keepSteps() {
    const own = this.views.reduce((sum, view) => sum + view.backActions.size + view.trail.length, 0)
    this.steps.ensure(this.topLevel().length + own + dialogBackActions.size)
  }

  private keep() {
    keepViews(
      this.views.map(({ id, page, query, openerId, parent, shown, trail, edges }) => ({
        id,
        page,
        query,
        shown,
        trail,
        edges,
        opener: openerId,
        parent: parent?.id,
      })),
    )
  }
}
