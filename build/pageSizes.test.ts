import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { limit, tooLarge } from './pageSizes.ts'

function check(bytes: number, files = 3): string {
  const dir = mkdtempSync(join(tmpdir(), 'sizes-'))
  onTestFinished(() => rmSync(dir, { recursive: true }))
  mkdirSync(join(dir, 'assets'))
  mkdirSync(join(dir, 'Client'))
  writeFileSync(join(dir, 'assets/start.js.br'), 'a'.repeat(40_000))
  writeFileSync(join(dir, 'assets/list.js.br'), 'a'.repeat(bytes - 40_000))
  const styles = Array.from({ length: files - 2 }, (_, index) => `<link href="/assets/${index}.css">`)
  const html = `<link href="/assets/start.js"><link href="/assets/list.js">${styles.join('')}`
  writeFileSync(join(dir, 'Client/my_order.html'), html)
  return tooLarge(dir)
}

test('a build with a page far above the limit stops, and names the page', () => {
  expect(check(limit.bytes * 1.04)).toBe('')
  expect(check(limit.bytes * 1.06)).toMatch(/Client\/my_order: 90\.1 kB in 3 files/)
  expect(check(60_000, 34)).toBe('')
  expect(check(60_000, 35)).toMatch(/Client\/my_order: 60\.0 kB in 35 files/)
})
