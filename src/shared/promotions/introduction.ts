const entities: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/** Turns entities back into markup: introductions arrive with it written so. */
export const decodeMarkup = (text = ''): string =>
  text.replace(/&(lt|gt|nbsp|amp|quot);/gi, (_, name: string) => entities[name.toLowerCase()] ?? '')
