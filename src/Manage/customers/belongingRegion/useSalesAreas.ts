/*
 * Walks a tree of sales areas one level at a time, and adds, renames and deletes them. `shown`
 * holds the path from the top and, while a name is being typed, the editor; the last area of the
 * path is the parent whose children `list` asks for. `goDown` loads the children before it changes
 * the path, `goTo` changes the path and then loads. Both call `begin`, so a slow `goDown` can't
 * undo a later move.
 */
import { computed, proxyRefs, watch } from 'vue'
import { alert, chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import { DeleteAttributionArea, GetArea } from '@/platform/people.ts'
import type { SalesArea } from '@/platform/staff.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useEditorBack } from '../form/useEditorBack.ts'
import { useAreaForm, type AreaPlace } from './useAreaForm.ts'

/** An area whose name is being typed. */
interface EditedArea extends AreaPlace {
  /** For a new area below a listed one: the name of that parent. */
  above?: string
}

/** The owner's sales areas, one level at a time, and what can be done to them. */
export function useSalesAreas() {
  const { view, session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session
  const deepest = session.IsCustomerPemba ? 6 : 4

  const shown = useKeptValue<{
    /** The parent areas of the listed ones, from the top. */
    path: readonly SalesArea[]
    editor?: EditedArea
  }>('areas', () => ({ path: [] }))
  const path = computed(() => shown.value.path)
  const ask = (AreaParentId = '0') => GetArea({ dbkey, AreaParentId, ManufacturersId })
  const list = useRecord(
    () => ask(path.value.at(-1)?.IdStr),
    ({ data }) => data,
  )
  // The path is kept while the editor is replaced; without an argument the editor closes.
  const edit = (editor?: EditedArea) => void (shown.value = { path: path.value, editor })
  const isEditing = computed(() => !!shown.value.editor)
  const area = useAreaForm(() => shown.value.editor, list)
  // An area without a `LevelNum` gets its level from the path: below two opened parents it is 3.
  const levelOf = ({ LevelNum }: SalesArea) => LevelNum ?? path.value.length + 1

  const begin = useNewest()
  async function goDown(area: SalesArea) {
    const isNewest = begin()
    const { Result, data } = await ask(area.IdStr)
    if (!isNewest()) return
    if (!Result) return toast('刷新重试！')
    // An empty level isn't entered; path and list stay as they were.
    if (!data?.length) return toast('没有下级区域')
    // The path grows only now that the children are here, and they go straight into the list
    // without a second request.
    shown.value = { path: [...path.value, area] }
    list.set(data)
  }

  function goTo(next: readonly SalesArea[]) {
    // Called just for its effect: a `goDown` still waiting is no longer the newest and gives up.
    begin()
    // The path comes first, because the list asks for the children of its last area.
    shown.value = { path: next }
    void list.restart()
  }

  // Back goes up level by level.
  watch(
    () => path.value.length > 0,
    (isDeep, _, onCleanup) => isDeep && onCleanup(view.onBack(() => goTo(path.value.slice(0, -1)))),
    { immediate: true },
  )
  useEditorBack(() => isEditing.value, area, edit)

  const add = () =>
    edit({ areaId: '', ParentId: path.value.at(-1)?.IdStr ?? '', LevelNum: path.value.length + 1 })

  async function addBelow(above: SalesArea) {
    const level = levelOf(above)
    // With a deepest level of 4, an area at level 3 can still get a child, one at level 4 can't.
    if (level >= deepest) return alert('已到底层区域无法新增')
    edit({ areaId: '', ParentId: above.IdStr, LevelNum: level + 1, above: above.Name })
  }

  const rename = (known: SalesArea) =>
    edit({ areaId: known.IdStr, ParentId: path.value.at(-1)?.IdStr ?? '', LevelNum: levelOf(known) })

  async function remove({ IdStr, Name }: SalesArea) {
    if (!(await confirm(`确定删除区域“${Name}”吗？`, { confirm: '删除' }))) return
    const { Result, Message } = await verifyIfLost(
      DeleteAttributionArea({ dbkey, ManufacturersId, areaId: IdStr, sysUserId }),
      async () => {
        const { data, failed } = await ask(path.value.at(-1)?.IdStr)
        // For a lost answer: the area missing from its level means it was deleted, and a failed
        // reading leaves the question open.
        return failed ? undefined : !data?.some((one) => one.IdStr === IdStr)
      },
    )
    toast(Result ? '删除成功！' : Message || '删除失败，请稍后重试')
    if (!Result) return
    // Removing the only listed area would leave an empty level, so the page goes up one. At the
    // top the path is empty already and the list just restarts.
    const isLast = list.value?.length === 1
    if (isLast) goTo(path.value.slice(0, -1))
    else void list.refresh()
  }

  async function openActions(area: SalesArea) {
    // The order must match the labels below, since the chosen index picks the function.
    const actions = [rename, remove, addBelow]
    const index = await chooseAction(['修改', '删除', '新增子区域'], area.Name)
    if (index !== undefined) void actions[index]?.(area)
  }

  async function save() {
    if (!(await area.save())) return
    area.forget()
    // Returns to the top level; the new value has no editor, which also closes the form.
    goTo([])
  }

  return proxyRefs({
    path,
    form: area.form,
    isEditing,
    above: computed(() => shown.value.editor?.above),
    list,
    goDown,
    add,
    openActions,
    save,
  })
}
