import { shallowRef, type App } from 'vue'
import type { PageAddress, ViewId } from '../address.ts'
import { BackActions } from '../backActions.ts'
import type { EventName, ViewEvents } from '../events.ts'
import { LaunchReader, type Launch } from '../launch.ts'
import type { Appearance, Edges, OpenOptions, View } from '../view.ts'
import type { Host } from './host.ts'

type Listener = (data: never) => void

/** One open page of the app. The host moves it; pages know it as their `View`. */
export class HostView implements View {
  readonly inApp = true
  readonly element: HTMLElement
  readonly visible = shallowRef(false)
  readonly isOpening = false
  readonly backActions = new BackActions()
  /** Addresses that this view showed before, for back. */
  trail: PageAddress[] = []
  page = ''
  query = ''
  launch!: LaunchReader
  app: App | undefined
  /** "asleep": restored after a reload, and loaded when it is shown. */
  state: 'asleep' | 'starting' | 'ready' | 'failed' = 'asleep'
  shown = false
  edges: Edges | undefined
  /** Settles when the page stands there, or shows that it failed. */
  starting: Promise<void> | undefined
  private readonly covers = new Set<symbol>()
  private listeners = new Map<EventName, Set<Listener>>()
  private early: [EventName, unknown][] = []

  constructor(
    private readonly host: Host,
    readonly id: ViewId,
    readonly openerId: ViewId | undefined,
    readonly parent: HostView | undefined,
    address: PageAddress,
  ) {
    this.element = document.createElement('section')
    this.element.className = parent ? 'view view-child' : 'view'
    this.element.dataset.view = id
    this.element.dataset.hidden = 'entering'
    this.setAddress(address)
  }

  setAddress({ page, query }: PageAddress): void {
    this.page = page
    this.query = query
    this.launch = new LaunchReader(query)
  }

  open(page: string, launch?: Launch, options?: OpenOptions) {
    return this.host.open(this, page, launch, options)
  }
  preload(page: string) {
    this.host.fetchCode(this, page)
  }
  load(page: string, launch?: Launch, personal?: Launch) {
    return this.host.loadInto(this, page, launch, personal)
  }
  restart(page: string, launch?: Launch, above?: string) {
    return this.host.restart(this, page, launch, above)
  }
  preloadRestart(page: string) {
    this.preload(page)
  }
  // Nothing to do: the next page opens in the same document, where such work goes on.
  outlast() {}
  // The app shows no addresses that people could share.
  addToLinks() {}
  /**
   * False for a closed page that finishes late: it must not close or reload the one that was opened under the same id
   * since.
   */
  private mayMove(id: ViewId) {
    return id !== this.id || this.host.holds(this)
  }

  reload(id: ViewId = this.id) {
    if (this.mayMove(id)) this.host.reload(id)
  }
  close(id: ViewId = this.id) {
    if (this.mayMove(id)) this.host.close(id)
  }
  closeWhere(test: (id: ViewId) => boolean) {
    this.host
      .list()
      .filter(test)
      .forEach((id) => this.host.close(id, 'none'))
  }
  closeOthers(id: ViewId) {
    this.host.closeOthers(id)
  }
  show(id: ViewId, appearance?: Appearance) {
    this.host.show(id, appearance, this)
  }
  hide(id: ViewId) {
    this.host.hide(id)
  }
  restyle(edges: Edges, id: ViewId = this.id) {
    this.host.restyle(id, edges)
  }
  list() {
    return this.host.list()
  }
  coverTabs() {
    if (!this.parent) return () => {}
    const cover = Symbol()
    this.covers.add(cover)
    this.element.toggleAttribute('data-covers', true)
    return () => {
      this.covers.delete(cover)
      this.element.toggleAttribute('data-covers', this.covers.size > 0)
    }
  }
  back() {
    // A second tap on the arrow would close the view below as well.
    if (this.host.holds(this)) this.host.back()
  }

  onBack(action: () => void) {
    return this.backActions.add(action)
  }

  fire<Name extends EventName>(id: ViewId, name: Name, ...[data]: [data?: ViewEvents[Name]]) {
    this.host.fire(id, name, data)
  }

  on<Name extends EventName>(name: Name, listener: (data: ViewEvents[Name]) => void) {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    return () => void listeners.delete(listener)
  }

  /** An event for a page that is still starting waits until it stands there. */
  receive(name: EventName, data: unknown): void {
    if (this.state !== 'ready') this.early.push([name, data])
    else this.listeners.get(name)?.forEach((listener) => listener(data as never))
  }

  ready(app: App): void {
    this.app = app
    this.state = 'ready'
    for (const [name, data] of this.early.splice(0)) this.receive(name, data)
  }

  /** Ends the page that runs here. What it has begun may finish; its timers and listeners are gone. */
  unload(): void {
    this.state = 'asleep'
    this.starting = undefined
    this.app?.unmount()
    this.app = undefined
    this.listeners = new Map()
    this.backActions.clear()
    this.element.querySelector(':scope > .view-page')?.remove()
  }

  setTitle(title: string): void {
    this.element.setAttribute('aria-label', title)
    if (this.visible.value) document.title = title
  }
}
