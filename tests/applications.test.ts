import type { Page } from '@playwright/test'
import { AddCustomerSuggestion } from '../src/platform/customer.ts'
import { GetCustomerImageSetting, SaveCustomerAuditInfo } from '../src/platform/customerDetail.ts'
import { GetOrderId } from '../src/platform/confirmation.ts'
import { GetEnterpriceValue } from '../src/platform/company.ts'
import { AddSupplierApply } from '../src/platform/SupplierApply.ts'
import { OssUploadFile, uploadIdCard, uploadShopPhoto } from '../src/platform/uploads.ts'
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
  // A second quick tap would hit the next picture, and does nothing.
  const remove = client.view.getByRole('button', { name: '移除第1张图片' })
  await remove.dblclick()
  await expect(client.view.getByText('8/9')).toBeVisible()
  for (let left = 7; left >= 2; left--) {
    await expect(async () => {
      await remove.click()
      await expect(client.view.getByText(`${left}/9`)).toBeVisible({ timeout: 100 })
    }).toPass()
  }

  platform.answer(AddCustomerSuggestion, { Result: false, Message: '系统繁忙' })
  await submit.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // The phone may have needed the app's memory meanwhile.
  await page.reload()
  await expect(client.view.getByText('2/9')).toBeVisible()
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
  await page.getByRole('textbox', { name: '意见反馈' }).fill('希望能开电子发票')
  await expect(client.page.getByRole('button', { name: '添加图片' })).toHaveCount(0)
  platform.fail(GetOrderId)
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交失败')).toBeVisible()
  expect(platform.sent(AddCustomerSuggestion)).toHaveLength(0)
  // A feedback whose answer got lost may have arrived: it is sent again unchanged, with the same id.
  platform.loseAnswer(AddCustomerSuggestion)
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('不确定是否成功')).toBeVisible()
  page.on('dialog', (dialog) => void dialog.accept())
  await page.reload()
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  const [first, second] = platform.sent(AddCustomerSuggestion)
  expect(second).toEqual(first)
  expect(platform.sent(OssUploadFile)).toHaveLength(0)
})

test('rejected data are corrected with company, choice, region and photos, and go to review', async ({
  client,
  page,
  platform,
}) => {
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.2, latitude: 30.24 })
  await client.signIn('huiyuan', { permissionAlbum: 'set', permissionCamera: 'set', permissionMap: 'set' })
  await client.openApp('Client/my_brisko')
  await client.view.getByRole('button', { name: '资料认证' }).click()
  const { view } = client
  await view.getByRole('button', { name: '查看原因' }).click()
  await expect(page.getByText('2.营业执照编号与公司名称不一致')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()

  await view.getByLabel('客户名称').fill('若')
  await view.getByLabel('客户名称').pressSequentially('溪窗')
  await view.getByRole('button', { name: '上海若溪窗饰有限公司' }).click()
  await expect(view.getByLabel('营业执照编号')).toHaveValue('91310101MA16DVW3M7')
  await expect(view.getByRole('button', { name: '上海若溪窗饰有限公司' })).toHaveCount(0)
  expect(platform.sent(GetEnterpriceValue)).toMatchObject([{ value: '若溪窗' }])

  await view.getByRole('textbox', { name: '客户属性' }).click()
  await view.getByRole('radio', { name: '零售门店' }).click()
  await view.getByRole('button', { name: '确定' }).click()
  await expect(view.getByRole('textbox', { name: '客户属性' })).toHaveValue('零售门店')

  await view.getByRole('button', { name: '定位' }).click()
  const address = view.getByLabel('详细地址')
  await expect(address).toHaveValue(/富春路298号$/)
  // The place on the map is that of this address alone.
  const found = await address.inputValue()
  for (const [typed, isThere] of [
    [`${found}3楼`, true],
    ['庆春路1号', false],
    [found, true],
  ] as const) {
    await address.fill(typed)
    await expect(view.getByLabel('坐标信息')).toHaveValue(isThere ? /^120/ : '')
  }
  await expect(view.getByLabel('所在地区')).toHaveValue('上海市 上海市 黄浦区')

  const submit = view.getByRole('button', { name: '提交' })
  await submit.click()
  await expect(page.getByText('店内陈列不能少于2张')).toBeVisible()
  const shelf = view.locator('section', { has: page.getByRole('heading', { name: '店内陈列' }) })
  const add = async (way: string, files: Awaited<ReturnType<typeof photo>>[]) => {
    await shelf.getByRole('button', { name: '添加图片' }).click()
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: way }).click()
    await (await chooser).setFiles(files)
  }
  // A camera that is closed without a photo leaves all that was typed.
  await add('拍照', [])
  platform.answer(uploadShopPhoto, '失败')
  await add('从相册选择', [await photo(page)])
  await expect(page.getByText('上传失败，请重新选择')).toBeVisible()
  platform.delay(uploadShopPhoto, 800)
  await add('从相册选择', [await photo(page)])
  await expect(view.getByLabel('营业执照编号')).toHaveValue('91310101MA16DVW3M7')

  // Submitting waits for the photo that is still being uploaded.
  await submit.click()
  await expect(page.getByText('资料已成功提交，商家正在审核')).toBeVisible()
  await expect(client.view.getByRole('heading', { name: '我的', exact: true })).toBeVisible()
  const [sent] = platform.sent(SaveCustomerAuditInfo).map(({ paramJson }) => paramJson)
  expect(sent).toMatchObject({
    CustomerName: '上海若溪窗饰有限公司',
    PropertyId: '5501',
    privce: '310000',
    Location: '浙江省,杭州市,上城区,四季青街道',
  })
  expect((sent as { ImgList: string }).ImgList).toMatch(/^5551,5552,\d+$/)
  expect(platform.sent(uploadShopPhoto).at(-1)).toMatchObject({
    category: '175',
    bussessId: '5532',
    manufacturersId: 'C2003,1001',
    fileName: '.png',
  })

  await client.view.getByRole('button', { name: '资料认证' }).click()
  await expect(client.view.getByText('资料正在审核中')).toBeVisible()
  await expect(client.view.getByRole('button', { name: /提交|添加图片|移除/ })).toHaveCount(0)
})

