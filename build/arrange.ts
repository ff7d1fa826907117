/** Modules that the same starts load. They always stand in one file. */
export interface Part {
  size: number
  /** Who loads it: places in the list of starts. */
  loads: readonly number[]
  /** Other parts that it imports: places in the list of parts. */
  needs: readonly number[]
}

/** Bytes, and in how many files they come. */
export interface Load {
  size: number
  files: number
}

export interface Start extends Load {
  /** How much it matters: what loads while nobody waits counts little. */
  weight: number
}

/**
 * What it costs a phone, in bytes. Beyond the limits it costs ever more; at first all have far too many files, so there
 * that comes to an end.
 */
function costOfSize(size: number, most: number): number {
  const excess = Math.max(0, size - most)
  return size + excess * (6 + excess / 25)
}
function costOfFiles(files: number, most: number): number {
  const excess = Math.max(0, files - most)
  return 250 * (files + 40 * excess + 30 * Math.min(6, excess) ** 2)
}

const tries = 2_000_000
/** How much worse a move may leave things, at first and at last. */
const [warm, cold] = [2000, 20]

/** A file as it grows. Sets of starts are bits, 32 in a number. */
class File {
  size = 0
  readonly parts = new Set<number>()
  /** How many of its parts each start asks for. */
  readonly asked: Uint16Array
  /** Who asks for any of them. */
  readonly askers: Uint32Array
  /** By how many imports it needs other files, and others need it. */
  readonly needs = new Map<File, number>()
  readonly neededBy = new Map<File, number>()
  /** Who loads it, also because another file needs it. */
  loads: Uint32Array
  /** The same with the move that is being tried. */
  tried: Uint32Array
  /** When `tried` was found; below 0 while it is being looked for. */
  round = 0
  /** What one more byte of it costs all who load it. */
  bytePrice = 0

  constructor(starts: number) {
    this.asked = new Uint16Array(starts)
    const places = Math.ceil(starts / 32)
    this.askers = new Uint32Array(places)
    this.loads = new Uint32Array(places)
    this.tried = new Uint32Array(places)
  }
}

/** Adds up what it costs these starts, without those in `but`. */
function sumOf(starts: Uint32Array, costOf: (start: number) => number, but?: Uint32Array): number {
  let sum = 0
  for (let place = 0; place < starts.length; place++) {
    for (let bits = starts[place]! & ~(but?.[place] ?? 0); bits; bits &= bits - 1)
      sum += costOf(place * 32 + 31 - Math.clz32(bits & -bits))
  }
  return sum
}

/** Which part stands in which file, and what that costs all starts together. */
class Arrangement {
  fileOf: File[]
  cost = 0
  readonly files: File[]
  private readonly neededBy: number[][]
  private round = 0
  /** What each start loads. */
  private readonly sizes: Float64Array
  private readonly counts: Float64Array
  /** What one more byte and one more file cost each start as things stand. */
  private readonly bytePrices: Float64Array
  private readonly filePrices: Float64Array

  constructor(
    private readonly parts: readonly Part[],
    private readonly always: readonly Start[],
    private readonly most: Load,
  ) {
    const starts = always.length
    this.files = parts.map(() => new File(starts))
    this.fileOf = [...this.files]
    this.neededBy = parts.map(() => [])
    this.sizes = new Float64Array(starts)
    this.counts = new Float64Array(starts)
    this.bytePrices = new Float64Array(starts)
    this.filePrices = new Float64Array(starts)
    parts.forEach(({ needs }, part) => {
      this.count(part, 1)
      for (const need of needs) {
        this.neededBy[need]!.push(part)
        this.link(this.fileOf[part]!, this.fileOf[need]!, 1)
      }
    })
    this.settle(this.costNow())
  }

  /** Leaves the parts there only when that costs no more than allowed. */
  move(parts: readonly number[], to: File, allowed = 0): void {
    const from = this.fileOf[parts[0]!]!
    for (const part of parts) this.put(part, to)
    const cost = this.costNow()
    if (cost - this.cost <= allowed) this.settle(cost)
    else for (const part of parts) this.put(part, from)
  }

  /** About what a move would cost. What it makes other files need shows only when it is done. */
  guessMove(part: number, to: File): number {
    const { bytePrices, filePrices } = this
    const { size, loads, needs } = this.parts[part]!
    const from = this.fileOf[part]!
    let change = size * (to.bytePrice - from.bytePrice)
    for (const start of loads) {
      if (from.asked[start] === 1) change -= bytePrices[start]! * (from.size - size) + filePrices[start]!
      const isNew = !((to.loads[start >> 5]! >>> (start & 31)) & 1)
      if (isNew) change += bytePrices[start]! * (to.size + size) + filePrices[start]!
    }
    for (const need of needs) {
      const file = this.fileOf[need]!
      if (file === to || file === from) continue
      change += sumOf(to.loads, (start) => bytePrices[start]! * file.size + filePrices[start]!, file.loads)
    }
    return change
  }

