import { readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** What a page may load in packed scripts before it stands there, in bytes. */
export const limit = 90_000

export interface PageSize {
  page: string
  /** Scripts and style sheets. */
  files: number
  /** Of the packed scripts. */
  bytes: number
}

/** What each built page loads before it stands there, the largest first. */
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
      const files = [...new Set(html.match(/\/assets\/[^"]+\.(js|css)(?=")/g))]
      const scripts = files.filter((name) => name.endsWith('.js'))
      const bytes = scripts.reduce((sum, script) => sum + sizeOf(script), 0)
      return { page: file.slice(0, -'.html'.length), files: files.length, bytes }
    })
    .sort((one, other) => other.bytes - one.bytes)
}

/** Stops a build with a page that phones would wait for too long, and tells which ones come near to that. */
export function pageLimits(): Plugin {
  return {
    name: 'page-limits',
    apply: 'build',
    writeBundle({ dir = '' }) {
      const sizes = pageSizes(dir)
      const fault = tooLarge(sizes)
      if (fault) this.error(fault)
      this.info(`Nearest to the limit of ${kilobytes(limit)}:\n${linesOf(largest(sizes))}`)
    },
  }
}

/** What is to be said of pages over the limit; nothing when there are none. */
export function tooLarge(sizes: readonly PageSize[]): string {
  const pages = sizes.filter(({ bytes }) => bytes > limit)
  if (!pages.length) return ''
  return `These pages load more than ${kilobytes(limit)} at first:
${linesOf(pages)}
Let what they don't show at once come later, by loadPopup, loadPart or useLazyImport.`
}

/** The five largest. A page with several addresses counts once. */
function largest(sizes: readonly PageSize[]): PageSize[] {
  return sizes.filter(({ bytes }, index) => bytes !== sizes[index - 1]?.bytes).slice(0, 5)
}

const kilobytes = (bytes: number) => `${(bytes / 1000).toFixed(1)} kB`

const linesOf = (sizes: readonly PageSize[]) =>
  sizes.map(({ page, bytes, files }) => `  ${page}: ${kilobytes(bytes)} in ${files} files`).join('\n')
