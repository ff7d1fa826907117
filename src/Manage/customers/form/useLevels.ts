import { proxyRefs, ref } from 'vue'
import { chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import {
  DeleteCustomerLevel,
  GetCustomerLevelList,
  SaveCustomerLevel,
  type CustomerLevel,
} from '@/platform/people.ts'
import { checkMoney } from '@/shared/form/checks.ts'
import { inputLoseFocus } from '@/shared/form/inputLoseFocus.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { SentOnce } from '@/shared/sending/SentOnce.ts'
import { useKeptNote } from '@/shared/sending/useKeptNote.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** A level as it is being typed. */
export interface LevelForm {
  /** "" for a new one. */
  levelId: string
  LevelName: string
  Discount: string
}

export const newLevel = (): LevelForm => ({ levelId: '', LevelName: '', Discount: '' })

const formOf = (level: CustomerLevel | undefined): LevelForm =>
  level ? { levelId: level.IdStr, LevelName: level.Name, Discount: String(level.Discount ?? '') } : newLevel()

const fixedLevel = '零售(系统默认)'

/** Saves a level, and says how that went. True when the platform has it. */
export function useLevelSaving() {
  const { session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session

  const sending = new SentOnce(async ({ levelId, LevelName, Discount }: LevelForm) => {
    const { data, Result } = await GetCustomerLevelList({ dbkey, ManufacturersId, isContainDisLevel: false })
    if (!Result) return 'unknown'
    const isSent = (one: CustomerLevel) =>
      one.Name === LevelName &&
      Number(one.Discount) === Number(Discount) &&
      (!levelId || one.IdStr === levelId)
    return data?.find(isSent) ?? 'missing'
  }, useKeptNote<LevelForm>('level'))

  return async function save(level: LevelForm): Promise<boolean> {
    inputLoseFocus()
    const LevelName = level.LevelName.trim()
    const refusal = !LevelName
      ? '请输入级别名称'
      : !checkMoney(level.Discount) || Number(level.Discount) > 100
        ? '折扣为0到100之间的数字'
        : undefined
    if (refusal) {
      toast(refusal)
      return false
    }
    const reply = await sending.send({ ...level, LevelName }, (made) => {
      const levelId = made?.IdStr ?? level.levelId
      return SaveCustomerLevel({ dbkey, ManufacturersId, sysUserId, ...level, levelId, LevelName })
    })
    toast(reply.Result ? '保存成功' : reply.Message || '保存失败，请稍后重试')
    return reply.Result
  }
}

/** The levels of an owner's customers, and what can be done to them. */
export function useLevels() {
  const { session } = usePage()
  const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId } = session
  /** In the beer edition the manufacturer alone says what levels there are. */
  const mayEdit = !(session.IsPerformanceRebate === 'true' && session.isAccountDistributor)

  const list = useRecord(
    () => GetCustomerLevelList({ dbkey, ManufacturersId, isContainDisLevel: false }),
    ({ data }) => data,
  )
  const editor = ref<LevelForm>()
  const saveLevel = useLevelSaving()

  const change = (level: CustomerLevel) => void (editor.value = formOf(level))

  async function remove({ IdStr: levelId, Name }: CustomerLevel): Promise<void> {
    if (!(await confirm(`确定删除级别“${Name}”吗？`, { confirm: '删除' }))) return
    const { Result, Message } = await orLook(
      DeleteCustomerLevel({ dbkey, ManufacturersId, levelId, sysUserId }),
      async () => ((await list.renew()) ? !list.value?.some(({ IdStr }) => IdStr === levelId) : undefined),
    )
    toast(Result ? '删除成功' : Message || '删除失败，请稍后重试')
    if (Result) void list.refresh()
  }

  const actionsOf = ({ Name }: CustomerLevel) => [
    ...(mayEdit ? [{ text: '修改', does: change }] : []),
    ...(Name.trim() === fixedLevel ? [] : [{ text: '删除', does: remove }]),
  ]

  async function openActions(level: CustomerLevel): Promise<void> {
    const actions = actionsOf(level)
    if (!actions.length) return
    const index = await chooseAction(
      actions.map(({ text }) => text),
      level.Name,
    )
    if (index !== undefined) void actions[index]?.does(level)
  }

  /** What was typed stays until the platform has it. What wasn't is sent as others have left it. */
  async function save(): Promise<void> {
    if (!editor.value) return
    const { levelId, LevelName, Discount } = editor.value
    const find = () => formOf(list.value?.find(({ IdStr }) => IdStr === levelId))
    const former = find()
    const now = levelId && (await list.renew()) ? find() : former
    const level = {
      levelId,
      LevelName: LevelName === former.LevelName ? now.LevelName : LevelName,
      Discount: Discount === former.Discount ? now.Discount : Discount,
    }
    if (!(await saveLevel(level))) return
    editor.value = undefined
    void list.refresh()
  }

  return proxyRefs({
    list,
    editor,
    mayEdit,
    hasActions: (level: CustomerLevel) => actionsOf(level).length > 0,
    add: () => void (editor.value = newLevel()),
    openActions,
    save,
  })
}
