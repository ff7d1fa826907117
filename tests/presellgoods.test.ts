import { AddCart } from '../src/platform/PresellOrder.ts'
import { findProduct } from '../demo/goods/catalogue.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { curtain, kehu } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const list = 'Client/preSaleGoodsList'
const lamp = '原木三脚落地灯'

const held = ({ state }: SamplePlatform) =>
  state.presellCart.filter(({ customer }) => customer === kehu).map(({ count }) => count)
const card = ({ view }: Client, name: string) => view.getByRole('article').filter({ hasText: name })

test('the quantity of a card is what the presale list holds', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp(list, { proname: lamp, isinitproductlistpage: 'false', specshow: 'false' })
  const goods = card(client, lamp).first()
  await expect(goods.locator('.product-specs')).toHaveText(/\S/)
  await goods.getByRole('button', { name: /^加入预售单：/ }).click()
  await expect.poll(() => held(platform)).toEqual([1])
  await expect(goods).toContainText('已加入预售单')

  // Quick fingers: what comes while a request runs isn't lost.
  platform.delay(AddCart, 400, 2)
  const more = goods.getByRole('button', { name: '增加' })
  for (let taps = 0; taps < 3; taps++) await more.click()
  await expect(goods.getByRole('textbox')).toHaveValue('4')
  await expect.poll(() => held(platform)).toEqual([4])

  platform.answer(AddCart, { Result: false, Message: '库存不足' })
  await more.click()
  await expect(client.page.getByText('库存不足')).toBeVisible()
  await expect(goods.getByRole('textbox')).toHaveValue('4')

  await goods.getByRole('textbox').fill('0')
  await goods.getByRole('textbox').blur()
  await expect.poll(() => held(platform)).toEqual([])
  await expect(goods).not.toContainText('已加入预售单')
})

test('one more of goods that are listed by the box is one more box', async ({ client, platform }) => {
  const box = findProduct(curtain)!.family.units[1]!
  const line = {
    id: 'L1',
    customer: kehu,
    product: curtain,
    unit: box.id,
    count: 2,
    remark: '',
    ticked: true,
  }
  platform.state.presellCart = [line]
  await client.signIn('kehu')
  const launch = { proname: '云绒全遮光窗帘', isinitproductlistpage: 'false', specshow: 'false' }
  await client.openApp(list, launch)
  const goods = client.view.getByRole('article').filter({ has: client.page.getByRole('textbox') })
  await expect(goods).toContainText(`860.00/${box.name}`)
  await goods.getByRole('button', { name: '增加' }).click()
  await expect.poll(() => platform.state.presellCart).toEqual([{ ...line, count: 3 }])
})

test('goods that were added without an answer are not added twice unasked', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/preSaleGoodsDetails', { Pid: curtain })
  const add = client.view.getByRole('button', { name: '加入预售单', exact: true })
  // Nothing is bought at once from here, not from its popup either.
  await add.click()
  const popup = page.getByRole('dialog', { name: '选择规格' })
  await expect(popup.getByRole('button', { name: '加入预售单' })).toBeEnabled()
  await expect(popup.getByRole('button', { name: '立即购买' })).toHaveCount(0)
  await page.goBack()
  await expect(popup).toBeHidden()
  await client.view.getByRole('textbox', { name: '数量' }).scrollIntoViewIfNeeded()
  await client.view.getByRole('textbox', { name: '数量' }).fill('3')
  platform.loseAnswer(AddCart)
  await add.click()
  await expect.poll(() => held(platform)).toEqual([3])

  const question = page.getByRole('dialog').filter({ hasText: '商品可能已经在预售单中' })
  await add.click()
  await question.getByRole('button', { name: '取消' }).click()
  await expect(question).toBeHidden()
  expect(held(platform)).toEqual([3])
  await add.click()
  await question.getByRole('button', { name: '再次加入' }).click()
  await expect.poll(() => held(platform)).toEqual([6])
})

test('a search in a browser leads back to the goods for a presale order', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openBrowser(list)
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill(lamp)
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(page).toHaveURL(/preSaleGoodsList/)
  await expect(client.view.getByRole('heading', { name: '选择商品' })).toBeVisible()
  await expect(card(client, lamp).first()).toBeVisible()
  await expect(card(client, '云绒全遮光窗帘')).toHaveCount(0)
})
