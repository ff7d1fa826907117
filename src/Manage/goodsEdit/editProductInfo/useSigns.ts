/*
 * Turns the platform's answer for one kind of entry into flat rows, and runs adding, renaming and
 * deleting on them. The rows in `list` are the shared state: namesakes are counted in them, and a
 * request whose answer was lost is judged by renewing them. Each change goes through `settle`,
 * which reports the outcome and renews the list before the caller goes on. Renaming and deleting
 * can be checked by id, while a new entry has no id yet and is recognised by its name and parent.
 */
import { computed } from 'vue'
import { chooseAction, confirm, toast } from '@/phone/dialogs.ts'
import {
  DeleteProductSign,
  GetSuUnitList,
  SaveProductSign,
  type EditableSign,
  type SignKind,
} from '@/platform/goodsEdit.ts'
import type { Settled } from '@/platform/call.ts'
import { type CategoryNode, GetSuBrandList, GetSuLabelList } from '@/platform/goodsLists.ts'
import { GetSuCategoryList } from '@/platform/supplyGoods.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { failureText, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import { usePage } from '@/kit/session/usePage.ts'

const signNames = { 0: '品牌', 1: '标签', 2: '单位', 3: '类别' } as const

/** An entry of the list. `opens`: a category with others below it; `above`: the ids of its parents. */
export interface SignRow extends EditableSign {
  /** 0 for the top. */
  depth: number
  /**
   * Ordered from the top down, so the last id is the direct parent; empty for an entry at the top.
   */
  above: readonly string[]
  opens: boolean
}

interface NewSign {
  Name: string
  /** Of a category: the one above it. */
  ParentId: string
  /** How many entries below the same parent had this name before it was added. */
  before: number
}

/**
 * Flattens the tree depth first, so that each category is followed directly by what is below it.
 * With b below a, the rows are a (depth 0, above []) and b (depth 1, above ['a']). Missing menus
 * give no rows.
 */
const rowsOf = (nodes: CategoryNode['menus'], above: readonly string[] = []): SignRow[] =>
  (nodes || []).filter(Boolean).flatMap(({ id, name, menus, release, isAgency }) => {
    // Children count only if the category's `release` is the text 'True'; otherwise they are left
    // out and `opens` stays false.
    const below = release === 'True' ? rowsOf(menus, [...above, id]) : []
    const row = { IdStr: id, Name: name, IsAgency: isAgency !== 'False', depth: above.length, above }
    return [{ ...row, opens: below.length > 0 }, ...below]
  })

const plain = (list: readonly (EditableSign | null)[] = []): SignRow[] =>
  list.flatMap((one) => (one ? { ...one, depth: 0, above: [], opens: false } : []))

