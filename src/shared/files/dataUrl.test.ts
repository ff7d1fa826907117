/*
 * Checks that a Base64 data URL gives the right bytes and type, with the scheme in capitals or
 * parameters after the type.
 */
import { expect, test } from 'vitest'
import { getBlob, getContentType } from './dataUrl.ts'

test('a data URL becomes the file it holds', async () => {
  const file = getBlob('DATA:image/png;base64,iVBORw==')
  expect(file.type).toBe('image/png')
  expect([...new Uint8Array(await file.arrayBuffer())]).toEqual([0x89, 0x50, 0x4e, 0x47])
  expect(getContentType('data:image/svg+xml;charset=utf-8;base64,')).toBe('image/svg+xml')
})
