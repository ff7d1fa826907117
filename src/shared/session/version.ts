/** Versions count by their parts: 1.10 comes after 1.9. */
export function isNewer(offered: string, installed: string): boolean {
  return offered.localeCompare(installed, 'en', { numeric: true }) > 0
}
