import { GetCompetitorChoices, SaveCompetitor } from '../src/platform/competitors.ts'
import { GetPageckPower } from '../src/platform/powData.ts'
import { uploadWaterFileNew } from '../src/platform/uploads.ts'
import { expect, test, type Client } from './client.ts'
import { granted, takePhoto } from './photos.ts'

const press = ({ page }: Client, name: string) => page.getByRole('button', { name, exact: true }).click()

async function choose(client: Client, field: string, choice: string) {
  await client.view.getByText(field, { exact: true }).click()
  await client.page.getByRole('radio', { name: choice }).click()
  await press(client, '确定')
}

async function fillIn(client: Client, name: string) {
  await choose(client, '竞品品牌', '南塘家居')
  await choose(client, '竞品类别', '成品窗帘')
  await client.view.getByPlaceholder('请输入竞品名称').fill(name)
  await takePhoto(client, { album: true })
}

test('what is found on a visit is written down, one after the other, with or without a network', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', granted)
  await client.openApp('Manage/visitDetails', { recordId: '7800000' })
  await press(client, '竞品收集')
  const { view } = client

  await view.getByText('竞品规格').click()
  await expect(page.getByText('请先选择竞品类别')).toBeVisible()
  await view.getByRole('button', { name: '保存', exact: true }).click()
  await expect(page.getByText('请选择竞品品牌')).toBeVisible()

  // A server that refuses a picture says so in a page or a word: neither is a picture.
  platform.answer(uploadWaterFileNew, '失败')
  await takePhoto(client, { album: true })
  await expect(page.getByText('上传失败')).toBeVisible()
  await expect(view.getByText('产品图片(0/3)')).toBeVisible()

  await fillIn(client, '雪尼尔提花')
  await expect(page.getByText('已上传')).toBeVisible()
  await view.getByText('竞品规格').click()
  await press(client, '全遮光')
  await press(client, '确定')
  await press(client, '保存并继续新增')
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(view.getByPlaceholder('请输入竞品名称')).toHaveValue('')

  for (const call of [uploadWaterFileNew, SaveCompetitor, GetCompetitorChoices]) platform.fail(call, Infinity)
  await fillIn(client, '轨道套装')
  await press(client, '保存')
  await expect(view.getByText('这条竞品信息还没有发出，已存在手机里')).toBeVisible()
  await press(client, '保存并继续新增')
  await expect(view.getByText('1条记录还没有发出')).toBeVisible()
  await expect(view.getByPlaceholder('请输入竞品名称')).toHaveValue('')
  platform.calm()
  // An entry that is still being written isn't sent along with the finished one.
  await view.getByPlaceholder('请输入竞品名称').fill('罗马帘')
  await client.switchApps()
  await press(client, '发送')
  await expect(view.getByText('1条记录还没有发出')).toBeHidden()

  const customer = platform.state.salesVisits.find(({ id }) => id === '7800000')!.customer
  expect(customer).toBe('C2200')
  const sent = platform.sent(SaveCompetitor)
  expect(sent.at(0)).toMatchObject({ recordId: '7800000', customerId: '', exhibitionId: '' })
  const [second, first] = platform.state.competitors
  expect(first).toMatchObject({
    Name: '雪尼尔提花',
    allSpcDataAjax: [{ Name: '遮光', Value: '全遮光' }],
    ImgUrls: [expect.stringContaining('/Upload/')],
  })
  expect(second).toMatchObject({ Name: '轨道套装', visit: '7800000', ImgUrls: [expect.any(String)] })
  expect(second!.selectImgId).not.toBe(first!.selectImgId)
})

