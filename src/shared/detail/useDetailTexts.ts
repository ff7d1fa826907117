import { proxyRefs, shallowRef, watch } from 'vue'
import type { Attachment } from '@/platform/goods.ts'
import { GetAttachList, GetProductDescription } from '@/platform/QorvWebService.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** What arrives after the product: its files and its long description. */
export function useDetailTexts({ goods }: { goods: { product: { IdStr: string } | undefined } }) {
  const { session } = usePage()
  const { ParentmanufacturersId: mid, manufacturersId: ManufacturersId, dbkey } = session
  const files = shallowRef<Attachment[]>([])
  const description = shallowRef('')

  async function loadFile(itemId: string): Promise<Attachment[]> {
    // A visitor names no tenant.
    if (!dbkey) return []
    const query = { dbkey, itemId, category: '2', flag: '', ManufacturersId, isAffId: false } as const
    const { data } = await GetAttachList(query)
    return Array.isArray(data) ? data : []
  }

  watch(
    () => goods.product,
    async (product) => {
      if (!product) {
        // Another one is coming, which these don't belong to.
        files.value = []
        description.value = ''
        return
      }
      const found = await loadFile(product.IdStr)
      if (product !== goods.product) return
      files.value = found
      const { data, failed } = await GetProductDescription({ mid, pid: product.IdStr })
      if (product === goods.product && !failed) description.value = data ?? ''
    },
    { immediate: true },
  )

  return proxyRefs({ files, description })
}
