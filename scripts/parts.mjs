// Prints what each shared part says of itself, and what the pages of a topic share: all, or those whose path or text has
// the given words. With words it names the pages of such addresses, too.
import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const room = new URL('../src/', import.meta.url)
const words = process.argv.slice(2).map((word) => word.toLowerCase().replace(/^\/|\.html$/g, ''))

/** A comment that stands by itself or above what is exported, with the name of that. */
const told = /^\/\*\*([^]*?)\*\/\n(?:export (?:async )?(?:function|const|class) (\w+))?/gm

const files = readdirSync(room, { recursive: true, encoding: 'utf8' })
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /\.(vue|ts)$/.test(file) && !file.endsWith('.test.ts'))
  .sort()

/** A page that several sides have names its addresses in its first line. */
for (const file of words.length ? files : []) {
  const [, side, page] = /^(\w+)\/[\w-]+\/([\w-]+)\.vue$/.exec(file) ?? []
  if (!side || !page || /^(kit|shared)$/.test(side)) continue
  const [, named = `${side}/${page}`] =
    /^<addresses>(.*?)<\/addresses>/s.exec(readFileSync(fileURLToPath(new URL(file, room)), 'utf8')) ?? []
  const addresses = named.trim().split(/\s+/)
  const isMeant = addresses.some((address) => words.every((word) => address.toLowerCase().includes(word)))
  if (isMeant) console.log(`${file}\n    ${addresses.map((address) => `/${address}.html`).join(' ')}`)
}

for (const file of files) {
  if (!/^(kit|shared)\/|\/parts\//.test(file)) continue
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
