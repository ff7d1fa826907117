/**
 * Key-value storage that always answers. Where the phone refuses it (private windows, a full disk) values are
 * kept in memory, so that the work at hand goes on and only a restart forgets them.
 */
export class Store {
  private readonly kept = new Map<string, string | null>()

  constructor(private readonly area: () => Storage) {}

  get(key: string): string | null {
    const kept = this.kept.get(key)
    if (kept !== undefined) return kept
    try {
      return this.area().getItem(key)
    } catch {
      return null
    }
  }

  /** False when only memory could take the value. */
  set(key: string, value: string): boolean {
    try {
      this.area().setItem(key, value)
      this.kept.delete(key)
      return true
    } catch {
      this.kept.set(key, value)
      return false
    }
  }

  remove(key: string): void {
    this.kept.delete(key)
    try {
      this.area().removeItem(key)
    } catch {
      this.kept.set(key, null)
    }
  }

  /** False when a restart would forget what was last done with the key. */
  isPersisted(key: string): boolean {
    return !this.kept.has(key)
  }

  keys(): string[] {
    const kept = [...this.kept].filter(([, value]) => value !== null).map(([key]) => key)
    try {
      const area = this.area()
      const stored = Array.from({ length: area.length }, (_, index) => area.key(index)!)
      return [...new Set([...stored, ...kept])]
    } catch {
      return kept
    }
  }
}

export const localStore = new Store(() => localStorage)
export const sessionStore = new Store(() => sessionStorage)

/**
 * Removes what the pages of a view have stored. Also for a page that fails to start: a former version of the client may
 * have stored records of another shape, and each reload would fail on them again.
 */
export function forgetViewValues(id: string): void {
  for (const key of sessionStore.keys()) if (key.startsWith(`view.${id}.`)) sessionStore.remove(key)
}
