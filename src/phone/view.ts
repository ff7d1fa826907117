import { createApp, inject, nextTick, type App, type Component, type InjectionKey, type Ref } from 'vue'
import type { ViewId } from './address.ts'
import type { EventName, ViewEvents } from './events.ts'
import type { Launch, LaunchReader } from './launch.ts'
import type { Handed, LaunchOf, SomeOf } from './pages.ts'

export type Appearance = 'none' | 'fade-in' | 'pop-in'

export interface OpenOptions<Values = Launch> {
  /** For several views of one page side by side; otherwise the page's own id. */
  id?: ViewId
  /** Leaves a view of the same page as it is, for the way back, and opens another one. */
  beside?: boolean
  /** Launch values that must not stand in an address: names, phone numbers, addresses. */
  personal?: SomeOf<Values>
  appearance?: Appearance
  /** Loads the page without showing it; `show` brings it up at once. */
  hidden?: boolean
  /** Makes it a part of the opening view, in the area between these edges. */
  child?: Edges
  /**
   * In a phone browser: opens the page over this one, which stays as it is. These launch values tell the page so, and
   * stand in no address that people could share.
   */
  over?: SomeOf<Values>
}

/** Distances from the edges of the opening view, as CSS lengths. */
export interface Edges {
  top?: string
  bottom?: string
}

/** A page as it runs: in the app one view among others, in a phone browser a document of its own. */
export interface View {
  readonly id: ViewId
  /** "Client/my_order" */
  readonly page: string
  readonly query: string
  readonly launch: LaunchReader
  readonly inApp: boolean
  readonly openerId: ViewId | undefined
  /** False while another view covers this one, and once it is closed. */
  readonly visible: Readonly<Ref<boolean>>
  /** In a browser: another page is about to take this one's place, and the way back leads here again. */
  readonly isOpening: boolean

  /**
   * Opens a page ("Client/my_order"; a bare name means this view's side). One that is open already comes to the
   * front as it stands, or loads anew when its launch values differ. Settles once the page stands there.
   */
  open<Page extends string>(
    page: Page,
    ...handed: Handed<Page, [options?: OpenOptions<LaunchOf<Page>>]>
  ): Promise<void>
  /** Fetches a page's code ahead, for one that must open even when the network has gone by then. */
  preload(page: string): void
  /** Loads another page into this view; back leads here again. */
  load<Page extends string>(
    page: Page,
    ...handed: Handed<Page, [personal?: SomeOf<LaunchOf<Page>>]>
  ): Promise<void>
  /**
   * Starts the document anew with one page: after login, logout and a change of side. False when there is none.
   * `above` is the link of a page that is to be seen first; in a browser it takes the place of the other.
   */
  restart<Page extends string>(page: Page, ...handed: Handed<Page, [above?: string]>): boolean
  /** Fetches the code of the page that a restart will open. In a browser it then starts in the same document. */
  preloadRestart(page: string): void
  /**
   * In a browser: the next page doesn't end this work. One that is opened waits for it, as does the way back, 3 s at
   * most; after a restart it starts in the same document.
   */
  outlast(work: Promise<unknown>): void
  /** In a browser another page loads anew on the way back. */
  reload(id?: ViewId): void
  /**
   * In a browser: `add` returns a query that is added to the address of each page opened from here, since people share
   * these addresses.
   */
  addToLinks(add: (page: string) => string): void

  close(id?: ViewId): void
  closeWhere(test: (id: ViewId) => boolean): void
  /** Leaves only this view and what belongs to it. In a browser all other pages load anew on the way back. */
  closeOthers(id: ViewId): void
  show(id: ViewId, appearance?: Appearance): void
  hide(id: ViewId): void
  restyle(edges: Edges, id?: ViewId): void
  list(): ViewId[]
  /** Lets popups of a tab's page reach over the tab bar, until the returned function is called. The page stays put. */
  coverTabs(): () => void

  /**
   * Goes back as the arrow, the key and the gesture do: runs the newest `onBack` action, such as closing a popup, or
   * closes the view.
   */
  back(): void
  /** Runs `action` in place of going back, until the returned function is called. */
  onBack(action: () => void): () => void

  /**
   * Tells a view something. In a browser another page loads anew on the way back, unless the event carries something: that
   * would be lost.
   */
  fire<Name extends EventName>(
    id: ViewId,
    name: Name,
    ...data: undefined extends ViewEvents[Name] ? [data?: ViewEvents[Name]] : [data: ViewEvents[Name]]
  ): void
  on<Name extends EventName>(name: Name, listener: (data: ViewEvents[Name]) => void): () => void

  setTitle(title: string): void
}

/** The pages of the build: what is not among them can't be opened yet. */
export type Pages = Record<string, () => Promise<{ default: Component }>>

/** Gives each view's application what the whole client shares. */
export type Prepare = (app: App, view: View) => void

const viewKey: InjectionKey<View> = Symbol('view')

export function useView(): View {
  const view = inject(viewKey)
  if (!view) throw new Error('This component does not stand in a view.')
  return view
}

/**
 * Starts the Vue application of a page. Errors in its setup and first rendering are thrown to the caller, who then
 * shows the view's failed state. `gone` is called for a page that breaks later and leaves nothing to see.
 */
export function mountPage(
  component: Component,
  element: HTMLElement,
  view: View,
  prepare: Prepare,
  gone: () => void,
): App {
  const app = createApp(component)
  // All views share one document: without a prefix the ids that Vue makes would collide.
  app.config.idPrefix = encodeURIComponent(view.id)
  let starting = true
  let failure: { error: unknown } | undefined
  app.config.errorHandler = (error) => {
    console.error(error)
    if (starting) failure ??= { error }
    else void nextTick(leaveIfBlank)
  }
  const leaveIfBlank = () => {
    const isBlank = ![...element.children].some((child) => child.getClientRects().length)
    if (!isBlank || !element.isConnected) return
    app.unmount()
    gone()
  }
  app.provide(viewKey, view)
  prepare(app, view)
  app.mount(element)
  starting = false
  if (failure) {
    app.unmount()
    throw failure.error
  }
  return app
}
