import { expect, test } from 'vitest'
import { GetProcessDetail } from '../src/platform/QorvwebCustomrOrderService.ts'
import { SamplePlatform } from './index.ts'
import { serves } from './rights.ts'
import { sampleState } from './state.ts'

test.each([
  // Customers of a salesman, of nobody yet, of a dealer, and of another manufacturer.
  ['kehu', { C2001: true, C5001: false, C2102: false, C2004: false }],
  ['yuangong', { C2001: true, C5001: true, C2102: false, C2004: false }],
  ['sanhe-yg', { C2001: true, C5001: true, C2102: true, C2004: false }],
  ['jingxiao', { C2001: false, C5001: false, C2102: true, C2004: false }],
])('%s serves %o', (login, served) => {
  const { accounts, customers } = sampleState()
  const account = accounts.find(({ Account }) => Account === login)!
  for (const [id, isServed] of Object.entries(served)) {
    expect(serves(account, customers.get(id)!), id).toBe(isServed)
  }
})

test('a payment is told to its own tenant only', async () => {
  const platform = new SamplePlatform()
  const site = await platform.listen(0, (_, response) => response.end())
  const { id, no } = platform.state.payments.find(({ customer }) => customer === 'C2001')!
  const told = async (dbkey: string) => {
    const query = new URLSearchParams({ ProceedsDataId: id, dbkey })
    return (await fetch(`${site}/data${GetProcessDetail.path}?${query}`)).text()
  }
  expect(await told('anhe')).toContain(no)
  expect(await told('liancai')).not.toContain(no)
  await platform.close()
})
