import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin, Rollup } from 'vite'
import { firstTabs, sides } from '../src/phone/address.ts'

/** Every page with its loader. With hundreds of pages it is long, so only the app begins with it. */
const allPages = 'virtual:pages'
/** For a page in a phone browser, which finds its own code without the table. */
const ownPage = 'virtual:own-page'
const pageNames = 'virtual:page-names'
const ownPageModule = `
const link = document.querySelector('link[data-page]')
export const ownPage = {
  load: (name) =>
    link?.dataset.page === name
      ? import(/* @vite-ignore */ link.href)
      : import('${allPages}').then(({ pages }) => pages[name]()),
  readNames: () => import('${pageNames}').then(({ names }) => names),
}
`
const made = [allPages, ownPage, pageNames]

/** What each of the two ways to start loads first. */
const appStart = 'startInApp.ts'
const browserStart = 'startAsPage.ts'

export interface PageFile {
  /** "Client/my_order": the address without its ending. */
  page: string
  /** The page's source, from the root of the sources. */
  file: string
}

/**
 * Pages are `login.vue` and every `<side>/<topic>/<name>.vue`. The topic is no part of the address;
 * what lies deeper are parts of a page. One that has several addresses names them all in its first line:
 *
 *     <addresses>Client/my_order Shop/my_order</addresses>
 */
export function findPages(sources: string): PageFile[] {
  const found = new Map<string, string>()
  if (existsSync(join(sources, 'login.vue'))) found.set('login', 'login.vue')
  for (const side of sides) {
    for (const topic of folders(join(sources, side))) {
      for (const name of readdirSync(join(sources, side, topic))) {
        if (!name.endsWith('.vue')) continue
        const file = `${side}/${topic}/${name}`
        for (const page of addressesOf(join(sources, file)) ?? [`${side}/${name.slice(0, -4)}`]) {
          const other = found.get(page)
          if (other)
            throw new Error(`Two pages share the address /${page}.html: src/${other} and src/${file}.`)
          found.set(page, file)
        }
      }
    }
  }
  return [...found].map(([page, file]) => ({ page, file }))
}

const addressesOf = (path: string) =>
  /^<addresses>(.*)<\/addresses>\n/.exec(readFileSync(path, 'utf8'))?.[1]?.trim().split(/\s+/)

