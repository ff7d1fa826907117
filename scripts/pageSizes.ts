/*
 * Reads the HTML files of a finished build and adds up the Brotli sizes of the scripts that each
 * one names. Styles are counted, but their size isn't part of `bytes`.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'

export interface PageSize {
  page: string
  scripts: number
  styles: number
  bytes: number
}

/** The compressed scripts that each built page loads before it stands there, largest first. */
export function pageSizes(build: string): PageSize[] {
  // Pages share scripts, so a size is read from disk once. A script without its `.br` file makes
  // `statSync` throw.
  const sizes = new Map<string, number>()
  const sizeOf = (script: string) => {
    const known = sizes.get(script) ?? statSync(join(build, `${script}.br`)).size
    sizes.set(script, known)
    return known
  }
  return readdirSync(build, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.html') && file !== 'index.html')
    .map((file) => {
      const html = readFileSync(join(build, file), 'utf8')
      // The set counts a file once even if the page names it twice, and stays empty when nothing
      // matches.
      const scripts = new Set(html.match(/\/assets\/[^"]+\.js(?=")/g))
      const styles = new Set(html.match(/\/assets\/[^"]+\.css(?=")/g))
      const bytes = [...scripts].reduce((sum, script) => sum + sizeOf(script), 0)
      return { page: file.slice(0, -'.html'.length), scripts: scripts.size, styles: styles.size, bytes }
    })
    .sort((one, other) => other.bytes - one.bytes)
}
