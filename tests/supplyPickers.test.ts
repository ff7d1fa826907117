import type { Page } from '@playwright/test'
import { GetArea } from '../src/platform/people.ts'
import { expect, test } from './client.ts'

const said = (page: Page) => page.locator('[data-test=said]')
const tap = (page: Page, name: string) => page.getByRole('radio', { name }).click()
const confirm = (page: Page) => page.getByRole('button', { name: '确认' }).click()

test.beforeEach(async ({ client }) => {
  await client.signIn('yuangong')
  await client.openApp('Client/look', { part: 'people' })
})

test('a filter takes any area, or all of them', async ({ client, page }) => {
  const open = () => client.view.getByText('筛选区域').click()
  await open()
  await confirm(page)
  await expect(said(page)).toHaveText('[{"IdStr":"","Name":""}]')

  await open()
  await tap(page, '华东大区')
  await tap(page, '浙江')
  await expect(page.getByRole('radio', { name: '宁波' })).toBeVisible()
  await confirm(page)
  await expect(said(page)).toHaveText('[{"IdStr":"7101","Name":"华东大区"},{"IdStr":"7111","Name":"浙江"}]')
})

test('a form wants the lowest area, and an overtaken answer changes nothing', async ({
  client,
  page,
  platform,
}) => {
  await client.view.getByText('所属区域').click()
  await tap(page, '华东大区')
  await tap(page, '江苏')
  await page.getByRole('button', { name: '华东大区' }).click()
  await confirm(page)
  await expect(page.getByText('请选择区域').last()).toBeVisible()

  const answer = platform.hold(GetArea)
  await tap(page, '华东大区')
  await tap(page, '华北大区')
  await expect(page.getByRole('radio', { name: '河北' })).toBeVisible()
  answer()
  await client.rest()
  await expect(page.getByRole('radio', { name: '浙江' })).toBeHidden()
  await tap(page, '河北')
  await confirm(page)
  await expect(said(page)).toHaveText('[{"IdStr":"7102","Name":"华北大区"},{"IdStr":"7122","Name":"河北"}]')
})

test('customers are found by name, and members by department', async ({ client, page }) => {
  await client.view.getByText('客户', { exact: true }).click()
  await page.getByPlaceholder('请输入名称搜索').fill('启明')
  await tap(page, '启明软装批发部')
  await expect(said(page)).toContainText('C2002')

  await expect(page.getByRole('radio', { name: '杭州组' })).toBeChecked()
  await page.getByRole('tab', { name: '指定业务员' }).click()
  await tap(page, '许佳')
  await expect(page.locator('[data-test=member]')).toHaveText('staff 3003')
})
