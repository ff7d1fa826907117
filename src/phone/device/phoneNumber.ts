/** The first telephone number in a text, as the dialler takes it; "" when there is none. */
export function phoneNumberIn(text: string): string {
  const first = /\+?\d[\d ()-]*/.exec(text)?.[0] ?? ''
  return first.replace(/[ ()-]/g, '')
}
