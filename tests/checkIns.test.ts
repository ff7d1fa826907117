import { GetAddress } from '../src/platform/QorvWebService.ts'
import { uploadWaterFileNew } from '../src/platform/uploads.ts'
import { clockIn } from '../src/platform/visits.ts'
import { expect, test } from './client.ts'
import { granted, standInHangzhou, takePhoto } from './photos.ts'

test('a salesman checks in with a photo that carries the address', async ({ client, page, platform }) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  platform.delay(GetAddress, 2500)
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206' })
  const punch = client.view.getByRole('button', { name: '拜访打卡' })
  await punch.click()
  await expect(page.getByText('当前位置信息正在定位')).toBeVisible()
  await takePhoto(client)
  await expect(client.view.getByText('当前位置：浙江省杭州市')).toBeVisible()
  await expect(client.view.getByText('待上传')).toBeHidden()

  platform.fail(clockIn)
  await punch.click()
  await expect(client.view.getByText('这次打卡还没有发出')).toBeVisible()
  await punch.click()
  await expect(page.getByText('打卡成功')).toBeVisible()

  const [photo, ...others] = platform.sent(uploadWaterFileNew)
  expect(others).toEqual([])
  expect(photo).toMatchObject({
    isWater: '1',
    isDelete: '1',
    address: expect.stringContaining('杭州'),
    manufacturersId: '1001,1001',
  })
  const [sent] = platform.sent(clockIn)
  expect(sent).toMatchObject({ planId: '', customerId: 'C2206', id: photo!.bussessId })
  expect(platform.state.salesVisits.find(({ id }) => id === sent!.id)).toMatchObject({
    customer: 'C2206',
    isClock: true,
    state: 1,
  })
})

test('who does not let the page find the place is told so, and led back', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206' })
  await expect(page.getByText('拒绝本次申请的权限')).toBeVisible()
  await page.getByRole('button', { name: '返回拜访列表' }).click()
  // There is no page before this one.
  await expect(page.getByText('再按一次退出应用')).toBeVisible()
})
