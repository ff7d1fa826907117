/*
 * Checks the size limit on a small build in a temporary folder, from the files on disk to the text
 * that stops the build.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { limit, pageSizes, tooLarge } from './pageSizes.ts'

/**
 * `bytes` is the page's total and must be at least 40,000, which start.js takes.
 */
function check(bytes: number): string {
  const dir = mkdtempSync(join(tmpdir(), 'sizes-'))
  onTestFinished(() => rmSync(dir, { recursive: true }))
  mkdirSync(join(dir, 'assets'))
  mkdirSync(join(dir, 'Client'))
  writeFileSync(join(dir, 'assets/start.js.br'), 'a'.repeat(40_000))
  writeFileSync(join(dir, 'assets/list.js.br'), 'a'.repeat(bytes - 40_000))
  // The style sheet needs no file: it is counted, but its size is never read.
  const html = '<link href="/assets/start.js"><link href="/assets/list.js"><link href="/assets/list.css">'
  writeFileSync(join(dir, 'Client/my_order.html'), html)
  return tooLarge(pageSizes(dir))
}

test('a build with a page over the limit stops, and names the page', () => {
  expect(check(limit)).toBe('')
  // 91,000 bytes are 91.0 kB; exactly 90,000 still pass.
  expect(check(limit + 1000)).toMatch(/Client\/my_order: 91\.0 kB in 3 files/)
})
