import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { confirm } from '@/phone/dialogs.ts'
import { localStore } from '@/phone/store.ts'
import { getUniPushMessage, uniPushJumpPage, uniPushOpenIndexPage } from './routing.ts'

vi.mock('@/phone/dialogs.ts', () => ({ confirm: vi.fn() }))
vi.mock('@/settings.ts', async (load) => {
  const { settings } = await load<typeof import('@/settings.ts')>()
  return { settings: { ...settings, isUnipush: true } }
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const message = (path: string, side = 'client') => ({ payload: { path, side, data: '' } })
const viewOf = (page: string) => ({ page, open: vi.fn(async () => {}) })

it('keeps the last message of the start page until a shell asks, and follows it once', async () => {
  const login = viewOf('login')
  const shell = viewOf('Client/indexAppmain')
  getUniPushMessage(message('presellList'), login)
  getUniPushMessage(message('orderInfo'), login)
  uniPushOpenIndexPage(shell)
  uniPushOpenIndexPage(shell)
  await vi.runAllTimersAsync()
  expect(login.open).not.toHaveBeenCalled()
  expect(shell.open.mock.calls).toEqual([['Client/my_order', { attName: '待收货' }]])
})

it('tells the supply side to change sides', async () => {
  const view = viewOf('Manage/indexApp')
  void uniPushJumpPage(message('orderInfo'), view)
  await vi.runAllTimersAsync()
  expect(confirm).toHaveBeenCalledWith('接收到推送消息,请切换到订货端查看')
  expect(view.open).not.toHaveBeenCalled()
})

it('drops what it does not know', async () => {
  const view = viewOf('Client/indexAppmain')
  getUniPushMessage(message('toString'), view)
  getUniPushMessage({} as never, view)
  localStore.set('uni_push_data', '{broken')
  uniPushOpenIndexPage(view)
  await vi.runAllTimersAsync()
  expect(view.open).not.toHaveBeenCalled()
  expect(localStore.get('uni_push_data')).toBeNull()
})
