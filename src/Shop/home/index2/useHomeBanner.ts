/*
 * Loads banner pictures in three requests, each of which needs ids from the answer before it: the
 * first page, its first banner floor, then that floor's items. Every way out returns the latest
 * reply together with an items list.
 */
import { GetFloorDetailDataFillList, GetFloorListNew, GetFloorPageList } from '@/platform/FloorPage.ts'
import type { FloorItem } from '@/platform/floor.ts'
import { floorLooks, itemsShown } from '@/shared/floors/looks.ts'
import { useRecord } from '@/kit/page/useRecord.ts'

/** The pictures of the first banner that the decorated home has. */
export function useHomeBanner() {
  async function ask() {
    const none: readonly FloorItem[] = []
    const pages = await GetFloorPageList({})
    const pageId = pages.BizData?.[0]?.IdStr
    // Spreading the reply keeps its Result, so a failure still differs from a home without pages.
    if (!pages.Result || !pageId) return { ...pages, items: none }
    const floors = await GetFloorListNew({ pageId })
    // Floors with a TemplateId that floorLooks lacks are passed over.
    const banner = floors.BizData?.find(({ TemplateId }) => floorLooks.get(TemplateId)?.kind === 'banner')
    if (!floors.Result || !banner) return { ...floors, items: none }
    const { ManufacturersId: floorAffidataId, IdStr: floorid } = banner
    const filled = await GetFloorDetailDataFillList({
      pageId,
      floorAffidataId,
      floorid,
      flag: false,
      source: 2,
    })
    return { ...filled, items: itemsShown(filled.BizData ?? [], banner) }
  }
  return useRecord(ask, ({ items }) => items)
}
