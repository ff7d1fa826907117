/** The address with the time added, so that a fresh copy is loaded. */
export function timestamp(address: string): string {
  return `${address}${address.includes('?') ? '&' : '?'}time=${Date.now()}`
}
