import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { resolveImport } from './lint/importsDown.ts'

const room = 'src/shared/'
const topicOf = (file: string) => file.slice(room.length).split('/')[0]!

/** Which topics each one takes something from, and by which file. */
function needs(): Map<string, Map<string, string>> {
  const all = new Map<string, Map<string, string>>()
  for (const name of readdirSync(room, { recursive: true, encoding: 'utf8' })) {
    const file = room + name.replaceAll('\\', '/')
    if (!/\.(ts|vue)$/.test(file) || file.endsWith('.test.ts')) continue
    for (const [, source = ''] of readFileSync(file, 'utf8').matchAll(/(?:from |import\()'([^']+)'/g)) {
      const target = resolveImport(file, source)
      if (!target?.startsWith(room) || topicOf(target) === topicOf(file)) continue
      const own = all.get(topicOf(file)) ?? new Map<string, string>()
      all.set(topicOf(file), own.set(topicOf(target), `${file} → ${target}`))
    }
  }
  return all
}

test('no topic that pages share needs one that needs it', () => {
  const all = needs()
  // Removes each topic that needs none of the others left. What remains at the end needs each other in a circle.
  for (let isDone = false; !isDone;) {
    const free = [...all].filter(([, own]) => ![...own.keys()].some((topic) => all.has(topic)))
    for (const [topic] of free) all.delete(topic)
    isDone = !free.length
  }
  const imports = [...all.values()].flatMap((own) =>
    [...own].filter(([topic]) => all.has(topic)).map(([, one]) => one),
  )
  expect(imports).toEqual([])
})
