/*
 * Holds the documentation to the project: what it puts in backticks must be a file that exists or
 * be made of words that the code has. Paths are read from the working directory, so the tests run
 * at the project's root.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/** What stands in backticks in a text, code blocks left out. */
const namesIn = (text: string): string[] =>
  [
    ...readFileSync(text, 'utf8')
      .replace(/```[^]*?```/g, '')
      .matchAll(/`([^`\n]+)`/g),
  ].map(([, name = '']) => name)

const guide = 'docs/client.md'

test.each([guide, 'README.md'])('the files that %s names are there', (text) => {
  // Without a folder, as in `my_order.vue`, a name isn't looked up here.
  const files = namesIn(text).filter((name) => /^[\w./-]+\/[\w.-]+\.(vue|ts|css|md)$/.test(name))
  const places = ['', 'src/', 'src/kit/', 'src/shared/', 'src/Client/orders/', 'demo/']
  expect(files.filter((file) => !places.some((place) => existsSync(place + file)))).toEqual([])
})

test('the code has every name that the guide uses', () => {
  const known = new Set<string>()
  for (const folder of ['src', 'demo', 'tests', 'scripts', 'build']) {
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (!/\.(vue|ts|mjs)$/.test(file)) continue
      // The file's path counts too, so a name that only a file bears is known.
      for (const [word] of `${file} ${readFileSync(`${folder}/${file}`, 'utf8')}`.matchAll(/\w{4,}/g))
        known.add(word.toLowerCase())
    }
  }
  // `preload-helper` is looked up as two words; parts under four characters go unchecked.
  const words = namesIn(guide).flatMap((name) => name.match(/\w{4,}/g) ?? [])
  expect(words.filter((word) => !known.has(word.toLowerCase()))).toEqual([])
})
