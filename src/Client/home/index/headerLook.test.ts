/*
 * Checks `headerLook` with a stubbed luminance, so that no canvas is needed: which colours get
 * dark labels, and how a picture's address is quoted.
 */
import { expect, test } from 'vitest'
import { headerLook } from './headerLook.ts'

/**
 * The limit is 0.45, so '#f80' at 0.4 still gets white text. Colours not listed give undefined, as
 * text that is no colour does.
 */
const light: Record<string, number> = { '#FFF': 1, white: 1, '#fffbe8': 0.96, '#0e7a5f': 0.15, '#f80': 0.4 }
const page = {
  HeaderBgType: 0,
  HeaderBgColor: '#0e7a5f',
  HeaderBgImgUrl: '',
  PageBgType: 0,
  PageBgColor: '#fffbe8',
  PageBgImgUrl: '',
}

test.each([
  ['#FFF', '#333', '#F24086'],
  ['white', '#333', '#F24086'],
  ['#fffbe8', '#333', '#F24086'],
  ['#0e7a5f', '#fff', '#fff'],
  ['#f80', '#fff', '#fff'],
  // No colour at all: the client's own stands in.
  ['', '#fff', '#fff'],
])('the labels on "%s" can be read', (HeaderBgColor, ink, active) => {
  expect(headerLook({ ...page, HeaderBgColor }, (colour) => light[colour])).toMatchObject({ ink, active })
})

// The quote inside the address must come out escaped, or it would end the `url()` early and the
// rest would be read as CSS.
test('a picture stays an address, whatever it holds', () => {
  const address = 'https://example.com/a.png");color:red'
  const look = headerLook({ ...page, HeaderBgType: 1, HeaderBgImgUrl: address }, () => undefined)
  expect(look).toMatchObject({
    ink: '#fff',
    header: expect.stringContaining(', url("https://example.com/a.png\\");color:red")'),
  })
})
