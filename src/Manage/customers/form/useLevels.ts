/*
 * Loads the customer levels of the session's manufacturer and runs one editor for them. The id in
 * `edited` decides what is open: undefined means no editor, "" a new level, anything else the
 * level with that id. The actions of a level either set this id or delete the level. After a
 * successful save or deletion the list is refreshed.
 */
import { computed, proxyRefs } from 'vue'
import { chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import { DeleteCustomerLevel, GetCustomerLevelList, type CustomerLevel } from '@/platform/people.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useEditorBack } from './useEditorBack.ts'
import { useLevelForm } from './useLevelForm.ts'

/**
 * A level whose trimmed name equals this text gets no delete action.
 */
const fixedLevel = '零售(系统默认)'

/** The levels of an owner's customers, and what can be done to them. */
export function useLevels() {
  const { session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session
  /** In the beer edition the manufacturer alone says what levels there are. */
  const mayEdit = !(session.IsPerformanceRebate && session.isAccountDistributor)

  const list = useRecord(
    () => GetCustomerLevelList({ dbkey, ManufacturersId, isContainDisLevel: false }),
    ({ data }) => data,
  )

  /** The level that is being edited, "" for a new one. */
  const edited = useKeptValue<{ id?: string }>('editedLevel', () => ({}))
  // Called without an id it stores undefined, which closes the editor; `edit('')` opens it empty.
  const edit = (id?: string) => void (edited.value = { id })
  const isEditing = computed(() => edited.value.id !== undefined)
  const level = useLevelForm(list, () => edited.value.id)
  useEditorBack(() => isEditing.value, level, edit)

  async function remove({ IdStr: levelId, Name }: CustomerLevel): Promise<void> {
    if (!(await confirm(`确定删除级别“${Name}”吗？`, { confirm: '删除' }))) return
    // The second function finds out by renewing the list whether the deletion took effect: true
    // when the id is gone, undefined when the list can't be renewed.
    const { Result, Message } = await verifyIfLost(
      DeleteCustomerLevel({ dbkey, ManufacturersId, levelId, sysUserId }),
      async () => ((await list.renew()) ? !list.value?.some(({ IdStr }) => IdStr === levelId) : undefined),
    )
    toast(Result ? '删除成功' : Message || '删除失败，请稍后重试')
    if (Result) void list.refresh()
  }

  const actionsOf = ({ Name }: CustomerLevel) => [
    ...(mayEdit ? [{ text: '修改', does: ({ IdStr }: CustomerLevel) => edit(IdStr) }] : []),
    ...(Name.trim() === fixedLevel ? [] : [{ text: '删除', does: remove }]),
  ]

  async function openActions(level: CustomerLevel): Promise<void> {
    const actions = actionsOf(level)
    if (!actions.length) return
    // The answer is a place in `actions`, so the texts must keep its order.
    const index = await chooseAction(
      actions.map(({ text }) => text),
      level.Name,
    )
    if (index !== undefined) void actions[index]?.does(level)
  }

  async function save(): Promise<void> {
    // A failed save leaves the editor open with what was typed. Only after success is the form
    // forgotten and the editor closed.
    if (!(await level.save())) return
    level.forget()
    edit()
    void list.refresh()
  }

  return proxyRefs({
    list,
    form: level.form,
    isEditing,
    isNew: computed(() => edited.value.id === ''),
    mayEdit,
    hasActions: (level: CustomerLevel) => actionsOf(level).length > 0,
    add: () => edit(''),
    openActions,
    save,
  })
}
