import { expect, test } from 'vitest'
import { fileNames, type Module } from './chunks.ts'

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
  const files = fileNames({ start: 'start' }, (id) => modules[id]!)
  const needs = new Map<string, Set<string>>()
  for (const [id, file] of files) {
    const own = needs.get(file) ?? new Set()
    needs.set(file, own)
    for (const next of modules[id]!.imports) if (files.get(next) !== file) own.add(files.get(next)!)
  }
  expect(needs.size).toBeGreaterThan(3)
  for (const [file, own] of needs) {
    const all = new Set(own)
    for (const one of all) for (const next of needs.get(one) ?? []) all.add(next)
    expect(all.has(file), file).toBe(false)
  }
})