test('the customer’s list follows what is changed, deleted and sent late', async ({
  client,
  page,
  platform,
}) => {
  const find = () => platform.state.competitors.find(({ id }) => id === '7922000')
  find()!.RetailPrice = '面议'
  await client.signIn('yuangong', { ...granted, isNewCrm: 'true' })
  await client.openApp('Manage/custorInfor', { cid: 'C2200' })
  const { view } = client
  await view.getByRole('tab', { name: '竞品信息' }).click()
  const row = view.getByRole('button', { name: '北欧亚麻纱' })
  await row.click()
  const price = view.getByPlaceholder('请输入进货价')
  await expect(price).toHaveValue('28')
  await price.fill('26.50')
  await view.getByPlaceholder('请输入产品卖点').fill('交货快')
  await page.waitForTimeout(600)
  await page.reload()
  await expect(view.getByText(/已恢复今天/)).toBeVisible()
  await expect(price).toHaveValue('26.50')
  await press(client, '保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(find()).toMatchObject({ PurchasePrice: '26.50', sellingPoint: '交货快', Name: '北欧亚麻纱' })

  await view.getByRole('tab', { name: '竞品信息' }).click()
  await expect(row).toContainText('进货价￥26.50 零售价面议')
  await row.click()
  await press(client, '删除')
  await press(client, '确定')
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(row).toHaveCount(0)
  expect(find()).toBeUndefined()

  platform.fail(SaveCompetitor)
  await press(client, '竞品收集')
  await fillIn(client, '轨道套装')
  await press(client, '保存')
  await expect(view.getByText('这条竞品信息还没有发出')).toBeVisible()
  await view.getByRole('button', { name: '返回' }).click()
  await view.getByRole('button', { name: '发送' }).click()
  await expect(view.getByRole('button', { name: '轨道套装' })).toBeVisible()
})

test('what a colleague has changed of a competitor stays, also when one’s own changes go late', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', granted)
  const record = platform.state.competitors.find(({ id }) => id === '7922000')!
  record.RetailPrice = '面议'
  await client.openApp('Manage/competitiveProductsDetail', { pageType: 'edit', recordId: record.id })
  await client.view.getByPlaceholder('请输入产品卖点').fill('交货快')
  await client.view.getByPlaceholder('请输入进货价').fill('26')
  platform.fail(SaveCompetitor)
  await press(client, '保存')
  await expect(client.view.getByText('这条竞品信息还没有发出')).toBeVisible()

  Object.assign(record, { remark: '换了包装', PurchasePrice: '30' })
  await client.openApp('Manage/PlanToVisit')
  await press(client, '发送')
  await expect(page.getByText('进货价：30，您填写的是26')).toBeVisible()
  await press(client, '对方修改的')
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(record).toMatchObject({
    RetailPrice: '面议',
    PurchasePrice: '30',
    remark: '换了包装',
    sellingPoint: '交货快',
  })
})

test('specifications stay as they are until one knows what there is to choose', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  const record = platform.state.competitors.find(({ allSpcDataAjax }) => allSpcDataAjax.length)!
  platform.fail(GetCompetitorChoices, 2)
  await client.openApp('Manage/competitiveProductsDetail', { pageType: 'edit', recordId: record.id })
  const row = client.view.getByRole('textbox', { name: '竞品规格' })
  await expect(row).toHaveValue('2.8米，全遮光')
  await row.click()
  await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  await row.click()
  await press(client, '确定')
  await expect(row).toHaveValue('2.8米，全遮光')
})

test('a phone browser writes one down too, with its picture', async ({ client, platform }) => {
  await client.signIn('yuangong')
  await client.openBrowser('Manage/competitiveProductsDetail', { pageType: 'add', customerId: 'C2200' })
  await fillIn(client, '轨道套装')
  await press(client, '保存')
  const newest = () => platform.state.competitors[0]
  await expect.poll(newest).toMatchObject({ Name: '轨道套装', ImgUrls: [expect.any(String)] })
})

test('the form opens where the network has gone since the visit was opened', async ({ client, page }) => {
  await client.signIn('yuangong', granted)
  await client.openApp('Manage/visitDetails', { recordId: '7800000' })
  await expect(client.view.getByRole('button', { name: '竞品收集' })).toBeVisible()
  await client.rest()
  await page.context().setOffline(true)
  await press(client, '竞品收集')
  await expect(client.view.getByPlaceholder('请输入竞品名称')).toBeVisible()
})

test('who may not collect them can only look', async ({ client, platform }) => {
  await client.signIn('yuangong')
  platform.answer(GetPageckPower, {
    Result: false,
    ReturnObj: [{ controlId: 'IsAddCompetitorCollection', isDisble: false, controtype: 'button' }],
  })
  await client.openApp('Manage/competitiveProductsDetail', { pageType: 'edit', recordId: '7922000' })
  await expect(client.view.getByPlaceholder('请输入竞品名称')).not.toBeEditable()
  await expect(client.view.getByRole('button', { name: '保存' })).toBeHidden()
  await expect(client.view.getByRole('button', { name: '添加图片' })).toBeHidden()
})
