import { closeKeyboard } from './closeKeyboard.ts'

/** What back does in place of closing a view, the newest first. */
export class BackActions {
  private readonly actions: (() => void)[] = []
  onChange: () => void = () => {}

  add(action: () => void): () => void {
    this.actions.push(action)
    this.onChange()
    return () => {
      const index = this.actions.lastIndexOf(action)
      if (index < 0) return
      this.actions.splice(index, 1)
      this.onChange()
    }
  }

  /** Runs the newest action. False when there is none. */
  run(): boolean {
    // Closing the keyboard leaves the field, so that its text counts as input: the action may ask before that is lost.
    closeKeyboard()
    const action = this.actions.at(-1)
    action?.()
    return !!action
  }

  clear(): void {
    this.actions.length = 0
  }

  get size(): number {
    return this.actions.length
  }
}

/** Of the dialogs that stand above all views. */
export const dialogBackActions = new BackActions()
