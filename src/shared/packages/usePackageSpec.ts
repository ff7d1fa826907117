import { computed, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { RestReply } from '@/platform/call.ts'
import type { SpecGroups, SpecValue } from '@/platform/goods.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import {
  groupsOf,
  marksOf,
  specDataOf,
  tapValue,
  type Marks,
  type SpecGroup,
} from '@/shared/goodsSpec/choice.ts'

/** What the popup shows of goods, wherever their package comes from. */
export interface PackageSpecProduct extends Partial<SpecGroups> {
  ProductIdStr: string
  ProductName: string
  UnitName: string
  ModelNum?: string
  ImgUrl?: string
  ImgNameUrl?: string
}

/**
 * The specifications of goods in a package, which `PackageSpecSheet` shows. Each tap asks the platform for the product
 * that it leads to: `ask` gets the choice, and the product that was shown before.
 */
export function usePackageSpec<Product extends PackageSpecProduct>(
  ask: (SpecData: string, former: Product | undefined) => Promise<RestReply<Product>>,
) {
  const shown = shallowRef(false)
  const product = shallowRef<Product>()
  const marks = shallowRef<Marks>(new Map())
  const loading = shallowRef(false)
  const failure = shallowRef('')
  const groups = computed(() => groupsOf(product.value ?? {}))
  const isChosen = ({ id }: SpecGroup) => marks.value.has(id)
  /** The first group without a value; "" when the product is settled. */
  const missing = computed(() => groups.value.find((group) => !isChosen(group))?.name ?? '')
  const chosen = computed(() =>
    groups.value.flatMap(
      ({ id, values }) => values.find((one) => one.id === marks.value.get(id))?.value ?? [],
    ),
  )
  const begin = useNewest()

  async function load(SpecData: string): Promise<void> {
    const isNewest = begin()
    loading.value = true
    failure.value = ''
    const { Result, BizData, Message } = await ask(SpecData, product.value)
    if (!isNewest()) return
    loading.value = false
    if (Result && BizData) product.value = BizData
    else failure.value = Message || '加载失败，请稍后重试'
    if (failure.value && product.value) toast(failure.value)
    // The marks follow the loaded product, also after a failure: that is what would be bought.
    const { SpecNameList = [], ProductSpecdateList = [] } = product.value ?? {}
    const isReadable = SpecNameList.length === ProductSpecdateList.length
    if (!isReadable) toast('规格格式异常')
    marks.value = isReadable ? marksOf(product.value ?? {}) : new Map()
  }

  return proxyRefs({
    shown,
    product,
    groups,
    marks,
    missing,
    /** The chosen values by name. */
    chosen,
    loading,
    failure,
    /** Opens the popup for other goods. */
    open(): Promise<void> {
      product.value = undefined
      marks.value = new Map()
      shown.value = true
      return load('')
    },
    retry: () => load(''),
    async tap(group: SpecGroup, value: SpecValue): Promise<void> {
      if (!value.isrelease) return
      marks.value = tapValue(marks.value, group.id, value)
      await load(specDataOf(groups.value, marks.value).replace(/^,$/, ''))
    },
  })
}

export type PackageSpec = ReturnType<typeof usePackageSpec<PackageSpecProduct>>
