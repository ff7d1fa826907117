/** The site's root is the app with its views; every other address is one page in a phone browser. */
export function runsInApp(): boolean {
  return location.pathname === '/' || location.pathname === '/index.html'
}