/** The seller's categories, units, brands or labels, and how they are added, renamed and deleted. */
export function useSigns(
  kind: SignKind,
  /** Asks for a name, and again until it is stored. */
  typeName: (title: string, former: string, store: (typed: string) => Promise<boolean>) => void,
  /** Chooses an entry that was just added. */
  choose: (added: SignRow) => void,
) {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const { dbkey, ParentmanufacturersId, manufacturersId, isManufacturerStaff } = session
  const query = { dbkey, manufacturersId: ParentmanufacturersId, affiDataId: manufacturersId, isEdit: true }
  const name = signNames[kind]

  const list = useRecord(
    async () => {
      if (kind === 3) {
        const reply = await GetSuCategoryList(query)
        return { ...reply, rows: rowsOf(reply.data?.menus ?? '') }
      }
      // Brands are 0 and labels 1; units, 2, find no function here and fall through to their own
      // request, which takes other parameters.
      const ask = [GetSuBrandList, GetSuLabelList][kind]
      const reply = await (ask ? ask(query) : GetSuUnitList({ dbkey, manufacturersId }))
      return { ...reply, rows: plain(reply.data) }
    },
    ({ rows }) => rows,
  )

  async function settle(request: Promise<Settled>, done: string): Promise<boolean> {
    const reply = await waitFor(request)
    toast(reply.Result ? done : failureText(reply, '操作失败，请稍后重试'))
    // Renews after a failure too, and is awaited because `save` then looks for the new entry in
    // these rows.
    await list.renew()
    return reply.Result
  }

  const namesakes = ({ Name, ParentId }: Omit<NewSign, 'before'>) =>
    (list.value ?? []).filter((row) => row.Name === Name && (row.above.at(-1) ?? '') === ParentId)
  /** Adds an entry only once: if the answer got lost, the list is searched for it first. */
  const adding = new SentOnce<NewSign, string>(
    async (sent) => {
      // Without a fresh list nothing can be concluded, so neither a find nor a miss is reported.
      if (!(await list.renew())) return 'unknown'
      // Compares counts since the name may have existed already: with one namesake before, only a
      // second one proves that the entry arrived.
      return namesakes(sent).length > sent.before ? sent.Name : 'missing'
    },
    undefined,
    (former, next) => former.Name === next.Name && former.ParentId === next.ParentId,
  )

  function save(title: string, { IdStr: Id = '', Name: former = '' }: Partial<SignRow>, ParentId = '') {
    typeName(title, former, async (typed) => {
      const Name = typed.trim()
      // An unchanged name counts as stored without a request. The untrimmed text is compared too,
      // for a former name that itself has spaces around it.
      if (former && [typed, Name].includes(former)) return true
      if (!Name) {
        toast(`请输入${name}名称`)
        return false
      }
      // A function, so that nothing is sent until it is called; when an earlier attempt turns out
      // to have been stored, it never is.
      const request = () =>
        SaveProductSign({ dbkey, ManufacturersId: manufacturersId, Kind: kind, Id, Name, ParentId })
      if (Id)
        return settle(
          verifyIfLost(request(), async () => isNamed(Id, Name)),
          '保存成功',
        )
      const sent = { Name, ParentId, before: namesakes({ Name, ParentId }).length }
      const isAdded = await settle(
        adding.send<Settled>(sent, async (made) => (made ? { Result: true, Message: '' } : request())),
        '保存成功',
      )
      // Takes the last of several namesakes in list order. If none is found, nothing is chosen,
      // yet the adding still counts as done.
      const added = isAdded && namesakes(sent).at(-1)
      if (added) choose(added)
      return isAdded
    })
  }
  // Undefined means that the list could not be renewed, so the rename is neither confirmed nor
  // denied.
  const isNamed = async (id: string, name: string) =>
    (await list.renew()) ? list.value?.some((row) => row.IdStr === id && row.Name === name) : undefined

  async function remove({ IdStr: Id, Name }: SignRow) {
    if (!(await confirm(`确定删除${name}“${Name}”吗？`, { confirm: '删除' }))) return
    const request = DeleteProductSign({ dbkey, ManufacturersId: manufacturersId, Kind: kind, Id })
    const isGone = async () =>
      (await list.renew()) ? !list.value?.some(({ IdStr }) => IdStr === Id) : undefined
    await settle(verifyIfLost(request, isGone), '删除成功')
  }

  async function act(row: SignRow): Promise<void> {
    // Texts and actions stay paired, because the chosen index refers to this list, whose length
    // depends on the kind: three ways for a category, one for a unit.
    const ways: [string, () => unknown][] = [
      ...(kind === 3
        ? ([['新增子类别', () => save('新增子类别', {}, row.IdStr)]] as [string, () => unknown][])
        : []),
      ...(kind === 2
        ? []
        : ([['重命名', () => save('重命名', row, row.above.at(-1))]] as [string, () => unknown][])),
      ['删除', () => remove(row)],
    ]
    const index = await chooseAction(ways.map(([text]) => text))
    if (index !== undefined) await ways[index]?.[1]()
  }

  return {
    list,
    name,
    addText: computed(() => (kind === 3 ? '新增首级类别' : `新增${name}`)),
    // The empty row has no id, which makes `save` add instead of rename, and without a parent the
    // entry goes to the top.
    add: () => save(kind === 3 ? '新增首级类别' : `新增${name}`, {}),
    act,
    /** Dealers change only what is their own; units belong to nobody. */
    mayChange: ({ IsAgency }: EditableSign) => kind === 2 || isManufacturerStaff || IsAgency !== false,
  }
}
