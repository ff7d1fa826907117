const entities: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/** Introductions arrive with their markup written as entities. */
export const decodeMarkup = (text = ''): string =>
  text.replace(/&(lt|gt|nbsp|amp|quot);/gi, (_, name: string) => entities[name.toLowerCase()] ?? '')
