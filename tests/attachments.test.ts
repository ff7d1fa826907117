import { GetSuOrderOneData } from '../src/platform/staffOrder.ts'
import { Deletefile, GetAttachList, uploadFile } from '../src/platform/uploads.ts'
import { curtain, orderWithoutCategories, packedOrder, unpaidOrder } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const ways = ['openApp', 'openBrowser'] as const
const rows = (client: Client) => client.view.locator('.file-row')

async function choose(client: Client, ...names: string[]) {
  const choosing = client.page.waitForEvent('filechooser')
  await client.press('附件')
  const files = names.map((name, index) => ({
    name,
    mimeType: 'application/pdf',
    buffer: Buffer.alloc(1000 + index, '%PDF'),
  }))
  await (await choosing).setFiles(files)
}

for (const open of ways) {
  test(`files are added to an order, which counts them (${open})`, async ({ client, platform }) => {
    await client.signIn('kehu')
    await client[open]('Client/order_info', { orderid: packedOrder })
    const row = client.view.locator('.van-cell').filter({ hasText: '附件' })
    await expect(row).toContainText('2')
    await row.click()
    await expect(rows(client)).toHaveCount(2)
    await choose(client, '报价.pdf', '合同.pdf')
    await expect(rows(client)).toHaveCount(4)
    await rows(client).last().getByRole('button').first().click()
    await expect(client.page.getByText('文件未保存，无法查看')).toBeVisible()
    await client.press('保存')
    await expect(row).toContainText('4')
    expect(platform.sent(uploadFile)).toMatchObject(
      ['报价.pdf', '合同.pdf'].map((fileName) => ({
        category: '5',
        flag: 'edit',
        dbkey: 'anhe',
        manufacturersId: `1001,${packedOrder},1001`,
        fileName,
      })),
    )
    expect(await client.stored('uploadCount')).toBe('0')
  })
}

test('what was not sent stays, and nothing is sent twice', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/fileupload', { bussessId: unpaidOrder, category: '5', flag: 'edit' })
  await expect(client.view.getByText('还没有附件')).toBeVisible()
  await choose(client, '一.pdf', '二.pdf', '三.pdf')

  // The first one's answer gets lost, the second is refused.
  platform.loseAnswer(uploadFile)
  platform.answer(uploadFile, '文件不能超过20M')
  await client.press('保存')
  await expect(client.page.getByText('文件不能超过20M')).toBeVisible()
  await expect(rows(client)).toHaveCount(3)
  await expect(client.view.getByText('未保存')).toHaveCount(2)
  await client.press('返回')
  await client.page.getByRole('dialog').getByRole('button', { name: '继续填写' }).click()
  await client.press('保存')
  await expect(client.page.getByText('保存成功')).toBeVisible()
  const sent = platform.sent(uploadFile).map(({ fileName }) => fileName)
  expect(sent).toEqual(['一.pdf', '二.pdf', '二.pdf', '三.pdf'])
})

for (const open of ways) {
  test(`a payment that is being made shows how many vouchers it has (${open})`, async ({
    client,
    platform,
  }) => {
    await client.signIn('huiyuan')
    await client[open]('Client/pay_way_transfer', { orderid: orderWithoutCategories })
    const row = client.view.locator('.van-cell').filter({ hasText: '附件' })
    await expect(row).toContainText('请上传转账凭证')
    await row.click()
    await expect(client.view.getByText('请上传附件')).toBeVisible()
    await choose(client, '回单.pdf')
    await client.rest()
    // The phone needed its memory for the camera.
    await client.page.reload()
    await expect(client.view.getByText('未保存')).toBeVisible()
    await client.press('保存')
    await expect(row).toHaveText(/附件\s*1/)
    const id = await client.stored('confirmTranPayid')
    expect(platform.state.attachments.at(-1)).toMatchObject({ category: '8', item: id })
  })
}

test('a file is deleted after a question', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/fileupload', { bussessId: packedOrder, category: '5', flag: 'edit' })
  await client.press('删除 客厅量窗尺寸图.svg')
  await client.page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await expect(rows(client)).toHaveCount(1)
  expect(platform.sent(Deletefile)).toHaveLength(1)
})

test('files that were kept for a record stand beside its own', async ({ client }) => {
  const kept = [
    { IdStr: '1', SaveName: '草图.pdf', ImgWebUrl: '' },
    { IdStr: '1', SaveName: '清单.pdf', ImgWebUrl: '' },
  ]
  await client.signIn('kehu', { AttachmentData: JSON.stringify(kept) })
  await client.openApp('Client/aniordUpload', { bussessId: packedOrder, category: '5', flag: 'add' })
  await expect(rows(client)).toHaveCount(4)
  expect(await client.stored('uploadCount')).toBe('2')
  await client.view.getByText('草图.pdf').click()
  await expect(client.page.getByText('文件未保存，无法查看')).toBeVisible()
  await client.press('删除 草图.pdf')
  await client.page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await expect(rows(client)).toHaveCount(3)
  expect(JSON.parse((await client.stored('AttachmentData'))!)).toEqual(kept.slice(1))
})

test('the seller of an order is told how many files it has now', async ({ client, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/orderDetail', { orderid: packedOrder })
  const row = client.view.locator('.van-cell').filter({ hasText: '附件' })
  await row.click()
  await expect(rows(client)).toHaveCount(2)
  expect(await client.stored('uploadCount')).toBe('0')
  await choose(client, '合同.pdf')
  // The order itself can't be asked.
  platform.fail(GetSuOrderOneData)
  await client.press('保存')
  await expect(row).toContainText('3')
  expect(await client.stored('uploadCount')).toBe('3')
})

test('the files of a product are only to be looked at', async ({ client, platform }) => {
  await client.signIn('changjia')
  const launch = { bussessId: curtain, category: '2', flag: 'Specedit', createrParentId: '1009' }
  await client.openApp('Manage/aniordUpload', launch)
  await expect(rows(client).first()).toBeVisible()
  await expect(client.view.getByRole('button', { name: /保存|图片|删除/ })).toHaveCount(0)
  expect(platform.sent(GetAttachList)).toMatchObject([{ ManufacturersId: '1009', isAffId: 'true' }])
})