test('data never go without the photos that nobody could load', async ({ client, page, platform }) => {
  platform.state.audits.get('C2003')!.photos.push({ Id: '5553', group: '5532', ImgUrl: '' })
  platform.fail(GetCustomerImageSetting, 2)
  await client.signIn('huiyuan')
  await client.openApp('Client/dataAuthentication')
  const submit = client.view.getByRole('button', { name: '提交' })
  await submit.click()
  await expect(page.getByText('店铺照片加载失败，请稍后重试')).toBeVisible()
  expect(platform.sent(SaveCustomerAuditInfo)).toHaveLength(0)
  platform.loseAnswer(SaveCustomerAuditInfo)
  await submit.click()
  await expect(page.getByText('资料已成功提交')).toBeVisible()
  expect(platform.sent(SaveCustomerAuditInfo)).toMatchObject([{ paramJson: { ImgList: '5551,5552,5553' } }])
})

test('a seller who asks for no photos may say so by a refusal, and gets the data', async ({
  client,
  page,
  platform,
}) => {
  platform.answer(GetCustomerImageSetting, { Result: false, Message: '暂无数据' }, 2)
  await client.signIn('huiyuan')
  await client.openApp('Client/dataAuthentication')
  await expect(client.view.getByRole('button', { name: '提交' })).toBeVisible()
  await expect.poll(() => platform.sent(GetCustomerImageSetting).length).toBe(1)
  await client.rest()
  await expect(client.view.getByText('店内陈列照片上传')).toHaveCount(0)
  await client.press('提交')
  await expect(page.getByText('资料已成功提交')).toBeVisible()
})

test.describe('a merchant', () => {
  test.use({ settings: { isCustomized: true, appUpdateMid: '1002' } })

  test('applies without an account, and the ID card waits for its application', async ({
    client,
    page,
    platform,
  }) => {
    platform.fail(GetOrderId, 2)
    await client.openApp()
    await page.evaluate(() => localStorage.setItem('permissionAlbum', 'set'))
    await client.view.getByRole('button', { name: '立即入驻' }).click()
    const choose = async (name: string, file: Awaited<ReturnType<typeof photo>>) => {
      const chooser = page.waitForEvent('filechooser')
      await client.view.getByRole('button', { name }).click()
      await (await chooser).setFiles(file)
    }
    const large = Buffer.alloc(5 * 1024 * 1024 + 1)
    await choose('上传反面', { name: 'card.png', mimeType: 'image/png', buffer: large })
    await expect(page.getByText('文件大小超出5M！')).toBeVisible()
    await choose('上传正面', await photo(page, 3000, 2000))
    await expect(page.getByText('提交失败,请刷新页面重试！')).toBeVisible()
    expect(platform.sent(uploadIdCard)).toHaveLength(0)

    const apply = client.view.getByRole('button', { name: '申请入驻' })
    await apply.click()
    await expect(page.getByText('请填写企业名称')).toBeVisible()
    await client.view.getByLabel('企业名称').fill('绍兴柯桥织彩布业')
    await client.view.getByRole('textbox', { name: '联系人' }).fill('沈月')
    await client.view.getByLabel('联系方式').fill('23800000001')
    await apply.click()
    await expect(page.getByText('手机号码格式不正确')).toBeVisible()
    await client.view.getByLabel('联系方式').fill('13800000077')
    platform.fail(uploadIdCard)
    await apply.click()
    await page.getByRole('button', { name: '取消' }).click()
    await client.rest()
    expect(platform.sent(AddSupplierApply)).toHaveLength(0)
    platform.answer(AddSupplierApply, '')
    await apply.click()
    await expect(page.getByText('不确定是否成功')).toBeVisible()
    await page.reload()
    await expect(client.view.getByAltText('上传正面，已选择')).toHaveJSProperty('naturalWidth', 1500)
    await apply.click()
    await expect(page.getByText('申请成功，请等待工作人员联系。')).toBeVisible()
    await expect(apply).toHaveCount(0)

    const [application, again] = platform.sent(AddSupplierApply)
    expect(again).toEqual(application)
    expect(application).toMatchObject({
      SupplierName: '绍兴柯桥织彩布业',
      ManufacturersId: '1002',
      IDCardFront: '',
    })
    expect(platform.sent(uploadIdCard).at(-1)).toMatchObject({
      category: '137',
      bussessId: application!.Id,
      manufacturersId: `1002,${application!.Id},1002`,
      userInfo: ',2',
    })
  })
})
