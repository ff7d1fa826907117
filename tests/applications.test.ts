import type { Page } from '@playwright/test'
import { AddCustomerSuggestion } from '../src/platform/customer.ts'
import { GetOrderId } from '../src/platform/QorvwebCustomrOrderService.ts'
import { OssUploadFile } from '../src/platform/uploads.ts'
import { expect, test } from './client.ts'

/** A drawing of this size, as a file that a person chooses. */
async function photo(page: Page, width = 60, height = 40, name = 'photo.png') {
  const data = await page.evaluate(
    ([width, height]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height })
      canvas.getContext('2d')!.fillRect(0, 0, width! / 2, height!)
      return canvas.toDataURL('image/png').split(',')[1]!
    },
    [width, height],
  )
  return { name, mimeType: 'image/png', buffer: Buffer.from(data, 'base64') }
}

test('feedback goes with its pictures, and a second try sends none of them again', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu', { permissionAlbum: 'set' })
  await client.openApp('Client/my_brisko')
  await client.view.getByRole('button', { name: '意见反馈' }).click()
  const submit = client.view.getByRole('button', { name: '提交' })
  await submit.click()
  await expect(page.getByText('请先描述您的问题')).toBeVisible()
  await client.view.getByRole('textbox', { name: '意见反馈' }).fill('色卡和实物差得有点多')
  await expect(client.view.getByText('10/1000')).toBeVisible()

  const picture = await photo(page)
  const add = async (count: number) => {
    const chooser = page.waitForEvent('filechooser')
    await client.view.getByRole('button', { name: '添加图片' }).click()
    await (await chooser).setFiles(Array(count).fill(picture))
  }
  await add(2)
  await expect(client.view.getByText('2/9')).toBeVisible()
  await add(8)
  await expect(page.getByText('最多只能选择7张图片')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByRole('button', { name: '添加图片' })).toHaveCount(0)
  for (let left = 8; left >= 2; left--) {
    await client.view.getByRole('button', { name: '移除第1张图片' }).click()
    await expect(client.view.getByText(`${left}/9`)).toBeVisible()
  }

  platform.answer(AddCustomerSuggestion, { Result: false, Message: '系统繁忙' })
  await submit.click()
  await expect(page.getByText('提交失败')).toBeVisible()
  await client.view.getByLabel('联系方式').fill('13800000001')
  await submit.click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(client.view.getByRole('heading', { name: '我的', exact: true })).toBeVisible()

  const [first, second] = platform.sent(AddCustomerSuggestion)
  expect(second).toEqual({ ...first, Phone: '13800000001' })
  const uploads = platform.sent(OssUploadFile)
  expect(uploads.map(({ fileName }) => fileName)).toEqual(['0.jpg', '1.jpg'])
  expect(uploads[0]).toMatchObject({ category: '117', flag: 'add', bussessId: first!.AttachmentId })
  expect(uploads[0]!.imgdata).toMatch(/^\/9j\//)
})

test('without an id nothing is sent; in a browser a feedback is text alone', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/user_feedback')
  await expect(client.page.getByRole('button', { name: '添加图片' })).toHaveCount(0)
  await page.getByRole('textbox', { name: '意见反馈' }).fill('希望能开电子发票')
  platform.fail(GetOrderId)
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交失败')).toBeVisible()
  expect(platform.sent(AddCustomerSuggestion)).toHaveLength(0)
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(platform.sent(OssUploadFile)).toHaveLength(0)
})
