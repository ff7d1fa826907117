/** Leaves this document for a site that leads back to it, as sign-ins elsewhere do. False for anything but a site. */
export function leaveTo(address: string): boolean {
  if (!/^https?:\/\//i.test(address)) return false
  location.assign(address)
  return true
}
