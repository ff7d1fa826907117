/**
 * Leaves this document for a site that leads back to it, as sign-ins elsewhere do. False for anything but a site. With
 * `inPlace`, the way back leads past this page.
 */
export function leaveTo(address: string, inPlace = false): boolean {
  if (!/^https?:\/\//i.test(address)) return false
  dispatchEvent(new Event('leavesTo'))
  if (inPlace) location.replace(address)
  else location.assign(address)
  return true
}
