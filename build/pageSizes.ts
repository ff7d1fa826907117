import { readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** What a page may load before it stands there, in packed scripts and in files. */
export const limit = { bytes: 85_000, files: 32 }
/** Each change arranges the shared files a little differently: only more than this stops a build. */
const stop = { bytes: limit.bytes * 1.05, files: 34 }

export interface PageSize {
  page: string
  /** All, and how many of them are style sheets. */
  files: number
  styles: number
  /** Of the scripts. */
  bytes: number
}

/** The compressed scripts that each built page loads before it stands there, largest first. */
export function pageSizes(build: string): PageSize[] {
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
      const scripts = new Set(html.match(/\/assets\/[^"]+\.js(?=")/g))
      const styles = new Set(html.match(/\/assets\/[^"]+\.css(?=")/g))
      const bytes = [...scripts].reduce((sum, script) => sum + sizeOf(script), 0)
      return {
        page: file.slice(0, -'.html'.length),
        files: scripts.size + styles.size,
        styles: styles.size,
        bytes,
      }
    })
    .sort((one, other) => other.bytes - one.bytes)
}

/** How much of a limit a page takes, by what it has more of. */
const shareOf = ({ bytes, files }: PageSize, most: typeof limit) =>
  Math.max(bytes / most.bytes, files / most.files)

export const isOver = (size: PageSize, most = limit) => shareOf(size, most) > 1

/** Stops a build with a page that phones would wait for too long, and tells which ones come near to that. */
export function pageLimits(): Plugin {
  return {
    name: 'page-limits',
    apply: 'build',
    writeBundle({ dir = '' }) {
      const fault = tooLarge(dir)
      if (fault) this.error(fault)
      this.info(nearest(dir))
    },
  }
}

/** What is to be said of pages far above the limit; nothing when there are none. */
export function tooLarge(build: string): string {
  const pages = pageSizes(build).filter((size) => isOver(size, stop))
  if (!pages.length) return ''
  return `These pages load more at first than ${limit.bytes / 1000} kB in ${limit.files} files:
${pages.map((size) => lineOf(size)).join('\n')}
Let what they don't show at once come later, by loadPopup, loadPart or useLater.`
}

/** The five pages that would stop a build first. Those with several addresses count once. */
export function nearest(build: string): string {
  const pages = new Map<string, PageSize>()
  for (const size of pageSizes(build)) {
    const source = `${size.bytes} ${size.files}`
    if (!pages.has(source)) pages.set(source, size)
  }
  const first = [...pages.values()]
    .sort((one, other) => shareOf(other, stop) - shareOf(one, stop))
    .slice(0, 5)
  return `Nearest to the limit of ${stop.bytes / 1000} kB in ${stop.files} files:
${first.map((size) => lineOf(size)).join('\n')}`
}

const lineOf = ({ page, bytes, files }: PageSize) =>
  `  ${page}: ${(bytes / 1000).toFixed(1)} kB in ${files} files`
