import { GetAddress } from '../src/platform/region.ts'
import { uploadWaterFileNew } from '../src/platform/uploads.ts'
import { clockIn, GetStaffRecordList } from '../src/platform/visits.ts'
import { expect, test, type Client } from './client.ts'
import { granted, standInHangzhou, takePhoto } from './photos.ts'

/** The phone holds something of a visit. */
const isKept = ({ page }: Client) =>
  page.evaluate(
    () =>
      new Promise<boolean>((resolve) => {
        const request = indexedDB.open('visits', 1)
        request.onsuccess = () => {
          const count = request.result.transaction('entries').objectStore('entries').count()
          count.onsuccess = () => resolve(count.result > 0)
        }
      }),
  )

test('a salesman checks in with a photo that carries the address', async ({ client, page, platform }) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  const locate = platform.hold(GetAddress)
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206' })
  const punch = client.view.getByRole('button', { name: '拜访打卡' })
  await punch.click()
  await expect(page.getByText('当前位置信息正在定位')).toBeVisible()
  locate()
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

test('a check-in that a reload has interrupted is made once', async ({ client, page, platform }) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206' })
  const punch = client.view.getByRole('button', { name: '拜访打卡' })
  await expect(client.view.getByText('当前位置：浙江省杭州市')).toBeVisible()
  await takePhoto(client)
  await expect(page.getByText('已上传')).toBeVisible()
  const before = platform.state.salesVisits.length
  const answer = platform.hold(clockIn)
  await punch.click()
  await expect.poll(() => platform.sent(clockIn)).toHaveLength(1)
  await page.reload()
  await expect(client.view.getByText('正在确认这次打卡是否已经发出')).toBeVisible()
  answer()
  await expect(page.getByText('打卡成功')).toBeVisible()
  await expect(client.view.getByText('还没有发出')).toBeHidden()
  expect(platform.state.salesVisits).toHaveLength(before + 1)
  expect(platform.sent(clockIn)).toHaveLength(1)
})

test('a check-in comes back from a login and a reload with its photo, and not on the next visit', async ({
  client,
  page,
  platform,
}) => {
  await standInHangzhou(client)
  await client.signIn('yuangong', granted)
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206' })
  const photo = client.view.getByRole('button', { name: '看第1张图片' })
  await takePhoto(client)
  await expect(page.getByText('已上传')).toBeVisible()
  await expect.poll(() => isKept(client)).toBe(true)
  await page.reload()
  await expect(photo).toBeVisible()
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206', turn: '2' })
  await expect(client.view.getByText('当前位置：浙江省杭州市')).toBeVisible()
  await expect(photo).toBeHidden()

  await takePhoto(client)
  await expect(page.getByText('已上传')).toBeVisible()
  platform.tokens.clear()
  const punch = client.view.getByRole('button', { name: '拜访打卡' })
  await punch.click()
  await page.getByRole('button', { name: '重新登录' }).click()
  await client.logIn('yuangong')
  await expect(photo).toBeVisible()
  await punch.click()
  await expect(page.getByText('打卡成功')).toBeVisible()
  expect(platform.sent(uploadWaterFileNew)).toHaveLength(2)
})

test('who does not let the page find the place is told so, and led back', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/visitingTask1', { customerId: 'C2206' })
  await expect(page.getByText('拒绝本次申请的权限')).toBeVisible()
  await page.getByRole('button', { name: '返回拜访列表' }).click()
  // There is no page before this one.
  await expect(page.getByText('再按一次退出应用')).toBeVisible()
})

test('check-ins are narrowed by their days, and by whose customers they were made at', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/visitRecordList')
  const rows = client.view.locator('.check-in-line:not(.check-in-heads)')
  await expect(rows.first()).toBeVisible()
  expect(platform.sent(GetStaffRecordList)[0]).toMatchObject({
    startTime: expect.stringMatching(/-01$/),
    customerRange: '0',
    agencyId: '',
  })

  await client.view.getByRole('button', { name: '筛选' }).click()
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await press('经销商')
  await press('确定')
  await expect(page.getByText('请选择经销商')).toBeVisible()
  await page.getByLabel('经销商', { exact: true }).click()
  await page.getByRole('radio').first().click()
  await press('确定')
  await expect(client.view.getByText('暂无数据~')).toBeVisible()
  const narrowed = platform.sent(GetStaffRecordList).at(-1)!
  expect(narrowed).toMatchObject({
    customerRange: '2',
    agencyId: expect.stringMatching(/^C/),
    pageIndex: '1',
  })

  await client.view.getByRole('button', { name: '筛选' }).click()
  await press('重置')
  await press('确定')
  await rows.first().click()
  await expect(client.view.getByRole('heading', { name: '打卡详情' })).toBeVisible()
})
