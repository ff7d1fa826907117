import { toast } from '@/phone/dialogs.ts'
import { AddFacorites, CancelFacorites } from '@/platform/keptGoods.ts'
import type { LifeHallCase } from '@/platform/lifeHall.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Mark = Pick<LifeHallCase, 'IsFacorites' | 'FacoritesIdStr'>

/** Adds a design of the life hall to the favourites, or removes it. Returns what changed; undefined after a failure. */
export function useHallFavourite() {
  const { session, checkOwnAccount } = usePage()
  const { ParentmanufacturersId: manufacturersId, manufacturersId: affiDataid, customerId } = session
  const saving = new Set<string>()

  return async function (id: string, { IsFacorites, FacoritesIdStr = '' }: Mark): Promise<Mark | undefined> {
    if (saving.has(id) || !checkOwnAccount()) return
    saving.add(id)
    const reply = IsFacorites
      ? await CancelFacorites({ manufacturersId, facId: FacoritesIdStr })
      : await AddFacorites({ manufacturersId, affiDataid, customerId, itemId: id, type: 1 })
    saving.delete(id)
    if (!reply.Result) return void toast(reply.failed ? '请求失败!' : reply.Message)
    const added = 'ReturnObj' in reply ? String(reply.ReturnObj) : ''
    return { IsFacorites: !IsFacorites, FacoritesIdStr: IsFacorites ? '' : added }
  }
}
