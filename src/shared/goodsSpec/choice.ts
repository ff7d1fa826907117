import type { SpecGroups, SpecValue } from '@/platform/goods.ts'

/** The chosen value of each group, by the group's id. */
export type Marks = ReadonlyMap<string, string>

/** What made-to-measure values are made of, by the group's id. */
export type Materials = ReadonlyMap<string, { id: string; name: string }>

export interface SpecGroup {
  id: string
  name: string
  values: SpecValue[]
}

export const madeToMeasure = '定制'

/** The groups that are shown: one without a name is not, and asks for no choice. */
export function groupsOf(groups: Partial<SpecGroups>): SpecGroup[] {
  return (groups.SpecNameList ?? [])
    .map(({ id, value }, index) => ({ id, name: value, values: groups.ProductSpecdateList?.[index] ?? [] }))
    .filter(({ name }) => name)
}

/** The values that the server shows as chosen: those of the product. */
export function marksOf(groups: Partial<SpecGroups>): Marks {
  const marks = new Map<string, string>()
  groups.SpecNameList?.forEach(({ id }, index) => {
    const text = groups.ProductSpecValueList?.[index]?.value
    const value = text && groups.ProductSpecdateList?.[index]?.find((one) => one.value === text)
    if (value) marks.set(id, value.id)
  })
  return marks
}

/**
 * The chosen values after a tap on one. A second tap unselects it, unless it is made to measure: that tap is for
 * changing its material.
 */
export function tapValue(marks: Marks, group: string, value: SpecValue): Marks {
  const next = new Map(marks)
  if (marks.get(group) === value.id && !value.iscustom) next.delete(group)
  else next.set(group, value.id)
  return next
}

/** The choice as requests carry it: "12-301,13-402,". Nothing chosen is a lone ",". */
export function specDataOf(groups: SpecGroup[], marks: Marks): string {
  return (
    chosen(groups, marks)
      .map(({ group, value }) => `${group.id}-${value.id},`)
      .join('') || ','
  )
}

/** The choice in words: "颜色:白,尺寸:S". */
export function specTextOf(groups: SpecGroup[], marks: Marks): string {
  return chosen(groups, marks)
    .map(({ group, value }) => `${group.name}:${value.iscustom ? madeToMeasure : value.value}`)
    .join(',')
}

/** The groups that still lack a value, each with a blank behind it. */
export function missingNames(groups: SpecGroup[], marks: Marks): string {
  const made = new Set(chosen(groups, marks).map(({ group }) => group))
  return groups.map((group) => (made.has(group) ? '' : group.name + ' ')).join('')
}

/**
 * One entry for each value that can be made to measure: "group-value-material". It has no material until one is
 * confirmed, nor while another value of its group is the chosen one.
 */
export function customSpecsOf(groups: SpecGroup[], marks: Marks, materials: Materials): string {
  return groups
    .flatMap((group) =>
      group.values
        .filter((value) => value.iscustom)
        .map((value) => {
          const material = marks.get(group.id) === value.id ? materials.get(group.id)?.id : undefined
          return `${group.id}-${value.id}-${material ?? ''}`
        }),
    )
    .join(',')
}

/** The entries that name a material: what is ordered. */
export function withMaterial(customSpecs: string): string {
  return customSpecs
    .split(',')
    .filter((entry) => entry && !entry.endsWith('-'))
    .join(',')
}

/** Whether a value that is made to measure was chosen without saying of what. */
export function lacksMaterial(groups: SpecGroup[], marks: Marks, materials: Materials): boolean {
  return chosen(groups, marks).some(({ group, value }) => value.iscustom && !materials.has(group.id))
}

function chosen(groups: SpecGroup[], marks: Marks): { group: SpecGroup; value: SpecValue }[] {
  return groups.flatMap((group) => {
    const value = group.values.find(({ id }) => id === marks.get(group.id))
    return value ? [{ group, value }] : []
  })
}
