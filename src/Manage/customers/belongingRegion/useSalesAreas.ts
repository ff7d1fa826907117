import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { alert, chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import { DeleteAttributionArea } from '@/platform/QorvwebCustomrOrderService.ts'
import { GetArea } from '@/platform/people.ts'
import type { SalesArea } from '@/platform/staff.ts'
import { inputLoseFocus } from '@/shared/form/inputLoseFocus.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { useAreaSaving, type SavedArea } from './useAreaSaving.ts'

/** An area whose name is being typed. */
interface EditedArea extends SavedArea {
  /** The area that gets a first or further one below it. */
  above?: string
}

/** The owner's sales areas, one level at a time, and what can be done to them. */
export function useSalesAreas() {
  const { view, session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session
  const deepest = session.IsCustomerPemba ? 6 : 4

  /** From the top down to the area whose own ones are listed. */
  const path = shallowRef<readonly SalesArea[]>([])
  const editor = ref<EditedArea>()
  const saveArea = useAreaSaving()
  const ask = (AreaParentId = '0') => GetArea({ dbkey, AreaParentId, ManufacturersId })
  const list = useRecord(
    () => ask(path.value.at(-1)?.IdStr),
    ({ data }) => data,
  )
  const levelOf = ({ LevelNum }: SalesArea) => LevelNum ?? path.value.length + 1

  let newest = 0
  async function goDown(area: SalesArea) {
    const turn = ++newest
    const { Result, data } = await ask(area.IdStr)
    if (turn !== newest) return
    if (!Result) return toast('刷新重试！')
    if (!data?.length) return toast('没有下级区域')
    path.value = [...path.value, area]
    list.set(data)
  }

  function goTo(next: readonly SalesArea[]) {
    newest++
    path.value = next
    void list.restart()
  }

  // Back leaves the editor first, then goes up level by level.
  const isDeep = computed(() => !!editor.value || path.value.length > 0)
  watch(isDeep, (isNow, _, onCleanup) => {
    if (!isNow) return
    onCleanup(
      view.onBack(() => {
        if (editor.value) editor.value = undefined
        else goTo(path.value.slice(0, -1))
      }),
    )
  })

  function add() {
    editor.value = {
      areaId: '',
      ParentId: path.value.at(-1)?.IdStr ?? '',
      LevelNum: path.value.length + 1,
      AreaName: '',
    }
  }

  async function addBelow(area: SalesArea) {
    const level = levelOf(area)
    if (level >= deepest) return alert('已到底层区域无法新增')
    editor.value = {
      areaId: '',
      ParentId: area.IdStr,
      LevelNum: level + 1,
      AreaName: '',
      above: area.Name,
    }
  }

  function rename(area: SalesArea) {
    editor.value = {
      areaId: area.IdStr,
      ParentId: path.value.at(-1)?.IdStr ?? '',
      LevelNum: levelOf(area),
      AreaName: area.Name,
    }
  }

  async function remove({ IdStr, Name }: SalesArea) {
    if (!(await confirm(`确定删除区域“${Name}”吗？`, { confirm: '删除' }))) return
    const { Result, Message } = await orLook(
      DeleteAttributionArea({ dbkey, ManufacturersId, areaId: IdStr, sysUserId }),
      async () => {
        const { data, failed } = await ask(path.value.at(-1)?.IdStr)
        return failed ? undefined : !data?.some((one) => one.IdStr === IdStr)
      },
    )
    toast(Result ? '删除成功！' : Message || '删除失败，请稍后重试')
    if (!Result) return
    const isLast = list.value?.length === 1
    if (isLast) goTo(path.value.slice(0, -1))
    else void list.refresh()
  }

  async function openActions(area: SalesArea) {
    const actions = [rename, remove, addBelow]
    const index = await chooseAction(['修改', '删除', '新增子区域'], area.Name)
    if (index !== undefined) void actions[index]?.(area)
  }

  /** What was typed stays until the platform has it. */
  async function save() {
    inputLoseFocus()
    if (!editor.value || !(await saveArea(editor.value))) return
    editor.value = undefined
    goTo([])
  }

  return proxyRefs({ path, editor, list, goDown, add, openActions, save })
}
