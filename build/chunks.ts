import type { Plugin, Rollup } from 'vite'
import { arrange, type Load, type Part } from './arrange.ts'

/** What a page should load at first, in packed bytes and in files. Some need more: `pageSizes.ts` holds the limit. */
const most: Load = { size: 78_500, files: 25 }
/** What every page loads besides: Vue and the start. */
const started: Load = { size: 41_000, files: 6 }
/** Sources are about so much larger than what is left of them, minified and packed. */
const packing = 6.7
/** Styles are small: each of their files has to spare more. */
const stylePacking = 5 * packing

export interface Module {
  size: number
  imports: readonly string[]
  /** Loaded later, when it is needed. */
  later: readonly string[]
}

export interface Entries {
  /** Where all begins. */
  start: string
  /** What a browser opens by its address, and what it loads beside each of them. */
  pages?: readonly string[]
  beside?: string
}

/**
 * Says in which shared file each module stands, so that pages load little that they don't use, in few files. What only
 * one page uses stays with it.
 */
export function fileNames(
  { start, pages = [], beside = start }: Entries,
  read: (id: string) => Module,
): Map<string, string> {
  const modules = new Map<string, Module>()
  const starts = [start]
  for (const first of starts) {
    const open = [first]
    for (const id of open) {
      if (modules.has(id)) continue
      const module = read(id)
      modules.set(id, module)
      open.push(...module.imports)
      for (const later of module.later) if (!starts.includes(later)) starts.push(later)
    }
  }
  const reach = starts.map((id) => reachOf(pages.includes(id) ? [id, beside] : [id], modules))
  const shared = sharedModules(starts, reach, modules)

  const inEachPage = reachOf([start, beside], modules)
  const sizeOf = (id: string) =>
    inEachPage.has(id) ? 0 : modules.get(id)!.size / (isStyleSheet(id) ? stylePacking : packing)
  const always = reach.map((own, index) => {
    const alone = [...own].filter((id) => !shared.has(id))
    return {
      size: alone.reduce((sum, id) => sum + sizeOf(id), started.size),
      files: started.files,
      weight: pages.includes(starts[index]!) ? 1 : 0.1,
    }
  })

  const files = new Map([...reach[0]!].map((id) => [id, 'start']))
  const names = new Map<string, number>()
  for (const isStyle of [true, false]) {
    const ids = [...shared.keys()].filter((id) => isStyleSheet(id) === isStyle)
    const { parts, partOf } = partsOf(ids, shared, modules, sizeOf)
    const places = arrange(parts, always, isStyle ? { size: Infinity, files: started.files + 1 } : most)
    for (const place of new Set(places)) {
      const inFile = ids.filter((id) => places[partOf.get(id)!] === place)
      const name = nameOf(inFile, modules, names)
      for (const id of inFile) files.set(id, name)
      for (const index of new Set(inFile.flatMap((id) => shared.get(id)!))) always[index]!.files++
    }
  }
  return files
}

const isStyleSheet = (id: string) => /\.css$/.test(id)

function reachOf(first: readonly string[], modules: Map<string, Module>): Set<string> {
  const found = new Set(first)
  for (const id of found) for (const next of modules.get(id)!.imports) found.add(next)
  return found
}

/**
 * The modules that several starts use, each with the places of those that load it. What loads later finds there what
 * all who ask for it have loaded.
 */
function sharedModules(
  starts: readonly string[],
  reach: readonly Set<string>[],
  modules: Map<string, Module>,
): Map<string, number[]> {
  const askers = new Map<string, number[]>()
  reach.forEach((own, index) => {
    for (const id of own)
      for (const later of modules.get(id)!.later) askers.set(later, [...(askers.get(later) ?? []), index])
  })
  const isThere = (id: string, index: number) =>
    !!askers.get(starts[index]!)?.every((asker) => reach[asker]!.has(id))

  /** What one page loads later and another at once: a file of its own could need one that needs it. */
  const imported = new Set([...modules.values()].flatMap(({ imports }) => imports))
  const shared = new Map<string, number[]>()
  for (const id of modules.keys()) {
    if (reach[0]!.has(id) || (starts.includes(id) && !imported.has(id))) continue
    const users = starts.flatMap((_, index) => (reach[index]!.has(id) ? [index] : []))
    if (users.length > 1)
      shared.set(
        id,
        users.filter((index) => !isThere(id, index)),
      )
  }
  return shared
}

function partsOf(
  ids: readonly string[],
  loads: Map<string, readonly number[]>,
  modules: Map<string, Module>,
  sizeOf: (id: string) => number,
): { parts: Part[]; partOf: Map<string, number> } {
  const keys = [...new Set(ids.map((id) => loads.get(id)!.join()))]
  const partOf = new Map(ids.map((id) => [id, keys.indexOf(loads.get(id)!.join())]))
  const parts = keys.map((_, index) => {
    const own = ids.filter((id) => partOf.get(id) === index)
    const needs = new Set(
      own.flatMap((id) => modules.get(id)!.imports.flatMap((next) => partOf.get(next) ?? [])),
    )
    needs.delete(index)
    return {
      size: own.reduce((sum, id) => sum + sizeOf(id), 0),
      loads: loads.get(own[0]!)!,
      needs: [...needs],
    }
  })
  return { parts, partOf }
}