  guessJoin(one: File, other: File): number {
    const { bytePrices, filePrices } = this
    return (
      sumOf(one.loads, (start) => bytePrices[start]! * other.size + filePrices[start]!, other.loads) +
      sumOf(other.loads, (start) => bytePrices[start]! * one.size, one.loads) -
      sumOf(one.loads, (start) => filePrices[start]!)
    )
  }

  private put(part: number, to: File) {
    const from = this.fileOf[part]!
    for (const need of this.parts[part]!.needs) {
      this.link(from, this.fileOf[need]!, -1)
      this.link(to, this.fileOf[need]!, 1)
    }
    for (const user of this.neededBy[part]!) {
      this.link(this.fileOf[user]!, from, -1)
      this.link(this.fileOf[user]!, to, 1)
    }
    this.count(part, -1)
    this.fileOf[part] = to
    this.count(part, 1)
  }

  private count(part: number, by: 1 | -1) {
    const file = this.fileOf[part]!
    const { size, loads } = this.parts[part]!
    file.size += by * size
    if (by > 0) file.parts.add(part)
    else file.parts.delete(part)
    for (const start of loads) {
      file.asked[start]! += by
      const bit = 1 << (start & 31)
      if (file.asked[start]) file.askers[start >> 5]! |= bit
      else file.askers[start >> 5]! &= ~bit
    }
  }

  private link(file: File, need: File, by: 1 | -1) {
    if (file === need) return
    const imports = (file.needs.get(need) ?? 0) + by
    if (imports) {
      file.needs.set(need, imports)
      need.neededBy.set(file, imports)
    } else {
      file.needs.delete(need)
      need.neededBy.delete(file)
    }
  }

  /** False when the file needs itself by way of others, which would leave values unset. */
  private findLoads(file: File): boolean {
    if (Math.abs(file.round) === this.round) return file.round > 0
    file.round = -this.round
    const { tried } = file
    tried.set(file.askers)
    for (const user of file.neededBy.keys()) {
      if (!this.findLoads(user)) return false
      for (let place = 0; place < tried.length; place++) tried[place]! |= user.tried[place]!
    }
    file.round = this.round
    return true
  }

  private costNow(): number {
    const { sizes, counts, most } = this
    this.round++
    this.always.forEach((load, start) => {
      sizes[start] = load.size
      counts[start] = load.files
    })
    for (const file of this.files) {
      if (!file.parts.size) continue
      if (!this.findLoads(file)) return Infinity
      sumOf(file.tried, (start) => {
        sizes[start]! += file.size
        return counts[start]!++
      })
    }
    return sizes.reduce((sum, size, start) => {
      const cost = costOfSize(size, most.size) + costOfFiles(counts[start]!, most.files)
      return sum + this.always[start]!.weight * cost
    }, 0)
  }

  private settle(cost: number) {
    this.cost = cost
    this.always.forEach(({ weight }, start) => {
      const { size, files } = this.most
      const [bytes, count] = [this.sizes[start]!, this.counts[start]!]
      this.bytePrices[start] = weight * (costOfSize(bytes + 1, size) - costOfSize(bytes, size))
      this.filePrices[start] = weight * (costOfFiles(count + 1, files) - costOfFiles(count, files))
    })
    for (const file of this.files) {
      if (!file.parts.size) continue
      ;[file.loads, file.tried] = [file.tried, file.loads]
      file.bytePrice = sumOf(file.loads, (start) => this.bytePrices[start]!)
    }
  }
}

/**
 * Says in which file each part stands, so that the starts load little in vain, in few files. Each part first goes where
 * it costs least. Then parts and whole files move at random, and stay where that is better; in the beginning also where
 * it is a little worse, or the first dead end would be the last. The same parts always end up the same. `always` is
 * what each start loads besides.
 *
 * Three simpler ways were measured, and each left far more pages that are too large or come in too many files.
 */
export function arrange(parts: readonly Part[], always: readonly Start[], most: Load): number[] {
  const now = new Arrangement(parts, always, most)
  const byUse = [...parts.keys()].sort((one, other) => parts[other]!.loads.length - parts[one]!.loads.length)
  for (const part of byUse) {
    let best = { change: 0, file: now.fileOf[part]! }
    for (const file of now.files) {
      if (!file.parts.size || file === now.fileOf[part]) continue
      const change = now.guessMove(part, file)
      if (change < best.change) best = { change, file }
    }
    if (best.change < 0) now.move([part], best.file)
  }

  let seed = 1
  const chance = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  const anyPart = () => Math.floor(chance() * parts.length)
  let best = { cost: now.cost, fileOf: [...now.fileOf] }
  for (let attempt = 0; attempt < tries; attempt++) {
    const part = anyPart()
    const from = now.fileOf[part]!
    const to = now.fileOf[anyPart()]!
    if (from === to) continue
    const allowed = -Math.log(chance()) * warm * (cold / warm) ** (attempt / tries)
    const isJoin = chance() < 0.15
    if ((isJoin ? now.guessJoin(from, to) : now.guessMove(part, to)) > allowed) continue
    now.move(isJoin ? [...from.parts] : [part], to, allowed)
    if (now.cost < best.cost) best = { cost: now.cost, fileOf: [...now.fileOf] }
  }
  return best.fileOf.map((file) => now.files.indexOf(file))
}
