import { AddTaskData } from '../src/platform/Task.ts'
import { expect, test } from './client.ts'

test('a task is given to two people', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/taskList')
  const list = client.view
  await expect(list.locator('.task-row:visible').first()).toBeVisible()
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
  await client.view.getByLabel('任务状态').click()
  await page.getByRole('button', { name: '已完成' }).click()
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect.poll(() => part.state).toBe(2)
})
