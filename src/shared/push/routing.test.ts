import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { confirm } from '@/phone/dialogs.ts'
import { localStore } from '@/phone/store.ts'
import { receivePush, followPush, followKeptPush } from './routing.ts'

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
  receivePush(message('presellList'), login)
  receivePush(message('orderInfo'), login)
  followKeptPush(shell)
  followKeptPush(shell)
  await vi.runAllTimersAsync()
  expect(login.open).not.toHaveBeenCalled()
  expect(shell.open.mock.calls).toEqual([['Client/my_order', { attName: '待收货' }]])
})

it('tells the supply side to change sides', async () => {
  const view = viewOf('Manage/indexApp')
  void followPush(message('orderInfo'), view)
  await vi.runAllTimersAsync()
  expect(confirm).toHaveBeenCalledWith('接收到推送消息,请切换到订货端查看')
  expect(view.open).not.toHaveBeenCalled()
})

it('drops what it does not know', async () => {
  const view = viewOf('Client/indexAppmain')
  receivePush(message('toString'), view)
  receivePush({} as never, view)
  localStore.set('uni_push_data', '{broken')
  followKeptPush(view)
  await vi.runAllTimersAsync()
  expect(view.open).not.toHaveBeenCalled()
  expect(localStore.get('uni_push_data')).toBeNull()
})
