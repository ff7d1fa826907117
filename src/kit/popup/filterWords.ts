/**
 * The active filters of a list, in words. The type asks for each field, so that no new one is forgotten: an empty list
 * would then look as if there were nothing at all.
 */
export const wordsOf = <Filter>(words: Record<keyof Filter, string | false | undefined>): string[] =>
  Object.values<string | false | undefined>(words).filter((word): word is string => !!word)
