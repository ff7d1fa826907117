/**
 * The codes of a kind as choices, in the order of their names. One without a name isn't offered. The type check asks for a
 * name wherever a code is new.
 */
export const choicesOf = <Codes extends Record<string, number>>(
  codes: Codes,
  names: { readonly [Name in keyof Codes]: string },
): { value: Codes[keyof Codes]; text: string }[] =>
  Object.entries(names).flatMap(([name, text]: [keyof Codes, string]) =>
    text ? [{ value: codes[name], text }] : [],
  )
