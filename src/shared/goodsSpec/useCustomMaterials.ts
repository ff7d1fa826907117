/*
 * Loads the materials for a made-to-measure value and hands the picked one back to the
 * specification choice. A change of `customising` starts the request, its reply fills the shared
 * refs and opens the panel, and `takeMaterial` stores the pick and closes it.
 */
import { computed, proxyRefs, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetCustomProductData, type CustomProductData } from '@/platform/goods.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { ChosenGoods } from './chosenGoods.ts'
import type { CustomValue, SpecChoice } from './useSpecChoice.ts'

type Material = CustomProductData['SpecDataList'][number]

/** A product whose specifications are chosen. */
export interface SpecSource {
  choice: SpecChoice
  chosen: Pick<ChosenGoods, 'productId' | 'ownerId'>
}

/** What a value that is made to measure can be made of. Tapping such a value opens it. */
export function useCustomMaterials(goods: SpecSource, customising: Ref<CustomValue | undefined>) {
  const { session } = usePage()
  const shown = shallowRef(false)
  const data = shallowRef<CustomProductData>()
  const chosenId = shallowRef<string>()
  const openedAt = shallowRef(0)

  async function loadMaterials(): Promise<void> {
    const asked = customising.value
    if (!asked) return
    const reply = await GetCustomProductData({
      dbkey: session.dbkey,
      ManufacturersId: session.manufacturersId,
      pid: goods.chosen.productId,
      SpecData: asked.SpecData,
      affid: goods.chosen.ownerId,
      custmerId: session.isStaffOrder ? '' : (session.SystemUserId ?? ''),
      specNameId: asked.group.id,
    })
    // Another value may have been opened, or this one closed, during the request; its late reply
    // must not replace what is shown now.
    if (reply.failed || asked !== customising.value) return
    if (!reply.data) return toast('暂无数据')
    data.value = reply.data
    // Preselects the material taken earlier. If the list lacks it, `chosen` is undefined and
    // `takeMaterial` asks for a pick.
    chosenId.value = asked.materialId
    openedAt.value = Date.now()
    shown.value = true
  }
  // Not immediate: a value already set at setup loads nothing.
  watch(customising, loadMaterials)

  const chosen = computed<Material | undefined>(() =>
    data.value?.SpecDataList.find(({ IdStr }) => IdStr === chosenId.value),
  )
  /** Pictures are replaced under their old names: each opening asks for them anew. */
  const picture = computed(() => {
    // Opened at 5, "a.jpg" becomes "a.jpg?t=5" and "a.jpg?w=2" becomes "a.jpg?w=2&t=5".
    const address = chosen.value?.SpecImgUrl
    return address && `${address}${address.includes('?') ? '&' : '?'}t=${openedAt.value}`
  })

  function takeMaterial(): void {
    const group = customising.value?.group.id
    if (!chosen.value || !group) return toast('请选择定制材质')
    goods.choice.takeMaterial(group, { id: chosen.value.IdStr, name: chosen.value.Value })
    shown.value = false
  }

  return proxyRefs({ shown, data, chosenId, chosen, picture, takeMaterial })
}
