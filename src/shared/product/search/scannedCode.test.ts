/*
 * Checks whether a scanned text is taken for search words, a product, a page of this client or
 * something foreign.
 */
import { expect, it } from 'vitest'
import { readScannedCode, type ScannedCode } from './scannedCode.ts'

const origin = 'https://app.example.com'

// A pid counts on another host too, and behind the "#", but only if it consists of word
// characters: "../admin" is passed over, which leaves that address foreign.
it.each<[string, ScannedCode]>([
  ['6901234567892', { kind: 'words', text: '6901234567892' }],
  ['LED-12.5 ', { kind: 'words', text: 'LED-12.5' }],
  ['https://mall.example.org/index.html?mid=1001&pid=30012', { kind: 'product', Pid: '30012' }],
  [`${origin}/#/Client/ProductInfo_mobile.html?Pid=30012`, { kind: 'product', Pid: '30012' }],
  [
    `${origin}/Client/fixPricePackage.html?id=7`,
    { kind: 'page', address: '/Client/fixPricePackage.html?id=7' },
  ],
  ['https://elsewhere.example.net/win', { kind: 'foreign' }],
  ['https://elsewhere.example.net/?pid=../admin', { kind: 'foreign' }],
  ['javascript:alert(1)', { kind: 'foreign' }],
])('%s', (text, code) => {
  expect(readScannedCode(text, origin)).toEqual(code)
})
