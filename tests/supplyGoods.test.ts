import { editGoods, findProduct } from '../demo/goods/catalogue.ts'
import { GetPageckPower } from '../src/platform/powData.ts'
import { GetProductDescription } from '../src/platform/goods.ts'
import {
  DeleteProduct,
  GetProductPageSupplierList,
  GetProductSuDetail,
  GetProhibitAgencyEditPrice,
} from '../src/platform/supplyGoods.ts'
import {
  DeleteProductSign,
  GetEditProduct,
  SaveProduct,
  SaveProductSign,
  type ProductRecord,
} from '../src/platform/goodsEdit.ts'
import { uploadFile } from '../src/platform/uploads.ts'
import { Client, expect, test } from './client.ts'
import { photos } from './photos.ts'

test('goods are searched, narrowed and looked at, and one is deleted', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/indexApp')
  await page.locator('.tab-bar').getByText('商品').click()
  const { view } = client
  await expect(view.locator('.supply-card').first()).toContainText('库存')
  await view.getByPlaceholder('搜索商品').fill('窗帘')
  await view.getByPlaceholder('搜索商品').press('Enter')
  await view.getByRole('button', { name: '筛选' }).click()
  await view.getByRole('button', { name: '降序' }).click()
  await view.getByRole('button', { name: '热销' }).click()
  await view.getByRole('button', { name: '确定' }).click()
  await expect
    .poll(() => platform.sent(GetProductPageSupplierList).at(-1))
    .toMatchObject({ paraJson: { content: '窗帘', createTimeOrder: '2', isPutaway: '1', isPack: 'true' } })
  await view.getByRole('button', { name: '筛选' }).click()
  await view.getByRole('button', { name: '重置' }).click()
  await view.getByRole('button', { name: '确定' }).click()

  const card = view.locator('.supply-card').filter({ hasText: '种规格' }).first()
  await card.click()
  const name = await client.view.locator('.goods-head h2').innerText()
  await expect(client.view.getByText('金牌客户')).toBeVisible()
  await expect(client.view.getByText('采购价：')).toBeVisible()
  const first = platform.sent(GetProductSuDetail).length
  // Another specification is another product, asked for with the owner that the first answer named.
  const other = client.view.locator('.spec-choice .chip[aria-pressed=false]:not(:disabled)').first()
  const value = await other.innerText()
  platform.fail(GetProductSuDetail)
  await other.click()
  await expect.poll(() => platform.sent(GetProductSuDetail).length).toBeGreaterThan(first)
  expect(platform.sent(GetProductSuDetail).at(-1)).toMatchObject({ affid: '1001' })

  await client.view.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('button', { name: '删除' }).click()
  platform.loseAnswer(DeleteProduct)
  // Not the specification that was shown before.
  await expect(page.getByText(`确定删除“${name} `)).toContainText(value)
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await expect(page.getByText('删除成功')).toBeVisible()
  // The search goes on where it was, without it.
  await expect(client.view.getByPlaceholder('搜索商品')).toHaveValue('窗帘')
  await expect(client.view.getByText(name, { exact: true })).toHaveCount(0)
})

for (const [login, more] of [
  ['duoji', { LoginEntry: 'Suplier' }],
  ['jingxiao', {}],
] as const) {
  test(`a dealer changes of its manufacturer's goods only what it may (${login})`, async ({
    client,
    page,
    platform,
  }) => {
    platform.fail(GetProhibitAgencyEditPrice)
    await client.signIn(login, more)
    await client.openApp('Manage/goodsInformation', { Pid: '1000101' })
    await client.view.getByRole('button', { name: '更多', exact: true }).click()
    await expect(page.getByRole('button', { name: '编辑' })).toBeVisible()
    await expect(page.getByRole('button', { name: '删除' })).toHaveCount(0)
    await page.getByRole('button', { name: '编辑' }).click()
    const { view } = client
    await expect(view.getByLabel('商品名称')).toBeEditable()
    await expect(view.getByRole('button', { name: /^移除/ })).toHaveCount(0)
    await view.getByLabel('商品类别').click()
    await client.rest()
    await expect(page.getByText('选择类别')).toHaveCount(0)
    // Whether the manufacturer forbids other prices isn't known yet: a tap asks once more.
    await expect(view.getByLabel('市场价')).not.toBeEditable()
    const BizData = { IsProhibitAgencyEditPrice: false }
    platform.answer(GetProhibitAgencyEditPrice, { Result: true, BizData })
    await view.getByLabel('市场价').click()
    await expect(view.getByLabel('市场价')).toBeEditable()
  })
}

