/*
 * Calls the device helpers for addresses, coordinates, phone numbers, picture extensions and
 * payment orders directly, passing everything they need as arguments. Helpers with several cases
 * get a table whose first column also names the test. No case relies on what another left behind,
 * so rows can be added or reordered.
 */
import { describe, expect, it } from 'vitest'
import { whereTo } from './destination.ts'
import { toMapCoordinates } from './mapCoordinates.ts'
import { phoneNumberIn } from './phoneNumber.ts'
import { extensionOf } from './pictures.ts'
import { paymentOptions } from './weixinPlugin.ts'

describe('an address from outside', () => {
  // The bare file name resolves against the root of the origin, hence `/my_order.html`. The PDF is
  // on our own origin but doesn't end in `.html`, so it counts as a site. The barcode digits are
  // refused before parsing, which would otherwise turn them into a relative path.
  it.each([
    ['https://shop.example/Client/my_order.html?attName=1', 'page', '/Client/my_order.html?attName=1'],
    ['/Client/my_order.html', 'page', '/Client/my_order.html'],
    ['my_order.html?a=1', 'page', '/my_order.html?a=1'],
    ['https://shop.example/web/Doc/price.pdf', 'site', 'https://shop.example/web/Doc/price.pdf'],
    ['http://other.example/Client/my_order.html', 'site', 'http://other.example/Client/my_order.html'],
    ['//other.example/a', 'site', 'https://other.example/a'],
    ['weixin://dl/scan', 'app', 'weixin://dl/scan'],
    ['WEIXIN://dl/scan', 'app', 'weixin://dl/scan'],
    ['javascript:alert(1)', 'refused'],
    [' java\nscript:alert(1)', 'refused'],
    ['data:text/html,<script>alert(1)</script>', 'refused'],
    ['intent://scan/#Intent;scheme=other;end', 'refused'],
    ['file:///etc/hosts', 'refused'],
    ['6901234567892', 'refused'],
    ['', 'refused'],
  ])('%s', (address, kind, opened?: string) => {
    // Rows without a third value check the kind alone; `toMatchObject` also lets the extra
    // `scheme` of an app destination pass.
    expect(whereTo(address, 'https://shop.example', ['weixin', ' tel'])).toMatchObject(
      opened ? { kind, address: opened } : { kind },
    )
  })
})

it('leads to our own pages in an app wrapped for iOS, too', () => {
  const origin = 'capacitor://localhost'
  expect(whereTo('/Client/my_order.html?a=1', origin, [])).toEqual({
    kind: 'page',
    address: '/Client/my_order.html?a=1',
  })
  // Same scheme but another host: the address doesn't start with the origin, and no app schemes
  // are given.
  expect(whereTo('capacitor://elsewhere/Client/my_order.html', origin, []).kind).toBe('refused')
})

// Only a dot in the last path segment counts, so `/media.store/1024` takes its ending from the
// media type.
it.each([
  ['/doc/camera/a.b.2026.JPG', 'image/jpeg', '.JPG'],
  ['/media.store/1024', 'image/jpeg', '.jpg'],
  ['1024', '', '.jpg'],
])('the extension of %s', (path, type, extension) => {
  expect(extensionOf(path, type)).toBe(extension)
})

// The match ends at the first character that can't belong to a number, so the extension 12 is
// dropped.
it.each([
  ['0571-8888 6666 转 12', '057188886666'],
  ['王经理 +86 138 0000 1111', '+8613800001111'],
  ['无', ''],
])('the number in %s', (text, number) => {
  expect(phoneNumberIn(text)).toBe(number)
})

it('counts positions as the maps of China do, and leaves others', () => {
  const { longitude, latitude } = toMapCoordinates({ longitude: 116.403988, latitude: 39.914266 })
  expect(longitude).toBeCloseTo(116.410232, 5)
  expect(latitude).toBeCloseTo(39.91567, 5)
  // Longitude 2.35 lies outside the converted range, so the values must come back exactly.
  expect(toMapCoordinates({ longitude: 2.35, latitude: 48.85 })).toEqual({ longitude: 2.35, latitude: 48.85 })
})

it("hands WeChat's order to the plugin, however its names are written", () => {
  const order = { partnerid: '19', prepayId: 'wx1', NonceStr: 'n', timestamp: 1766000000, sign: 's' }
  expect(paymentOptions({ ...order, package: 'Sign=WXPay' })).toEqual({
    partnerId: '19',
    prepayId: 'wx1',
    nonceStr: 'n',
    timeStamp: '1766000000',
    package: 'Sign=WXPay',
    sign: 's',
  })
})
