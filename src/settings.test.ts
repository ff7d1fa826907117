/*
 * Checks how `readSettings` turns a deployment's values into settings: which ones it takes over,
 * how it resolves hosts and what it reports as a fault. Values and origin go in as arguments, so
 * the cases don't depend on the page's address.
 */
import { expect, test } from 'vitest'
import { readSettings } from './settings.ts'

const origin = 'https://shop.example'

test('reaches the platform beside the client by default', () => {
  const { settings, faults } = readSettings({}, origin)
  expect(faults).toEqual([])
  expect(settings.dataReqaddress).toBe(origin + '/data')
  expect(settings.isDemo).toBe(false)
})

test.each([
  ['https://data.example/api/', 'https://data.example/api'],
  ['http://10.0.0.5:8080', 'http://10.0.0.5:8080'],
  ['/other', origin + '/other'],
])('takes the host %s as %s', (dataReqaddress, expected) => {
  const { settings, faults } = readSettings({ dataReqaddress, app_name: '安禾订货' }, origin)
  expect(faults).toEqual([])
  expect(settings).toMatchObject({ dataReqaddress: expected, app_name: '安禾订货' })
})

test.each([
  ['no file', undefined, 'settings.js'],
  ['no record', 'https://data.example', 'settings.js'],
  ['an empty value', null, 'settings.js'],
  ['an unknown name', { dataReqAddress: '/other' }, '"dataReqAddress" is not a setting'],
  ['a wrong kind', { isDemo: 'true' }, '"isDemo" must be a boolean'],
  ['a missing value', { wechatType: null }, '"wechatType" must be a number'],
  [
    'a scheme that runs code',
    { dataReqaddress: 'javascript:alert(1)' },
    '"dataReqaddress" must be an http address',
  ],
  [
    'a host without its scheme',
    { dataReqaddress: '//data.example' },
    '"dataReqaddress" must be an http address',
  ],
  ['an inherited name', { toString: '/x' }, '"toString" is not a setting'],
])('names the fault and keeps the defaults with %s', (_case, given, fault) => {
  const { settings, faults } = readSettings(given, origin)
  // The whole list is compared, so a second fault for the same input fails the case.
  expect(faults).toEqual([expect.stringContaining(fault)])
  // The defaults go through `readSettings` too, because their paths also get the origin in front.
  expect(settings).toEqual(readSettings({}, origin).settings)
})
