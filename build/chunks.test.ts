/*
 * Runs the grouping on small made-up module graphs and looks only at which modules end up in one
 * file, never at file names. The second test also rebuilds the imports between files from those
 * answers and hands them to the circle search, which the last test checks by itself.
 */
import { expect, test } from 'vitest'
import { fileNames, findCircle, type Module } from './chunks.ts'

/**
 * Modules left out of the record still exist, with 100 bytes and no imports. Undefined for an id
 * means that no shared file holds it.
 */
function filesOf(modules: Record<string, Partial<Module>>) {
  const files = fileNames({ start: 'start' }, (id) => ({ size: 100, imports: [], later: [], ...modules[id] }))
  return (id: string) => files.get(id)
}

test('pages share files where that saves requests, and not what is large for the others', () => {
  const file = filesOf({
    start: { later: ['one', 'two', 'three', 'four'] },
    one: { imports: ['button', 'list', 'chart', 'own'], later: ['popup'] },
    two: { imports: ['button', 'list', 'chart'] },
    three: { imports: ['button', 'list'] },
    four: { imports: ['button'] },
    popup: { imports: ['own'] },
    chart: { size: 500_000 },
  })
  expect(file('button')).toBe(file('list'))
  // Page three doesn't use the chart: 500,000 / 6.7 is about 74,600 packed bytes, which on top of
  // the 41,000 it starts with would pass the limit of 78,500.
  expect(file('chart')).not.toBe(file('list'))
  // What only one page brings along needs no file that others load.
  expect(file('own')).not.toBe(file('button'))
  expect(['one', 'popup'].map(file)).toEqual([undefined, undefined])
})

test('no two files need each other, which would leave values unset', () => {
  let seed = 7
  const chance = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  const parts = Array.from({ length: 200 }, (_, index) => `part${index}`)
  const pages = Array.from({ length: 40 }, (_, index) => `page${index}`)
  // The first part has nothing before it; without the check for an empty list its imports would be
  // undefined.
  const some = (count: number, from: readonly string[]) =>
    from.length ? Array.from({ length: count }, () => from[Math.floor(chance() * from.length)]!) : []
  const modules: Record<string, Module> = {
    start: { size: 100, imports: [], later: pages },
    ...Object.fromEntries(pages.map((id) => [id, { size: 100, imports: some(6, parts), later: [] }])),
    // Each imports only what stands before it, as sources without circles do.
    ...Object.fromEntries(
      parts.map((id, index) => [
        id,
        { size: chance() * 9000, imports: some(2, parts.slice(0, index)), later: [] },
      ]),
    ),
  }
  // One page shows at once what another loads later.
  modules.part0!.imports = ['popup']
  modules.popup = { size: 100, imports: ['part1'], later: [] }
  modules.page0!.later = ['popup']
  const files = fileNames({ start: 'start' }, (id) => modules[id]!)
  // A module outside the shared files counts as a file of its own.
  const fileOf = (id: string) => files.get(id) ?? id
  const needs = new Map<string, Set<string>>()
  for (const [id, { imports }] of Object.entries(modules)) {
    const own = needs.get(fileOf(id)) ?? new Set()
    needs.set(fileOf(id), own)
    for (const next of imports) if (fileOf(next) !== fileOf(id)) own.add(fileOf(next))
  }
  // With everything in one file no circle could arise, and the next check would prove nothing.
  expect(new Set(files.values()).size).toBeGreaterThan(3)
  expect(findCircle((name) => [...(needs.get(name) ?? [])], [...needs.keys()])).toBeUndefined()
})

test('a circle of files is found, wherever one begins', () => {
  const needs: Record<string, string[]> = {
    page: ['one'],
    one: ['two', 'end'],
    two: ['three'],
    three: ['one'],
  }
  const nextOf = (name: string) => needs[name] ?? []
  // The way there is page, one, two, three; page is cut off because it only leads into the circle.
  expect(findCircle(nextOf, ['end', 'page'])).toEqual(['one', 'two', 'three', 'one'])
  expect(findCircle(nextOf, ['end'])).toBeUndefined()
})
