import type { Client } from './client.ts'

/** Fills in the form of a new address, in the first district that is offered. */
export async function fillAddress(client: Client, name = '沈青'): Promise<void> {
  const { view } = client
  await view.getByLabel('收货人:').fill(name)
  await view.getByLabel('手机:').fill('13912345678')
  await view.getByLabel('收货地址:').click()
  await client.press('确认')
  await view.getByLabel('详细地址:').fill('和平里1号')
}
