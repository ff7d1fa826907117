/** Shares one answer among all who ask. After a failure the next one asks again. */
export function askOnce<Answer>(ask: () => Promise<Answer>): () => Promise<Answer> {
  let known: Promise<Answer> | undefined
  return () => {
    const asked = (known ??= ask())
    asked.catch(() => known === asked && (known = undefined))
    return asked
  }
}
