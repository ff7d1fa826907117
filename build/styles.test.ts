/*
 * Checks the styles under `src` as text, for rules that no single file shows: which file owns a
 * class, and which font sizes are written out. Both tests read through globalStyles, so scoped
 * styles are exempt.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/**
 * The classes that a style sheet gives a look. In a selector with several of our classes they only say where it
 * applies.
 */
function styledClasses(css: string): Set<string> {
  const rules = css.replace(/\/\*[^]*?\*\//g, '').matchAll(/([^{};]+)\{/g)
  // Parentheses go first: a comma inside `:not(.a, .b)` would split the selector, and the classes
  // in it aren't the ones styled.
  const selectors = [...rules].flatMap(([, selector = '']) => selector.replace(/\([^)]*\)/g, '').split(','))
  const named = selectors.map((selector) => selector.match(/\.(?!van-)[a-z][\w-]*/g) ?? [])
  // `.van-cell .price` styles `price`, as `van-` classes aren't counted; `.cart .price` has two
  // and claims neither.
  return new Set(named.filter((classes) => classes.length === 1).flat())
}

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
  /\.(vue|css)$/.test(file),
)

function globalStyles(file: string): string {
  const source = readFileSync(file, 'utf8')
  if (file.endsWith('.css')) return source
  return [...source.matchAll(/<style(?![^>]*scoped)[^>]*>([^]*?)<\/style>/g)].map(([, css]) => css).join('\n')
}

test('each class is styled in one file: styles of all pages that were opened hold together', () => {
  const owners = new Map<string, string[]>()
  for (const file of files) {
    // A set, so several rules in one file count once.
    for (const name of styledClasses(globalStyles(`src/${file}`))) {
      owners.set(name, [...(owners.get(name) ?? []), file])
    }
  }
  const twice = [...owners].filter(([, files]) => files.length > 1)
  expect(twice.map(([name, files]) => `${name} is styled in ${files.join(' and in ')}: rename one`)).toEqual(
    [],
  )
})

test('texts have the sizes that values.css names; only large figures have their own', () => {
  const bare = files.flatMap((file) =>
    [...globalStyles(`src/${file}`).matchAll(/[^-]font-size: *1?\d(?:\.\d+)?px/g)].map(
      ([size]) => `${file}: ${size.trim()}`,
    ),
  )
  expect(bare).toEqual([])
})
