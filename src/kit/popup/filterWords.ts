/**
 * What a list is narrowed by, in words. Each field of the filter is asked for its own, so that no new one is forgotten:
 * the page would say that there is nothing at all.
 */
export const wordsOf = <Filter>(words: Record<keyof Filter, string | false | undefined>): string[] =>
  Object.values<string | false | undefined>(words).filter((word): word is string => !!word)
