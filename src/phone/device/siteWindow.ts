/** Another company's site in a window of its own: it never runs within the client, and talks to it by messages. */
export class SiteWindow {
  private origin = ''

  private constructor(private readonly site: Window) {}

  /** Opens the window. Only within the tap itself: later, browsers refuse it. Undefined when they did all the same. */
  static open(name: string): SiteWindow | undefined {
    const opened = window.open('', name)
    return opened ? new SiteWindow(opened) : undefined
  }

  get isClosed(): boolean {
    return this.site.closed
  }

  load(address: string): void {
    this.origin = new URL(address).origin
    this.site.location.replace(address)
  }

  /** Whether a message comes from the site that was loaded, and not from one that it led to. */
  hasSent({ source, origin }: MessageEvent): boolean {
    return source === this.site && origin === this.origin
  }

  tell(message: object): void {
    if (this.origin) this.site.postMessage(message, this.origin)
  }

  close(): void {
    this.site.close()
  }
}