test('what the account may not know isn’t shown, neither before that is known', async ({
  client,
  platform,
}) => {
  const answer = platform.hold(GetPageckPower)
  await client.signIn('yuangong')
  await client.openApp('Manage/goods')
  const { view } = client
  await expect(view.locator('.supply-card').first()).toBeVisible()
  await expect(view.getByText('库存')).toHaveCount(0)
  await expect(view.getByRole('button', { name: '新增商品' })).toHaveCount(0)
  await expect.poll(() => platform.sent(GetPageckPower).length).toBeGreaterThan(0)
  answer()
  await view.locator('.supply-card').first().click()
  await expect(client.view.getByText('金牌客户')).toBeVisible()
  await expect(client.view.getByText('采购价：')).toBeVisible()
  await expect(client.view.getByText('库存量：')).toHaveCount(0)
})

test('what goods cost stays with those who may know it, and a change leaves all the rest', async ({
  client,
  page,
  platform,
}) => {
  platform.state.restrictions.set('3003', ['IsViewProductMarkPrice'])
  // Stored by other programs: longer and with more decimals than this form lets one type.
  const product = findProduct('1000101')!
  const stored = {
    name: '云绒全遮光窗帘'.repeat(20),
    units: product.family.units.map((unit) => ({ ...unit })),
  }
  stored.units[1]!.conversion = 1000.125
  editGoods(product.family, stored)
  editGoods(product, { costPrice: 53.125 })
  await client.signIn('yuangong')
  await client.openApp('Manage/goodsInformation', { Pid: '1000101' })
  await expect(client.view.getByText('金牌客户')).toBeVisible()
  await client.view.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('button', { name: '编辑' }).click()
  await client.view.getByText('编辑更多').click()
  await client.view.getByLabel('商品型号').fill('YR-2')
  await expect(page.getByText('采购价')).toHaveCount(0)
  await client.view.getByRole('button', { name: '下一步' }).click()
  const answer = platform.hold(SaveProduct)
  await client.view.getByRole('button', { name: '发布' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  // What is on its way can't be given up.
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('正在保存，请稍候')).toBeVisible()
  answer()
  await expect(page.getByText('发布成功')).toBeVisible()
  await expect(client.view.getByText('YR-2')).toBeVisible()
  expect(product).toMatchObject({ model: 'YR-2', costPrice: 53.125, family: stored })
})

test('a product gets another price and picture, and customers see both at once', async ({
  client,
  page,
  platform,
  browser,
  site,
}) => {
  await client.signIn('changjia')
  platform.fail(GetProductDescription)
  await client.openApp('Manage/goodsInformation', { Pid: '1000101' })
  await client.press('重试')
  await expect(client.view.getByText('三层高密织法')).toBeVisible()
  const file = client.view.getByRole('region', { name: '商品文件' }).getByRole('button')
  const [opened] = await Promise.all([page.waitForEvent('popup'), file.click()])
  await opened.close()
  await client.view.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('button', { name: '编辑' }).click()
  const form = client.view
  await form.getByLabel('零售(系统默认)').fill('77.7')
  await form.getByRole('button', { name: '下一步' }).click()
  await expect(form.getByText('商品图片 3/8')).toBeVisible()
  await form.getByRole('button', { name: '移除第1张图片' }).click()
  const choosing = page.waitForEvent('filechooser')
  await form.getByRole('button', { name: '添加图片' }).click()
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  await (await choosing).setFiles('public/icon-192.png')
  await expect(form.locator('.tiles img[src^="data:"]')).toHaveCount(1)
  await form.getByRole('button', { name: '返回' }).click()
  await expect(form.getByLabel('零售(系统默认)')).toHaveValue('77.7')
  await page.reload()
  await form.getByRole('button', { name: '下一步' }).click()
  await expect(form.locator('.tiles img[src^="data:"]')).toHaveCount(1)
  await expect(form.getByText('商品图片 3/8')).toBeVisible()
  platform.loseAnswer(SaveProduct)
  await form.getByRole('button', { name: '发布' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(page.getByText('发布成功')).toBeVisible()
  expect(platform.sent(SaveProduct)).toHaveLength(1)

  const other = await browser.newContext()
  const customer = new Client(await other.newPage(), site, platform)
  await customer.signIn('huiyuan', { customerIsMember: '' })
  await customer.openBrowser('Client/ProductInfo_mobile', { Pid: '1000101' })
  await expect(customer.view.getByText('77').first()).toBeVisible()
  await other.close()
})

test('several pictures are chosen at once, and stay while they can’t be sent', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia')
  // An older address of a product's pictures.
  await client.openBrowser('Manage/goodsAddImg', { Pid: '1000101' })
  const { view } = client
  await expect(view.getByText('商品图片 3/8')).toBeVisible()
  const choose = async (files: Awaited<ReturnType<typeof photos>>) => {
    const choosing = page.waitForEvent('filechooser')
    await view.getByRole('button', { name: '添加图片' }).click()
    await (await choosing).setFiles(files)
  }
  const files = await photos(page, 4)
  await choose([...files.slice(0, 2), { ...files[2]!, buffer: Buffer.from('no picture') }])
  await expect(view.getByText('商品图片 5/8')).toBeVisible()
  await choose(files)
  await expect(page.getByText('最多上传8张图片')).toBeVisible()
  await expect(view.getByText('商品图片 8/8')).toBeVisible()
  const publish = async () => {
    await view.getByRole('button', { name: '发布' }).click()
    await page.getByRole('button', { name: '是', exact: true }).click()
  }
  platform.fail(uploadFile)
  await publish()
  await expect(page.getByText('上传图片失败，请稍后再试')).toBeVisible()
  expect(platform.sent(SaveProduct)).toEqual([])
  await page.reload()
  await expect(view.getByText('商品图片 8/8')).toBeVisible()
  // A colleague has added one meanwhile.
  const product = findProduct('1000101')!
  editGoods(product, { pictures: [...product.pictures, '/icon-192.png'] })
  await publish()
  await expect(page.getByText('请先移除1张')).toBeVisible()
  await expect(view.getByText('商品图片 9/8')).toBeVisible()
  await view.getByRole('button', { name: '移除第1张图片' }).click()
  await publish()
  await expect.poll(() => platform.sent(SaveProduct).length).toBe(1)
  expect(findProduct('1000101')!.pictures).toHaveLength(8)
})

test('a new product is there once, although no answer came and the page was loaded again', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/goods')
  await client.view.getByRole('button', { name: '新增商品' }).click()
  await page.getByRole('button', { name: '单规格商品' }).click()
  const form = client.view
  await form.getByRole('button', { name: '下一步' }).click()
  await expect(page.getByText('请输入商品名称', { exact: true })).toBeVisible()
  await form.getByLabel('商品名称').fill('云朵小夜灯')
  await form.getByLabel('商品类别').click()
  await page.getByRole('button', { name: '新增首级类别' }).click()
  platform.answer(SaveProductSign, { Result: false, Message: '系统繁忙' })
  await page.getByPlaceholder('请输入新增首级类别').fill('儿童房')
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请输入新增首级类别')).toHaveValue('儿童房')
  platform.loseAnswer(SaveProductSign)
  await page.getByRole('button', { name: '保存', exact: true }).click()
  // There once, and chosen.
  const added = page.getByRole('radio', { name: '儿童房', exact: true })
  await expect(added).toBeChecked()
  await page.getByRole('button', { name: '新增首级类别' }).click()
  await page.getByPlaceholder('请输入新增首级类别').fill('儿童房2')
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await page.getByRole('button', { name: '管理儿童房2' }).click()
  await page.getByRole('button', { name: '删除' }).click()
  platform.loseAnswer(DeleteProductSign)
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await expect(page.getByText('删除成功')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('请选择类别')).toBeVisible()
  await added.click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByLabel('计量单位').click()
  await page.getByRole('radio', { name: '个', exact: true }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByLabel('市场价').fill('59')
  await page.reload()
  await expect(form.getByLabel('商品名称')).toHaveValue('云朵小夜灯')
  await form.getByRole('button', { name: '下一步' }).click()
  platform.fail(SaveProduct)
  await form.getByRole('button', { name: '发布' }).click()
  await expect(page.getByText('该商品还没上传图片，是否确定发布？')).toBeVisible()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(page.getByText('不确定是否成功')).toBeVisible()
  await page.reload()
  await form.getByRole('button', { name: '下一步' }).click()
  const choosing = page.waitForEvent('filechooser')
  await form.getByRole('button', { name: '添加图片' }).click()
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  await (await choosing).setFiles(await photos(page, 3))
  await expect(form.getByText('商品图片 3/8')).toBeVisible()
  // The product is saved this time, but its answer gets lost. The look for it works before that, and fails afterwards.
  platform.loseAnswer(SaveProduct)
  platform.delay(GetEditProduct, 0)
  platform.fail(GetEditProduct)
  await form.getByRole('button', { name: '发布' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect.poll(() => platform.sent(SaveProduct).length).toBe(2)
  await expect(page.getByText('不确定是否成功')).toBeVisible()
  await form.getByRole('button', { name: '移除第1张图片' }).click()
  await form.getByRole('button', { name: '发布' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(page.getByText('发布成功')).toBeVisible()
  const [Pid, ...others] = new Set(platform.sent(SaveProduct).map((sent) => String(sent.Pid)))
  expect(others).toEqual([])
  expect(findProduct(Pid!)!.pictures).toHaveLength(2)
  await expect(client.view.locator('.supply-card').first()).toContainText('云朵小夜灯')
})

test('a chosen specification is changed beside a colleague, whose prices and pictures stay', async ({
  client,
  page,
  platform,
  site,
  browser,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/goodsInformation', { Pid: '1000101' })
  const chip = client.view.locator('.spec-choice .chip[aria-pressed=false]:not(:disabled)').first()
  await chip.click()
  await expect.poll(() => platform.sent(GetProductSuDetail).length).toBe(2)
  await client.view.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByRole('button', { name: '编辑' }).click()
  await expect(client.view.getByLabel('金牌客户')).toBeVisible()
  const Pid = String(platform.sent(GetEditProduct).at(-1)!.Pid)
  expect(Pid).not.toBe('1000101')
  const before = findProduct(Pid)!.pictures.length

  const step = async (one: Client, picture: string) => {
    await one.view.getByRole('button', { name: '下一步' }).click()
    const choosing = one.page.waitForEvent('filechooser')
    await one.view.getByRole('button', { name: '添加图片' }).click()
    await one.page.getByRole('button', { name: '从手机相册选择' }).click()
    await (await choosing).setFiles(picture)
    await expect(one.view.locator('.tiles img[src^="data:"]')).toHaveCount(1)
  }
  const publish = async (one: Client) => {
    await one.view.getByRole('button', { name: '发布' }).click()
    await one.page.getByRole('button', { name: '是', exact: true }).click()
  }
  await client.view.getByLabel('金牌客户').fill('61')
  await client.view.getByLabel('市场价').fill('95')
  // This phone draws no large pictures.
  await page.evaluate(() => {
    const draw = HTMLCanvasElement.prototype.toDataURL
    HTMLCanvasElement.prototype.toDataURL = function (...form) {
      return this.width > 150 ? 'data:,' : draw.apply(this, form)
    }
  })
  await step(client, 'public/icon-192.png')

  const context = await browser.newContext()
  const colleague = new Client(await context.newPage(), site, platform)
  await colleague.signIn('changjia')
  await colleague.openApp('Manage/editProductInfo', { Pid })
  await colleague.view.getByLabel('银牌客户').fill('72')
  await colleague.view.getByLabel('市场价').fill('96')
  await step(colleague, 'public/icon-512.png')
  await publish(colleague)
  await expect(colleague.page.getByText('发布成功')).toBeVisible()
  await context.close()

  platform.loseAnswer(uploadFile)
  await publish(client)
  await expect(page.getByText('市场价：96，您填写的是95')).toBeVisible()
  await expect(page.getByText(/客户：/)).toHaveCount(0)
  await page.getByRole('button', { name: '我填写的' }).click()
  await expect(page.getByText('发布成功')).toBeVisible()
  const { levelPrices, marketPrice, pictures } = findProduct(Pid)!
  expect({ marketPrice, levelPrices }).toMatchObject({ marketPrice: 95, levelPrices: { 7301: 61, 7302: 72 } })
  expect(pictures).toHaveLength(before + 2)
  await expect(client.view.getByText('95').first()).toBeVisible()
  await page.reload()
  await expect(client.view.getByText('95').first()).toBeVisible()
})

test('in a browser a new product is seen, whatever was searched for before', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openBrowser('Manage/goods')
  const { view } = client
  await view.getByPlaceholder('搜索商品').fill('窗帘')
  await view.getByPlaceholder('搜索商品').press('Enter')
  await expect(view.locator('.supply-card').first()).toContainText('窗帘')
  const sign = { BrandId: '', BrandName: '', LabelId: '', LabelName: '', CategoryName: '' }
  const begun: ProductRecord = {
    ...sign,
    Name: '云朵小夜灯',
    CategoryId: '0101',
    UnitId: '1',
    UnitName: '个',
    LargerUnits: [],
    MarketPrice: '59',
    CostPrice: '',
    LevelPrices: [],
    IsPutaway: true,
    ModelNum: '',
    ProductCode: '',
    Barcode: '',
    MarketPriceCalType: 1,
    PriceProfit: '1.2',
  }
  const ReturnObj = { Product: begun, CustomerId: '1001', ProductImgList: [] }
  platform.answer(GetEditProduct, { Result: true, Message: '', ReturnObj })
  await view.getByRole('button', { name: '新增商品' }).click()
  await page.getByRole('button', { name: '单规格商品' }).click()
  await view.getByRole('button', { name: '下一步' }).click()
  // What is missing stands in a part that was folded.
  await view.getByPlaceholder('倍数').fill('2')
  await view.getByRole('button', { name: '下一步' }).click()
  await view.getByRole('button', { name: '发布' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(view.locator('.supply-card').first()).toContainText('云朵小夜灯')
  await expect(view.getByPlaceholder('搜索商品')).toHaveValue('')
})
