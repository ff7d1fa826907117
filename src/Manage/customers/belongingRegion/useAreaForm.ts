import { toast } from '@/phone/dialogs.ts'
import { SaveAttributionArea, GetArea } from '@/platform/people.ts'
import type { SalesArea } from '@/platform/staff.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { type Edited, entryOf, useRecordForm } from '@/kit/form/useRecordForm.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Which sales area is edited, and where it stands. */
export interface AreaPlace {
  /** "" for a new one. */
  areaId: string
  /** "" for one at the top. */
  ParentId: string
  LevelNum: number
}

/** The form of a sales area: a new one, or one of `list`. */
export function useAreaForm(place: () => AreaPlace | undefined, list?: Edited<readonly SalesArea[]>) {
  const { session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session

  const area = list && entryOf(list, ({ IdStr }) => IdStr === place()?.areaId)
  const { form, hasInput, save, forget } = useRecordForm(area, {
    name: 'area',
    missing: '没有找到这个区域，可能已被删除',
    // `find` needs the parent as well: areas below different ones may share a name.
    read: (known) => {
      const { ParentId = '', LevelNum = 1 } = place() ?? {}
      return { AreaName: known?.Name ?? '', ParentId, LevelNum }
    },
    rows: { AreaName: '区域名称', ParentId: '', LevelNum: '' },
    id: () => place()?.areaId,
    async find({ AreaName, ParentId }) {
      const { data, Result } = await GetArea({ dbkey, AreaParentId: ParentId || '0', ManufacturersId })
      return Result ? (data?.find(({ Name }) => Name === AreaName)?.IdStr ?? '') : undefined
    },
  })

  /** Saves the area; true when that worked. Until then the typed name is kept. */
  async function saveArea(): Promise<boolean> {
    closeKeyboard()
    if (form.value.AreaName)
      return save(
        (fields, areaId) => SaveAttributionArea({ dbkey, ManufacturersId, sysUserId, areaId, ...fields }),
        { success: '保存成功！' },
      )
    toast('不能为空')
    return false
  }

  return { form, hasInput, save: saveArea, forget }
}