/** By the topic of its largest module. */
function nameOf(ids: readonly string[], modules: Map<string, Module>, names: Map<string, number>): string {
  const largest = ids.reduce((one, other) =>
    modules.get(one)!.size < modules.get(other)!.size ? other : one,
  )
  const topic =
    /\/src\/(?:[a-z]+\/)?([A-Za-z]+)\//.exec(largest)?.[1] ?? /([^/]+)\/[^/]+$/.exec(largest)?.[1] ?? 'parts'
  const count = (names.get(topic) ?? 0) + 1
  names.set(topic, count)
  return `shared-${topic}${count > 1 ? `-${count}` : ''}`
}

/** Libraries that hand on all their parts by one module. Who takes one part of it uses only that. */
const libraries = /\/(vant\/es\/index|lucide-vue)\.mjs$/

const namesIn = (list: string) => list.split(',').map((name) => name.trim())

/** Reads modules as the build knows them. */
function moduleReader(infoOf: (id: string) => Rollup.ModuleInfo | null, sizes: Map<string, number>) {
  const known = new Map<string, Map<string, string>>()
  function partsOf(library: string): Map<string, string> {
    const parts = known.get(library) ?? new Map<string, string>()
    if (known.has(library)) return parts
    known.set(library, parts)
    const info = infoOf(library)
    const add = (id: string, list: string) => {
      for (const name of namesIn(list)) parts.set(name.replace(/^.* as /, ''), id)
    }
    for (const [, list = '', path = ''] of (info?.code ?? '').matchAll(
      /export\s*\{([^}]*)\}\s*from\s*["']\.(.+?)["']/g,
    )) {
      const id = info!.importedIds.find((one) => one.endsWith(path))
      if (id) add(id, list)
    }
    for (const id of info?.importedIds ?? []) {
      for (const [, list = ''] of (infoOf(id)?.code ?? '').matchAll(/export\s*\{([^}]*)\}(?!\s*from)/g))
        add(id, list)
    }
    return parts
  }

  return (id: string): Module => {
    const info = infoOf(id)
    // Components name their own parts by their whole path: the same source is of one size wherever it lies.
    const code = info?.code?.replaceAll(process.cwd(), '') ?? ''
    const imports = info?.importedIds ?? []
    const whole = imports.filter((one) => libraries.test(one))
    const named = whole.length
      ? [...code.matchAll(/import\s*\{([^}]*)\}/g)].flatMap(([, list = '']) => namesIn(list))
      : []
    const parts = whole.flatMap((library) =>
      named.map((name) => partsOf(library).get(name.replace(/ as .*$/, ''))),
    )
    return {
      // Of a large library module only what is used stays in the build.
      size: sizes.get(id) ?? Math.min(code.length, /node_modules/.test(id) ? 15_000 : Infinity),
      imports: [
        ...imports.filter((one) => !whole.includes(one)),
        ...parts.filter((part) => part !== undefined),
      ],
      later: info?.dynamicallyImportedIds ?? [],
    }
  }
}

/** Gives the build its shared files. The pages are what the module `table` loads. */
export function sharedFiles({
  start,
  beside,
  table,
}: {
  start: string
  beside: string
  table: string
}): Plugin {
  /** Of style sheets, which are no part of the scripts. */
  const sizes = new Map<string, number>()
  let files: Map<string, string> | undefined
  return {
    name: 'shared-files',
    apply: 'build',
    config: () => ({
      build: {
        rolldownOptions: {
          output: {
            codeSplitting: {
              groups: [
                {
                  debugName: 'shared files',
                  includeDependenciesRecursively: false,
                  name(id, build) {
                    files ??= fileNames(
                      { start, beside, pages: build.getModuleInfo(table)?.dynamicallyImportedIds },
                      moduleReader((module) => build.getModuleInfo(module), sizes),
                    )
                    return files.get(id) ?? null
                  },
                },
              ],
            },
          },
        },
      },
    }),
    buildStart: () => void (files = undefined),
    transform(code, id) {
      if (isStyleSheet(id)) sizes.set(id, code.replaceAll(process.cwd(), '').length)
    },
    generateBundle(_, bundle) {
      const circle = findCircle((file) => {
        const output = bundle[file]
        return output?.type === 'chunk' ? output.imports : []
      }, Object.keys(bundle))
      if (circle) this.error(`These files need each other, which leaves values unset: ${circle.join(' → ')}`)
    },
  }
}

/** Names that lead back to their first one, if there are any. */
export function findCircle(
  nextOf: (name: string) => readonly string[],
  names: readonly string[],
): string[] | undefined {
  const done = new Set<string>()
  const way: string[] = []
  function follow(name: string): string[] | undefined {
    if (way.includes(name)) return [...way.slice(way.indexOf(name)), name]
    if (done.has(name)) return
    way.push(name)
    for (const next of nextOf(name)) {
      const circle = follow(next)
      if (circle) return circle
    }
    way.pop()
    done.add(name)
  }
  for (const name of names) {
    const circle = follow(name)
    if (circle) return circle
  }
}
