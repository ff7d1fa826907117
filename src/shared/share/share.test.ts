/*
 * Checks how poster text is broken and cut, which prices a share carries, where showcase cards
 * lead and how a company's logo address is formed. The functions get small hand-made objects cast
 * to the full types. One that starts to read a further field finds undefined here, with no type
 * error to warn of it.
 */
import { describe, expect, test } from 'vitest'
import type { ProductDetail } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'
import { wrapLines, cutLine } from './poster/canvas.ts'
import { maySharePrice, posterTexts, sharePrice } from './productShare.ts'
import { getCompanyLogo, getCompanyLogoPath } from './companyLogo.ts'
import { readShareSettings } from '@/shared/shop/shareSettings.ts'
import { showcaseForms } from './showcaseForms.ts'

/** Ten units a character. */
const pen = { measureText: (text: string) => ({ width: [...text].length * 10 }) as TextMetrics }

// At 30 units a line holds three characters. In "做窗帘，纱" the first three would fit, but then the
// comma would begin the next line, so "帘" moves down with it.
describe('lines of a poster', () => {
  test.each([
    ['', []],
    ['窗帘', ['窗帘']],
    ['雪尼尔遮光窗帘', ['雪尼尔', '遮光窗', '帘']],
    ['做窗帘，纱', ['做窗', '帘，纱']],
    ['纱A4 纸', ['纱A4', '纸']],
    ['AB1280', ['AB1', '280']],
  ])('%s', (text, lines) => expect(wrapLines(pen, text, 30)).toEqual(lines))

  test('a size isn’t torn where a space stands before it', () => {
    // The size is six characters, exactly 60 units, so it fits whole once the break falls at the
    // space, which is dropped.
    expect(wrapLines(pen, '窗帘布 宽2米高3米', 60)).toEqual(['窗帘布', '宽2米高3米'])
  })

  test('what is too long is cut where it still fits', () => {
    expect(cutLine(pen, 'CL-280', 60)).toBe('CL-280')
    // The ellipsis counts towards the width: four characters and "…" make 50.
    expect(cutLine(pen, 'CL-280', 50)).toBe('CL-2…')
  })
})

const product = {
  IdStr: '1',
  Name: '窗帘',
  UnitName: '片',
  OldOrderPrice: 86,
  MarketPrice: 134,
  MemberPrice: 79.1,
  IsShowMemberPrice: true,
  ShareProductData: { SharePrice: 120.6, IsAllowSharePriceName: false, SharePriceName: '电询' },
} as ProductDetail
/**
 * The flag alone decides: the numeric price is still there, but the name replaces it, and no unit
 * follows.
 */
const onRequest = { ...product.ShareProductData!, IsAllowSharePriceName: true }

test.each([
  ['others pay', product, false, '¥120.60/片'],
  ["a member's own", product, true, '¥79.10/片'],
  ['not for members', { ...product, IsShowMemberPrice: false }, true, '¥120.60/片'],
  ['on request', { ...product, ShareProductData: onRequest }, false, '电询'],
])('the price of a share: %s', (_, shared, IsMember, price) => {
  expect(sharePrice(shared, { IsMember })).toBe(price)
})

test('visitors and sellers who forbid it share no prices', () => {
  const settings = readShareSettings({ isShowPrice: 'false' })
  expect(maySharePrice({ isGuest: true })).toBe(false)
  expect(maySharePrice({ isGuest: false }, settings)).toBe(false)
  // Without settings prices are allowed; just an explicit false forbids them.
  expect(maySharePrice({ isGuest: false })).toBe(true)
})

test("a market price that isn't shown on the page isn't on the poster", () => {
  const texts = (one: ProductDetail) =>
    posterTexts({ IsMember: false } as Session, { product: one, settings: undefined }, true)
  expect(texts(product).pPrice).toBe('¥134.00,¥120.60/片')
  // The comma stays when the market price is empty, so the selling price keeps its second place.
  expect(texts({ ...product, IsShowMarkPrice: true }).pPrice).toBe(',¥120.60/片')
})

test.each([
  ['case', 'page=hallDetails&lifedecorateid=7'],
  ['lifeHall', 'page=hallDetails&lifedecorateid=7'],
  ['wholeHouse', 'page=whole&pid=7'],
  ['linkedPackage', 'page=whPackageInfo&pid=7'],
  ['memberCard', 'page=myMemberContent&pid=7'],
  // It has no card: friends get its poster.
  ['lifeBanner', undefined],
] as const)('the card of a %s opens it in the mini program', (kind, query) => {
  const forms = showcaseForms({ manufacturersId: '1001' } as Session, kind, { id: '7', title: '春日客厅' })
  // Forms without a card add nothing, so "lifeBanner" gives an empty list.
  const paths = forms.flatMap(({ card }) => card?.path ?? [])
  expect(paths).toEqual(query ? [`/pages/share/share?mid=1001&${query}`] : [])
})

test("a company without a logo shows the app's", () => {
  expect(getCompanyLogo('/web/a.png')).toMatch(/^\/web\/a\.png\?time=\d+$/)
  expect(getCompanyLogo('undefined')).toBe('/icon-192.png')
  expect(getCompanyLogoPath('https://web.example/Upload/a.png?time=1')).toBe('/Upload/a.png')
})
