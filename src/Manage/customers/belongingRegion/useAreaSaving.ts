import { toast } from '@/phone/dialogs.ts'
import { SaveAttributionArea } from '@/platform/QorvwebCustomrOrderService.ts'
import { GetArea } from '@/platform/people.ts'
import { SentOnce } from '@/shared/sending/SentOnce.ts'
import { useKeptNote } from '@/shared/sending/useKeptNote.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** A sales area as it is saved. */
export interface SavedArea {
  /** "" for a new one. */
  areaId: string
  /** "" for one at the top. */
  ParentId: string
  LevelNum: number
  AreaName: string
}

/** Saves a sales area, and says how that went. True when the platform has it. */
export function useAreaSaving() {
  const { session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session

  const sending = new SentOnce(async ({ areaId, ParentId, AreaName }: SavedArea) => {
    const { data, Result } = await GetArea({ dbkey, AreaParentId: ParentId || '0', ManufacturersId })
    if (!Result) return 'unknown'
    return data?.find(({ IdStr, Name }) => Name === AreaName && (!areaId || IdStr === areaId)) ?? 'missing'
  }, useKeptNote<SavedArea>('area'))

  return async function save({ areaId, ParentId, LevelNum, AreaName }: SavedArea): Promise<boolean> {
    if (!AreaName) {
      toast('不能为空')
      return false
    }
    const area = { areaId, ParentId, LevelNum, AreaName }
    const { Result, Message } = await sending.send(area, (made) =>
      SaveAttributionArea({ dbkey, ManufacturersId, sysUserId, ...area, areaId: made?.IdStr ?? areaId }),
    )
    toast(Result ? '保存成功！' : Message || '保存失败，请稍后重试')
    return Result
  }
}
