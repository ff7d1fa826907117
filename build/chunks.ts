import type { Plugin, Rollup } from 'vite'

/** What one more file costs a phone, as bytes of source that it could have loaded instead: every page stays under 25. */
const fileCost = 30_000
/** Styles are small: one more of their files costs more than what it spares. */
const styleFileCost = 5 * fileCost

export interface Module {
  size: number
  imports: readonly string[]
  /** Loaded later, when it is needed. */
  later: readonly string[]
}

interface Piece {
  isStyle: boolean
  modules: string[]
  size: number
  /** Who loads it: places in the list of starts. */
  loads: Set<number>
  /** All that it needs, directly or not. */
  needs: Set<Piece>
}

/**
 * Says in which shared file each module stands. Modules that the same pages use belong together. Two such pieces
 * become one file where that saves the pages more requests than it brings them code that they don't use; so the files
 * follow from what the pages share, and a new page changes little for the others.
 */
export function fileNames(start: string, read: (id: string) => Module): Map<string, string> {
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
  const reach = starts.map((id) => reachOf(id, modules))
  const always = reach[0]!

  const pieces = piecesOf(starts, reach, modules)
  // What is loaded in vain is felt most where much is loaded anyway.
  const sizes = reach.map((own) => [...own].reduce((sum, id) => sum + modules.get(id)!.size, 0))
  const usual = sizes.reduce((sum, size) => sum + size, 0) / sizes.length
  join(
    pieces,
    sizes.map((size) => Math.max(1, size / usual) ** 3),
  )
  const files = new Map([...always].map((id) => [id, 'start']))
  const names = new Map<string, number>()
  for (const { modules: own } of pieces) {
    const largest = own.reduce((one, other) =>
      modules.get(one)!.size < modules.get(other)!.size ? other : one,
    )
    const topic =
      /\/src\/(?:[a-z]+\/)?([A-Za-z]+)\//.exec(largest)?.[1] ??
      /([^/]+)\/[^/]+$/.exec(largest)?.[1] ??
      'parts'
    const count = (names.get(topic) ?? 0) + 1
    names.set(topic, count)
    for (const id of own) files.set(id, `shared-${topic}${count > 1 ? `-${count}` : ''}`)
  }
  return files
}

const isStyleSheet = (id: string) => /\.css$/.test(id)

function reachOf(first: string, modules: Map<string, Module>): Set<string> {
  const found = new Set([first])
  for (const id of found) for (const next of modules.get(id)!.imports) found.add(next)
  return found
}

/** What the same starts load. A part that loads later finds there what all pages that ask for it have loaded. */
function piecesOf(starts: string[], reach: Set<string>[], modules: Map<string, Module>): Piece[] {
  const askers = new Map<string, number[]>()
  reach.forEach((own, index) => {
    for (const id of own)
      for (const later of modules.get(id)!.later) askers.set(later, [...(askers.get(later) ?? []), index])
  })
  const isThere = (id: string, index: number) =>
    reach[0]!.has(id) || (index > 0 && !!askers.get(starts[index]!)?.every((asker) => reach[asker]!.has(id)))

  const pieces = new Map<string, Piece>()
  const pieceOf = new Map<string, Piece>()
  for (const [id, { size }] of modules) {
    if (reach[0]!.has(id) || starts.includes(id)) continue
    const users = starts.flatMap((_, index) => (reach[index]!.has(id) ? [index] : []))
    if (users.length < 2) continue
    const loads = users.filter((index) => !isThere(id, index))
    const isStyle = isStyleSheet(id)
    const key = `${isStyle} ${loads.join()}`
    const piece = pieces.get(key) ?? {
      isStyle,
      modules: [],
      size: 0,
      loads: new Set(loads),
      needs: new Set(),
    }
    pieces.set(key, piece)
    pieceOf.set(id, piece)
    piece.modules.push(id)
    piece.size += size
  }
  for (const piece of pieces.values()) {
    for (const id of piece.modules) {
      for (const next of reachOf(id, modules)) {
        const other = pieceOf.get(next)
        if (other && other !== piece) piece.needs.add(other)
      }
    }
  }
  return [...pieces.values()]
}

/** Joins the smallest with the one that suits it best, until nothing is gained. */
function join(pieces: Piece[], burdens: readonly number[]): void {
  const open = new Set(pieces)
  while (open.size) {
    const piece = [...open].reduce((one, other) => (other.size < one.size ? other : one))
    open.delete(piece)
    let best: { partner: Piece; gain: number } | undefined
    for (const partner of pieces) {
      if (partner === piece || partner.isStyle !== piece.isStyle) continue
      const gain = gainOf(piece, partner, burdens, best?.gain ?? 0)
      if (gain > (best?.gain ?? 0)) best = { partner, gain }
    }
    if (!best) continue
    const { partner } = best
    partner.modules.push(...piece.modules)
    partner.size += piece.size
    for (const start of piece.loads) partner.loads.add(start)
    for (const need of piece.needs) partner.needs.add(need)
    partner.needs.delete(partner)
    partner.needs.delete(piece)
    pieces.splice(pieces.indexOf(piece), 1)
    for (const other of pieces) {
      if (other === partner || !(other.needs.delete(piece) || other.needs.has(partner))) continue
      other.needs.add(partner)
      for (const need of partner.needs) other.needs.add(need)
    }
    for (const need of partner.needs) for (const start of partner.loads) need.loads.add(start)
    open.add(partner)
  }
}

/** Requests saved less code loaded in vain, over all starts; 0 when the two can't stand in one file. */
function gainOf(one: Piece, other: Piece, burdens: readonly number[], atLeast: number): number {
  const cost = one.isStyle ? styleFileCost : fileCost
  let [shared, onlyOne, onlyOther] = [0, 0, 0]
  for (const start of one.loads) {
    if (other.loads.has(start)) shared++
    else onlyOne += burdens[start]!
  }
  for (const start of other.loads) if (!one.loads.has(start)) onlyOther += burdens[start]!
  let gain = shared * cost - onlyOne * other.size - onlyOther * one.size
  if (gain <= atLeast) return 0
  for (const [piece, partner, more] of [
    [one, other, onlyOther],
    [other, one, onlyOne],
  ] as const) {
    for (const need of piece.needs) {
      if (need === partner) continue
      // What stands between them would need the file that needs it.
      if (need.needs.has(partner)) return 0
      if (!more) continue
      for (const start of partner.loads)
        if (!need.loads.has(start)) gain -= burdens[start]! * need.size + cost
    }
  }
  return gain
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
    const code = info?.code ?? ''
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

/** Gives the build its shared files; what only one page uses stays with it. `start` is where all begins. */
export function sharedFiles(start: string): Plugin {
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
                      start,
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
      if (isStyleSheet(id)) sizes.set(id, code.length)
    },
  }
}
