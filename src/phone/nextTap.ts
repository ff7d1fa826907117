/** Runs `action` with the user's next tap or key. */
export function afterNextTap(action: () => void): void {
  const end = new AbortController()
  const act = () => {
    end.abort()
    action()
  }
  for (const input of ['pointerdown', 'keydown'])
    addEventListener(input, act, { capture: true, signal: end.signal })
}
