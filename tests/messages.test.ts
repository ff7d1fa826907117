import { GetMessageList, GetNoticeData, SetMessageRead } from '../src/platform/messages.ts'
import { SendTalkMessage } from '../src/platform/OnlineService.ts'
import { expect, test, textOf } from './client.ts'

test.beforeEach(({ client }) => client.signIn('kehu'))

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a notice is found, read, and its file opened (${way})`, async ({ client, page }) => {
    await client[way]('Client/my_brisko')
    await client.press('消息')
    const notices = client.view.getByRole('button', { name: /消息通知/ })
    await expect(notices).toContainText('2')
    await notices.click()
    await client.view.getByRole('button', { name: /窗帘量尺和安装指引更新/ }).click()

    await expect(client.view.getByRole('heading', { name: '窗帘量尺和安装指引更新' })).toBeVisible()
    await expect(client.view.getByText('产品资料')).toBeVisible()
    await expect(client.view.getByText('请转给门店的安装师傅')).toBeVisible()
    await expect(client.view.getByText('1.50M')).toBeVisible()
    const opened = page.waitForEvent('popup')
    await client.view.getByText('量窗尺寸图.svg').click()
    expect(new URL((await opened).url()).pathname).toBe('/web/Upload/file/measure.svg')
  })
}

test('what was read is no longer marked, one by one and all at once', async ({ client, platform }) => {
  await client.openApp('Client/messages')
  const orders = client.view.getByRole('button', { name: /业务消息/ })
  const unread = Number(await textOf(orders.locator('.van-badge')))
  expect(unread).toBeGreaterThan(1)
  await orders.click()
  const marked = client.view.locator('.message-new')
  await expect(marked).toHaveCount(unread)
  await marked.first().click()
  await expect(client.view.getByText('订单详情').first()).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(marked).toHaveCount(unread - 1)

  platform.fail(SetMessageRead)
  await client.view.getByRole('button', { name: '标记全部已读' }).click()
  await expect(client.page.getByText('网络异常')).toBeVisible()
  await expect(marked).toHaveCount(unread - 1)
  await client.view.getByRole('button', { name: '标记全部已读' }).click()
  await expect(marked).toHaveCount(0)
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(orders.locator('.van-badge')).toHaveCount(0)
})

test('a notice can do nothing to its reader, and lies where its kind says', async ({
  client,
  page,
  platform,
}) => {
  platform.answer(GetNoticeData, {
    DataTable: [
      {
        Title: '<b>停机</b>',
        CreateTime: '2026-12-20 08:00:00',
        DescriptionWebUrl:
          '<p>今晚维护<img src="x" onerror="document.title=\'taken\'"><script>alert(1)</script></p>',
      },
    ],
    Content: '系统公告',
    DataList: [
      [{ IdStr: '1', SaveName: 'mount.svg', Size: 0, ImgWebUrl: 'javascript:alert(1)', ManufacturersId: '' }],
    ],
  })
  await client.openApp('Client/messages_detail', { noticeId: '5911', noticeType: 'sys' })
  await expect(client.view.getByText('今晚维护')).toBeVisible()
  await expect(client.view.getByText('<b>停机</b>')).toBeVisible()
  await expect(page).not.toHaveTitle('taken')
  const opened = page.waitForEvent('popup')
  await client.view.getByText('mount.svg').click()
  expect(new URL((await opened).url()).pathname).toBe(
    '/web/Upload/Notice_Sys_Description/5911/5911/mount.svg',
  )
})

test('lists say why they are empty', async ({ client, platform }) => {
  platform.fail(GetMessageList)
  await client.openApp('Client/messages_content', { type: 'sys' })
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(client.view.getByText('订货商城将于周日凌晨维护')).toBeVisible()
  await client.openApp('Client/messages_detail', { noticeId: '1' })
  await expect(client.view.getByText('这条通知已不存在')).toBeVisible()
})

test('the service is asked once, whatever becomes of the answer', async ({ client, page, platform }) => {
  await client.openApp('Client/my_brisko')
  await client.view.getByRole('button', { name: /在线客服/ }).click()
  const talk = client.view.getByRole('button', { name: /安禾家居制造客服/ })
  await expect(talk.locator('.van-badge')).toHaveText('1')
  await talk.click()
  await expect(client.view.getByText('元旦前能送到吗？')).toBeVisible()

  const field = client.view.getByPlaceholder('请输入您的问题')
  await field.fill('<b>轨道</b>一起送吗？')
  platform.loseAnswer(SendTalkMessage)
  await client.view.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('网络异常')).toBeVisible()
  await expect(field).toHaveValue('<b>轨道</b>一起送吗？')
  await client.view.getByRole('button', { name: '发送' }).click()
  await expect(field).toHaveValue('')
  await expect(client.view.getByText('<b>轨道</b>一起送吗？')).toHaveCount(1)
  await expect(client.view.getByText('收到，我看一下，马上回复您。')).toBeVisible()

  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(talk).toContainText('收到')
  await expect(talk.locator('.van-badge')).toHaveCount(0)
})
