import type { SpecGroups } from '../../src/platform/goods.ts'
import { isReleased, type Family } from './catalogue.ts'

/** A family's groups with the values of a choice, and what can still be chosen beside them. */
export function specGroups(family: Family, choice: Map<string, string>): SpecGroups {
  return {
    SpecNameList: family.specs.map(({ id, name }) => ({ id, value: name })),
    ProductSpecValueList: family.specs.map(({ id, values }) => {
      const chosen = values.find((value) => value.id === choice.get(id))
      return chosen ? { id: chosen.id, value: chosen.name } : null
    }),
    ProductSpecdateList: family.specs.map((group) =>
      group.values.map((value) => ({
        id: value.id,
        value: value.name,
        iscustom: value.isCustom,
        isrelease: isReleased(family, choice, group.id, value),
      })),
    ),
  }
}
