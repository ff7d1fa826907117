import { computed, proxyRefs, shallowRef, watch, type Ref } from 'vue'
import type { SpecGroups, SpecValue } from '@/platform/goods.ts'
import { usePage } from '@/kit/session/usePage.ts'
import {
  customSpecsOf,
  groupsOf,
  lacksMaterial,
  marksOf,
  missingNames,
  specDataOf,
  specTextOf,
  tapValue,
  type Marks,
  type Materials,
  type SpecGroup,
} from './choice.ts'
import type { LoadOutcome, ProductLoader } from './useProductLoader.ts'

/** Where the product of a choice comes from. */
export interface SpecLoader extends Pick<ProductLoader, 'state' | 'load' | 'loadGroups'> {
  product: Readonly<Ref<Partial<SpecGroups> | undefined>>
}

/** A value that is to be made to measure, for which a material is being chosen. */
export interface CustomValue {
  group: SpecGroup
  value: SpecValue
  SpecData: string
  materialId: string | undefined
}

/**
 * The choice of a product's specifications. A complete choice loads that product; a partial one only asks what can
 * still be chosen. `SpecChoice.vue` draws it. `onComplete` is told about a tap that completes a choice, before its
 * product is asked for.
 */
export function useSpecChoice(loader: SpecLoader, onComplete?: () => void) {
  const { session } = usePage()
  const groups = shallowRef<SpecGroup[]>([])
  const marks = shallowRef<Marks>(new Map())
  const materials = shallowRef<Materials>(new Map())
  /** The choice that the loaded product belongs to. */
  const loadedSpecData = shallowRef<string>()
  const customising = shallowRef<CustomValue>()

  const SpecData = computed(() => specDataOf(groups.value, marks.value))
  /** Whether the loaded product is the marked one: not while a load runs, nor after one that failed. */
  const isLoaded = computed(() => loader.state.value === 'ready' && SpecData.value === loadedSpecData.value)

  /** Draws groups as the server sends them. None at all leaves those that are shown. */
  function drawGroups(drawn: Partial<SpecGroups>): void {
    if (!drawn.SpecNameList?.length) return
    groups.value = groupsOf(drawn)
    marks.value = marksOf(drawn)
  }

  /** The names of the groups that still lack a value; "" when the product can be ordered. */
  const missingSpecs = (): string => missingNames(groups.value, marks.value)

  /** Loads the product of the choice: the one that was opened, before there is any. */
  const load = (): Promise<LoadOutcome> => loader.load(groups.value.length ? SpecData.value : '')
  watch(
    loader.product,
    (product) => {
      if (!product) return
      drawGroups(product)
      loadedSpecData.value = SpecData.value
    },
    { flush: 'sync' },
  )

  async function refresh(choice: string): Promise<void> {
    const drawn = await loader.loadGroups(choice)
    if (drawn) drawGroups(drawn)
  }

  async function tap(group: SpecGroup, value: SpecValue): Promise<void> {
    if (!value.isrelease && !session.IsCanSelectNoActiveProductSpec) return
    marks.value = tapValue(marks.value, group.id, value)
    if (value.iscustom) {
      const materialId = materials.value.get(group.id)?.id
      customising.value = { group, value, SpecData: SpecData.value, materialId }
    }
    if (missingSpecs()) return refresh(SpecData.value)
    onComplete?.()
    await load()
  }

  /** Starts over, with nothing chosen. */
  function clearChoice(): Promise<void> {
    marks.value = new Map()
    return refresh('')
  }

  function takeMaterial(group: string, material: { id: string; name: string }): void {
    materials.value = new Map(materials.value).set(group, material)
  }

  /** Forgets the choice, for another product in the same place. */
  function reset(): void {
    groups.value = []
    marks.value = new Map()
    materials.value = new Map()
    loadedSpecData.value = undefined
    customising.value = undefined
  }

  return proxyRefs({
    groups,
    marks,
    materials,
    customising,
    SpecData,
    isLoaded,
    specText: computed(() => specTextOf(groups.value, marks.value)),
    customSpecs: computed(() => customSpecsOf(groups.value, marks.value, materials.value)),
    lacksMaterial: computed(() => lacksMaterial(groups.value, marks.value, materials.value)),
    missingSpecs,
    load,
    tap,
    clearChoice,
    takeMaterial,
    reset,
  })
}

export type SpecChoice = ReturnType<typeof useSpecChoice>
