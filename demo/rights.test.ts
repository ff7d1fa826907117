/*
 * Checks who may see what belongs to a customer, first by the rule alone and then over HTTP. The
 * first test asks `serves` about sample accounts and customers. The second starts the sample
 * platform, logs in as different people and sends the same requests for the data of one customer,
 * so that only the login can make the answers differ.
 */
import { expect, test } from 'vitest'
import { Login } from '../src/platform/Account.ts'
import type { CallDefinition } from '../src/platform/call.ts'
import { GetAttachList } from '../src/platform/uploads.ts'
import { GetAddressList } from '../src/platform/address.ts'
import { GetCustomer } from '../src/platform/profile.ts'
import { GetLogisticsDataList } from '../src/platform/delivery.ts'
import { GetOrderLogList, GetOrderOneData } from '../src/platform/order.ts'
import { GetProcessDetail } from '../src/platform/payment.ts'
import { SamplePlatform } from './index.ts'
import { serves } from './rights.ts'
import { packedOrder } from './samples.ts'
import { sampleState } from './state.ts'

// A customer's login serves just itself, and a dealer's the customers who buy from it. Ordinary
// staff serve their own customers and those without salesman or dealer; the other staff login
// serves everybody of its manufacturer.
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

test('what belongs to a customer is told to them and to those who serve them, whoever knows the id', async () => {
  const platform = new SamplePlatform()
  const site = await platform.listen(0, (_, response) => response.end())
  const { id } = platform.state.payments.find(({ customer }) => customer === 'C2001')!
  const order = { orderId: packedOrder, dbkey: 'anhe' }
  // The first four requests name a payment or an order but no customer, so whose it is has to be
  // found from the record.
  const asked: [CallDefinition, Record<string, string>][] = [
    [GetProcessDetail, { ProceedsDataId: id, dbkey: 'anhe' }],
    [GetOrderLogList, order],
    [GetLogisticsDataList, { ...order, randomNum: '1' }],
    [GetAttachList, { itemId: packedOrder, category: '5', dbkey: 'anhe' }],
    [GetAddressList, { customerId: 'C2001', dbkey: 'anhe' }],
    [GetOrderOneData, { ...order, customerId: 'C2001' }],
    [GetCustomer, { customerId: 'C2001', dbkey: 'anhe' }],
  ]

  // Logs in and gives the names of the calls that told this login something.
  async function toldTo(login: string) {
    const account = platform.state.accounts.find(({ Account }) => Account === login)
    // A login without an account is sent with an empty password.
    const fields = { Account: login, Password: account?.password ?? '', IsEncrypt: 'false' }
    const reply = await fetch(`${site}/api${Login.path}`, {
      method: Login.verb,
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(fields),
    })
    // Only the name and value of the cookie are sent back, without its attributes; where no cookie
    // was set, the requests go out without a login.
    const headers = { Cookie: reply.headers.get('set-cookie')?.split(';')[0] ?? '' }
    const told = asked.map(async ([{ name, path }, fields]) => {
      const reply = await fetch(`${site}/data${path}?${new URLSearchParams(fields)}`, { headers })
      const text = await reply.text()
      // A refusal may also come with a good status, so the body is looked at too: "[]" and "{}"
      // have two characters and count as nothing told.
      return reply.ok && text.length > 2 && !text.includes('"Result":false') ? name : ''
    })
    // The requests run side by side, but their results keep the order of `asked`, which the
    // comparison with `all` relies on.
    return (await Promise.all(told)).filter(Boolean)
  }

  const all = asked.map(([{ name }]) => name)
  expect(await toldTo('kehu')).toEqual(all)
  expect(await toldTo('yuangong')).toEqual(all)
  // The login is given as the message, so a failure shows who was told too much.
  for (const other of ['guest-1001', 'huiyuan', 'liancai', 'nobody'])
    expect(await toldTo(other), other).toEqual([])
  await platform.close()
})
