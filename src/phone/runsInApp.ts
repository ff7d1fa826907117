/**
 * Whether this document is the app with its views, which is at the site's root. Every other address is one page in a
 * phone browser.
 */
export function runsInApp(): boolean {
  return location.pathname === '/' || location.pathname === '/index.html'
}
