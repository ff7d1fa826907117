// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { readableElsewhere } from './shareServices.ts'

afterEach(() => vi.unstubAllGlobals())

it("hands the client's own pictures over as data: WeChat can't ask the app for them", async () => {
  // The stub answers any address with the same bytes, so the expected data URL follows from the
  // blob's content and type alone.
  vi.stubGlobal('fetch', async () => ({ blob: async () => new Blob(['picture'], { type: 'image/png' }) }))
  expect(await readableElsewhere('/icon-192.png')).toBe(`data:image/png;base64,${btoa('picture')}`)
  // Another origin must come back unchanged.
  const elsewhere = 'https://web.example/Upload/lamp.jpg'
  expect(await readableElsewhere(elsewhere)).toBe(elsewhere)
})
