import { readFile } from 'node:fs/promises'
import { Deletefile, OssUploadFile } from '../src/platform/uploads.ts'
import { AddTaskData, DelTask, GetTaskDetail, UpdateTaskData } from '../src/platform/Task.ts'
import { expect, test, type Client } from './client.ts'

test('a task is given to two people', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/taskList')
  const list = client.view
  await expect(list.locator('.duty:visible').first()).toBeVisible()
  await list.getByRole('button', { name: '添加任务' }).click()
  const form = client.view
  await form.getByRole('button', { name: '创建' }).click()
  await expect(page.getByText('请输入任务名称', { exact: true })).toBeVisible()
  expect(platform.sent(AddTaskData)).toEqual([])
  await form.getByLabel('任务名称').fill('元旦前盘点样品')
  await form.getByLabel('客户姓名').click()
  const customers = page.getByRole('dialog', { name: '选择客户' })
  await customers.getByRole('radio', { name: '清河窗帘店' }).click()
  await customers.getByRole('button', { name: '取消' }).click()
  await expect(form.getByLabel('客户姓名')).toHaveValue('')
  await form.getByLabel('客户姓名').click()
  await customers.getByRole('radio', { name: '启明软装批发部' }).click()
  await customers.getByRole('button', { name: '确定' }).click()
  await form.getByLabel('处理人').click()
  await page.getByRole('checkbox', { name: '许佳' }).click()
  await page.getByRole('checkbox', { name: '吴敏' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  // A search for one row takes nobody out of the other.
  await form.getByLabel('抄送人').click()
  await page.getByRole('searchbox').fill('吴敏')
  await expect(page.getByRole('checkbox')).toHaveCount(1)
  await page.getByRole('button', { name: '取消' }).click()
  await form.getByLabel('处理人').click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByRole('button', { name: '创建' }).click()
  await expect(page.getByText('创建成功')).toBeVisible()

  await client.view.getByText('元旦前盘点样品').first().click()
  await expect(client.view.getByLabel('客户姓名')).toHaveValue('启明软装批发部')
  await expect(client.view.getByText('处理人：许佳')).toBeVisible()
  const task = platform.state.tasks.find(({ name }) => name === '元旦前盘点样品')!
  expect(task.parts.map(({ staff, state }) => [staff, state])).toEqual([
    ['3003', 0],
    ['5002', 0],
  ])
})

test('whoever has a part of a task finishes it', async ({ client, page, platform }) => {
  const task = platform.state.tasks.find(({ parts }) =>
    parts.some(({ staff, state }) => staff === '3003' && state === 0),
  )!
  const part = task.parts.find(({ staff }) => staff === '3003')!
  await client.signIn('yuangong')
  await client.openApp('Manage/taskInfoSub', { taskId: part.id })
  const finish = client.view.getByRole('button', { name: '完成', exact: true })
  platform.answer(UpdateTaskData, { Result: false, Message: '系统繁忙' })
  await finish.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(client.view.getByLabel('任务状态')).toHaveValue('未开始')
  platform.loseAnswer(UpdateTaskData)
  await finish.click()
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(finish).toHaveCount(0)
  expect(part.state).toBe(2)
})

test('what others change of a task meanwhile stays', async ({ client, page, platform }) => {
  const task = platform.state.tasks.find(({ creator, parts }) => creator === '3001' && parts.length === 1)!
  // Longer than can be typed here.
  const content = '带上新的色卡'.repeat(40)
  task.content = content
  await client.signIn('changjia')
  await client.openApp('Manage/taskInfo', { taskId: task.id })
  const { view } = client
  const save = view.getByRole('button', { name: '保存', exact: true })
  /** The page shows what the platform has made of it. */
  const expectSaved = async (times: number) => {
    const successes = async () => (await client.told()).filter((text) => text === '保存成功').length
    await expect.poll(successes).toBe(times)
    await expect(save).toBeVisible()
  }
  await view.getByLabel('任务名称').fill('年前盘点样品')
  await save.click()
  await expectSaved(1)
  expect(task).toMatchObject({ name: '年前盘点样品', content })

  // Text typed while the saved task is being loaded again isn't taken for a colleague's change.
  let answer = () => {}
  let loads = 0
  await page.route(new RegExp(GetTaskDetail.path), async (route) => {
    if (++loads === 2) await new Promise<void>((resolve) => (answer = resolve))
    await route.continue()
  })
  await view.getByLabel('任务名称').fill('盘点样品')
  await save.click()
  await expect.poll(() => loads).toBe(2)
  await view.getByLabel('任务名称').fill('年前盘点')
  answer()
  await expectSaved(2)
  task.content = '带上新的色卡'
  await save.click()
  await expectSaved(3)
  expect(task).toMatchObject({ name: '年前盘点', content: '带上新的色卡' })

  await view.getByLabel('任务名称').fill('盘点')
  task.name = '年后盘点'
  await save.click()
  await expect(page.getByText('任务名称：年后盘点，您填写的是盘点')).toBeVisible()
  await page.getByRole('button', { name: '对方修改的' }).click()
  await expectSaved(4)
  expect(task.name).toBe('年后盘点')
})

async function pick({ page, view }: Client, name: string) {
  const choosing = page.waitForEvent('filechooser')
  await view.getByRole('button', { name: '添加图片' }).click()
  const buffer = await readFile(new URL('../public/icon-180.png', import.meta.url))
  await (await choosing).setFiles({ name, mimeType: 'image/png', buffer })
}

test('photos go with a task: one that was refused on a tap, one with a lost answer once', async ({
  client,
  page,
  platform,
}) => {
  const task = platform.state.tasks.find(({ creator, parts }) => creator === '3001' && parts.length === 1)!
  const names = () =>
    platform.state.attachments.filter(({ item }) => item === task.id).map(({ name }) => name)
  await client.signIn('changjia')
  await client.openApp('Manage/taskInfo', { taskId: task.id })
  platform.answer(OssUploadFile, { Result: false, Message: '图片太大' })
  await pick(client, 'one.png')
  await expect(page.getByText('图片太大')).toBeVisible()
  await client.view.getByText('点按重传').click()
  await expect.poll(names).toEqual(['one.png'])
  platform.loseAnswer(OssUploadFile)
  await pick(client, 'two.png')
  const photos = client.view.getByRole('button', { name: /^看第/ })
  await expect(photos).toHaveCount(2)
  await expect(client.view.getByText('上传中')).toHaveCount(0)
  expect(names()).toEqual(['one.png', 'two.png'])

  const remove = client.view.getByRole('button', { name: '移除第2张图片' })
  platform.answer(Deletefile, 'False')
  await remove.click()
  await expect(page.getByText('删除失败！')).toBeVisible()
  await expect(photos).toHaveCount(2)
  await expect(async () => {
    await remove.click()
    await expect(photos).toHaveCount(1, { timeout: 1000 })
  }).toPass()
  expect(names()).toEqual(['one.png'])
})

test('who gave a task makes a part of it void, then all of it', async ({ client, page, platform }) => {
  const task = platform.state.tasks.find(({ creator, parts }) => creator === '3001' && parts.length === 2)!
  await client.signIn('changjia')
  await client.openApp('Manage/taskList')
  await client.view.locator('.duty:visible', { hasText: task.name }).first().click()
  const parts = client.view.locator('.sub-task')
  const yes = page.getByRole('button', { name: '确认' })
  platform.answer(DelTask, { Result: false, Message: '任务正在处理' })
  for (const said of ['任务正在处理', '作废成功']) {
    await parts.first().getByRole('button', { name: '作废' }).click()
    await yes.click()
    await expect(page.getByText(said)).toBeVisible()
    platform.loseAnswer(DelTask)
  }
  await expect(parts.first()).toContainText('已作废')
  await expect(parts.getByRole('button', { name: '作废' })).toHaveCount(1)

  await client.view.getByRole('button', { name: '作废' }).first().click()
  await expect(page.getByText('作废后子任务也同时作废')).toBeVisible()
  await yes.click()
  const row = client.view.locator('.duty:visible', { hasText: task.name }).first()
  await expect(row).toContainText('已作废')
  expect(task.parts.map(({ state }) => state)).toEqual([3, 3])
})

test('a new task whose answer got lost exists once, as it was first sent', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/addTask')
  const name = client.view.getByLabel('任务名称')
  await name.fill('核对样品')
  await client.view.getByLabel('处理人').click()
  await page.getByRole('checkbox', { name: '许佳' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  platform.loseAnswer(AddTaskData)
  platform.fail(GetTaskDetail)
  await client.view.getByRole('button', { name: '创建' }).click()
  await expect(page.locator('.phone-toast')).toBeVisible()
  await name.fill('核对样品和价签')
  await page.reload()
  await expect(name).toHaveValue('核对样品和价签')
  await client.view.getByRole('button', { name: '创建' }).click()
  await expect(page.getByText('任务已按第一次提交的内容创建，请在这里修改')).toBeVisible()
  await expect(client.view.getByLabel('任务状态')).toHaveValue('未开始')
  await expect(client.view.getByLabel('任务名称')).toHaveValue('核对样品')
  expect(platform.sent(AddTaskData)).toHaveLength(1)
})

test('in a browser the tasks of subordinates are there again after a reload', async ({ client, page }) => {
  await client.signIn('changjia')
  await client.openBrowser('Manage/taskList')
  const under = client.view.getByRole('tab', { name: '下属任务' })
  const done = client.view.locator('.task-tabs:visible').getByRole('tab', { name: '已完成' })
  const areShown = async () => {
    for (const tab of [under, done]) await expect(tab).toHaveAttribute('aria-selected', 'true')
  }
  await under.click()
  await expect(under).toHaveAttribute('aria-selected', 'true')
  await done.click()
  await areShown()
  await page.reload()
  await areShown()
})

test('a task that is being written in a browser outlives a reload, and is gone once it is given up', async ({
  client,
  page,
}) => {
  page.on('dialog', (dialog) => void dialog.accept())
  await client.signIn('changjia')
  await client.openBrowser('Manage/taskList')
  await client.view.getByRole('button', { name: '添加任务' }).click()
  const name = client.view.getByLabel('任务名称')
  await name.fill('元旦前盘点样品')
  await page.reload()
  await expect(name).toHaveValue('元旦前盘点样品')
  await client.view.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '放弃' }).click()
  await page.waitForURL(/taskList/)
  await page.goForward()
  await expect(name).toHaveValue('')
})
