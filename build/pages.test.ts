/*
 * Tests how pages are found and which addresses they get, on small source trees that are written
 * to disk. Each test has a fresh folder, so that pages of one can't clash with those of another.
 * Only the last test reads the project's real sources, and needs the project's root as working
 * directory.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { findPages } from './pages.ts'

let sources: string
beforeEach(() => (sources = mkdtempSync(join(tmpdir(), 'pages-'))))
afterEach(() => rmSync(sources, { recursive: true }))

function write(...files: string[]) {
  for (const file of files) {
    mkdirSync(dirname(join(sources, file)), { recursive: true })
    // Without a line of addresses, the path alone decides the address.
    writeFileSync(join(sources, file), '<template><p /></template>')
  }
}

test('a page is the start page or stands one topic below its side', () => {
  write(
    'login.vue',
    'Client/orders/my_order.vue',
    'Client/orders/my_order/OrderFilter.vue',
    'Client/orders/state.ts',
    'Manage/orders/my_order.vue',
    'kit/page/PageShell.vue',
  )
  // Only the side and the name make the address, so two sides may each have a `my_order`.
  expect(findPages(sources).map(({ page }) => page)).toEqual(['login', 'Client/my_order', 'Manage/my_order'])
})

test('two pages of one address stop the build, and the text names both', () => {
  write('Client/orders/search_page.vue', 'Client/product/search_page.vue')
  expect(() => findPages(sources)).toThrow(
    /\/Client\/search_page\.html.*Client\/orders\/search_page\.vue.*Client\/product\/search_page\.vue/,
  )
})

test('a page names its other addresses itself', () => {
  write('Client/files/fileupload.vue', 'Shop/cart/cartList.vue')
  // The line break after the closing tag is needed: without it the addresses aren't recognised.
  const served = '<addresses>Client/fileupload Shop/aniordUpload</addresses>\n<template><p /></template>'
  writeFileSync(join(sources, 'Client/files/fileupload.vue'), served)
  expect(findPages(sources).map(({ page }) => page)).toEqual([
    'Client/fileupload',
    'Shop/aniordUpload',
    'Shop/cartList',
  ])
  // Now the first file claims `Shop/cartList`, which the second has by its path. Named addresses
  // clash like any others.
  writeFileSync(join(sources, 'Client/files/fileupload.vue'), served.replace('aniordUpload', 'cartList'))
  expect(() => findPages(sources)).toThrow(/Client\/files\/fileupload\.vue.*Shop\/cart\/cartList\.vue/)
})

test('the table of launch values has every page, and no others', () => {
  // The table ends at the first brace that starts a line, and its keys are found by their indent
  // of exactly two spaces.
  const table = /interface PageLaunch \{\n(.*?)^\}/ms.exec(readFileSync('src/phone/pages.ts', 'utf8'))![1]!
  const named = [...table.matchAll(/^ {2}(\w+):/gm)].map(([, name]) => name)
  // The table goes by name without the side: `Client/my_order` and `Manage/my_order` share one
  // entry, hence the set.
  const built = new Set(findPages('src').map(({ page }) => page.split('/').pop()))
  expect(named.sort()).toEqual([...built].sort())
})
