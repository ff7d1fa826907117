/*
 * Serves the tree of sales areas: its cities grouped by letter or searched by name, and the saving
 * and deleting of single areas. Each handler passes its dbkey to tenant before touching the state.
 * Areas refer to their parent by id, and customer cards refer to areas the same way, which is why
 * deletion checks both.
 */
import {
  DeleteAttributionArea,
  SaveAttributionArea,
  GetAreaThreeList,
  GetAreaThreeSearch,
} from '../../src/platform/people.ts'
import type { CityArea } from '../../src/platform/staff.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'

/** For each letter the first character whose pinyin begins with it. */
const letters = [...'阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨他屲夕丫帀'].map(
  (first, index) => [first, 'ABCDEFGHJKLMNOPQRSTWXYZ'[index]!] as const,
)
/**
 * Takes the last entry that doesn't sort after the name's first character. For 杭州, 杭 sorts after 哈
 * but before 讥, so the letter is H. I, U and V have no entry because no pinyin syllable starts
 * with them; a name sorting before the first entry, such as an empty one, gets '#'.
 */
const letterOf = (name: string) =>
  letters.findLast(([first]) => name.slice(0, 1).localeCompare(first, 'zh-CN') >= 0)?.[1] ?? '#'

/** Cities that have no province above them. */
const municipalities = ['北京', '上海', '天津', '重庆']

/** The areas that the manufacturer divides its customers into. */
export function serveSalesAreas(platform: Platform, state: State): void {
  const { tenant } = rights(state)
  const cities = (): CityArea[] =>
    state.areas
      .filter(({ LevelNum, Name }) => LevelNum === 3 || municipalities.includes(Name))
      .map(({ IdStr, Name }) => ({ IdStr, Name }))

  platform.serve(
    GetAreaThreeList,
    ({ dbkey }) => {
      tenant(dbkey)
      const byLetter: Record<string, CityArea[]> = {}
      for (const city of cities()) (byLetter[letterOf(city.Name)] ??= []).push(city)
      const sorted = Object.entries(byLetter).sort(([one], [other]) => one.localeCompare(other))
      // With no cities the answer is an empty text, not an empty object.
      return sorted.length ? Object.fromEntries(sorted) : ''
    },
    ['ManufacturersId', 'dbkey'],
  )

  platform.serve(
    GetAreaThreeSearch,
    ({ dbkey, search }) => {
      tenant(dbkey)
      return cities().filter(({ Name }) => Name.includes(search.trim()))
    },
    ['ManufacturersId', 'dbkey', 'search'],
  )

  platform.serve(
    SaveAttributionArea,
    ({ dbkey, areaId, ParentId, AreaName, LevelNum }) => {
      tenant(dbkey)
      const known = state.areas.find(({ IdStr }) => IdStr === areaId)
      // An empty areaId means a new area; a filled one must exist.
      if (areaId && !known) throw new Refusal('区域不存在')
      // Names must differ only among areas with the same parent. The area itself is skipped, so
      // saving it under its present name works.
      const isTaken = state.areas.some(
        (area) => area !== known && area.parent === (known?.parent ?? ParentId) && area.Name === AreaName,
      )
      if (isTaken) throw new Refusal('区域名称已存在')
      // An existing area is only renamed; the parent and level sent along are ignored.
      if (known) known.Name = AreaName
      else {
        state.areas.push({
          IdStr: freshId(),
          Name: AreaName,
          parent: ParentId,
          LevelNum: Number(LevelNum),
        })
      }
      return { Result: true, Message: '保存成功' }
    },
    ['dbkey', 'AreaName', 'LevelNum', 'sysUserId'],
  )

  platform.serve(
    DeleteAttributionArea,
    ({ dbkey, areaId }) => {
      tenant(dbkey)
      // Deleting a parent would leave its children pointing to an id that no longer exists.
      if (state.areas.some(({ parent }) => parent === areaId)) throw new Refusal('请先删除下级区域')
      // Cards store the area's id, so one in use has to stay.
      if ([...state.cards.values()].some(({ area }) => area === areaId))
        throw new Refusal('该区域已有客户，不能删除')
      state.areas = state.areas.filter(({ IdStr }) => IdStr !== areaId)
      return { Result: true }
    },
    ['dbkey', 'areaId', 'sysUserId'],
  )
}
