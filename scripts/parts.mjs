// Prints what each shared part says of itself, and what the pages of a topic share: all, or those whose path or text has
// the given words.
import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const room = new URL('../src/', import.meta.url)
const words = process.argv.slice(2).map((word) => word.toLowerCase())

/** A comment that stands by itself or above what is exported, with the name of that. */
const told = /^\/\*\*([^]*?)\*\/\n(?:export (?:async )?(?:function|const|class) (\w+))?/gm

const files = readdirSync(room, { recursive: true, encoding: 'utf8' })
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /^(kit|shared)\/|\/parts\//.test(file))
  .filter((file) => /\.(vue|ts)$/.test(file) && !file.endsWith('.test.ts'))
  .sort()

for (const file of files) {
  const source = readFileSync(fileURLToPath(new URL(file, room)), 'utf8')
  const said = [...source.matchAll(told)]
    .map(([, text = '', name]) => ({ name, text: text.replace(/\s*\n \*? ?/g, ' ').trim() }))
    .filter(({ name }) => file.endsWith('.vue') || name)
  const lines = file.endsWith('.vue')
    ? said.slice(0, 1).map(({ text }) => text)
    : said.map(({ name, text }) => `${name}: ${text}`)
  const entry = [file, ...lines.map((line) => `    ${line}`)].join('\n')
  if (words.every((word) => entry.toLowerCase().includes(word)) && (lines.length || words.length))
    console.log(entry)
}