function folders(path: string) {
  if (!existsSync(path)) return []
  return readdirSync(path, { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map((entry) => entry.name)
}

/**
 * Gives the client its table of pages, and each page an HTML file of its own that preloads what it needs.
 * `trials` is a folder of pages that only tests and benchmarks open, as "Client/<name>".
 */
export function pages(sources: string, trials?: string): Plugin {
  const find = () => [
    ...findPages(sources).map(({ page, file }) => ({ page, file: join(sources, file) })),
    ...(trials ? readdirSync(trials) : [])
      .filter((name) => name.endsWith('.vue'))
      .map((name) => ({ page: `Client/${name.slice(0, -4)}`, file: join(trials!, name) })),
  ]
  return {
    name: 'client-pages',
    resolveId: (id) => (made.includes(id) ? '\0' + id : undefined),
    load(id) {
      if (id === '\0' + ownPage) return ownPageModule
      if (id === '\0' + pageNames) {
        const names = find().map(({ page }) => page)
        return `export const names = ${JSON.stringify(names.join(' '))}.split(' ')`
      }
      if (id !== '\0' + allPages) return
      const entries = find().map(
        ({ page, file }) => `  ${JSON.stringify(page)}: () => import(${JSON.stringify(file)}),`,
      )
      return `export const pages = {\n${entries.join('\n')}\n}\n`
    },
    // A page's addresses are for the build alone.
    transform: (_, id) => (id.includes('vue&type=addresses') ? 'export default undefined' : undefined),
    configureServer(server) {
      const renew = (file: string) => {
        if (!file.endsWith('.vue')) return
        for (const id of made) {
          const module = server.moduleGraph.getModuleById('\0' + id)
          if (module) server.moduleGraph.invalidateModule(module)
        }
      }
      server.watcher.on('add', renew).on('unlink', renew)
      server.middlewares.use((request, _response, next) => {
        const path = request.url?.split('?')[0] ?? ''
        if (/^\/(login|[A-Za-z]+\/[^/]+)\.html$/.test(path)) request.url = '/index.html'
        next()
      })
    },
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const template = bundle['index.html']
        if (!template || template.type !== 'asset') return
        const html = String(template.source)
        const chunkOf = (id: string) => {
          const chunk = Object.values(bundle).find(
            (output) => output.type === 'chunk' && output.facadeModuleId === id,
          )
          return chunk?.fileName ?? this.error(`${id} is missing in the build.`)
        }
        const browser = chunkOf(join(sources, browserStart))
        const chunks = new Map(find().map(({ page, file }) => [page, chunkOf(file)]))
        for (const [page, chunk] of chunks) {
          const own = `<link rel="modulepreload" crossorigin href="/${chunk}" data-page="${page}">`
          const source = withPreloads(html, [chunk, browser], bundle, own)
          this.emitFile({ type: 'asset', fileName: `${page}.html`, source })
        }
        const app = withPreloads(html, [chunkOf(join(sources, appStart))], bundle)
        const shells = Object.entries(firstTabs)
          .filter(([shell]) => chunks.has(shell))
          .map(([shell, tab]) => [shell, filesOf([chunks.get(shell)!, chunks.get(tab)!], bundle)])
        // A file of its own: servers that forbid scripts in pages let it run.
        const source = appPreloads(Object.fromEntries(shells))
        const script = this.getFileName(this.emitFile({ type: 'asset', name: 'preload.js', source }))
        // Before all others: phones ask a server for few files at a time.
        const tag = `<script async fetchpriority="high" src="/${script}"></script>`
        template.source = app.replace('<script async', `${tag}\n    <script async`)
      },
    },
  }
}

/**
 * The app is one document for all pages. What the first one needs loads at once, and not one after another: mostly that is
 * a shell with its first tab, whose files are known here; those of any other page stand in its HTML file.
 */
function appPreloads(shells: Record<string, string[]>): string {
  return `(async () => {
  const [page] = /\\w+\\/\\w+(?=\\.html|",)/.exec(location.hash || sessionStorage.getItem('openViews')) ?? []
  if (!page) return
  const read = async () => (await (await fetch('/' + page + '.html')).text()).match(/assets\\/[^"]+\\.(js|css)/g)
  for (const name of ${JSON.stringify(shells)}[page] ?? (await read())) {
    if (document.querySelector('[href="/' + name + '"], [src="/' + name + '"]')) continue
    const link = document.createElement('link')
    Object.assign(link, name.endsWith('.css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' })
    Object.assign(link, { crossOrigin: '', href: '/' + name })
    document.head.append(link)
  }
})().catch(() => {})
`
}

/** All that these chunks need, the style sheets first. */
function filesOf(chunks: string[], bundle: Rollup.OutputBundle): string[] {
  const scripts = new Set<string>()
  const styles = new Set<string>()
  const visit = (name: string) => {
    const chunk = bundle[name]
    if (!chunk || chunk.type !== 'chunk' || scripts.has(name)) return
    scripts.add(name)
    chunk.imports.forEach(visit)
    // A chunk's own styles come after those of its imports, which they may override.
    chunk.viteMetadata?.importedCss.forEach((style) => styles.add(style))
  }
  chunks.forEach(visit)
  return [...styles, ...scripts]
}

/** Names all that these chunks need in the document's head, so that it loads at once and not one after another. */
function withPreloads(html: string, chunks: string[], bundle: Rollup.OutputBundle, first = '') {
  const known = html + first
  const links = filesOf(chunks, bundle)
    .filter((name) => !known.includes(`"/${name}"`))
    .map((name) => {
      const rel = name.endsWith('.css') ? 'stylesheet' : 'modulepreload'
      return `<link rel="${rel}" crossorigin href="/${name}">`
    })
  return html.replace('</head>', `${[first, ...links].filter(Boolean).join('\n')}\n</head>`)
}
