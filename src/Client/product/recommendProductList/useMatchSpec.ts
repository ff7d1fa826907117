/*
 * Feeds the shared specification chooser with accessories, asking the platform for the one that
 * fits the chosen specification and the main product.
 */
import {
  GetPartMatchProductInfoForPop,
  type PartMatchPopInfo,
  type PartMatchProduct,
} from '@/platform/Product.ts'
import { usePackageSpec, type PackageSpecProduct } from '@/shared/packages/usePackageSpec.ts'

export type MatchSpecProduct = PartMatchPopInfo & PackageSpecProduct

/** The specifications of goods that match the main product. */
export function useMatchSpec(MainProductId: string, goods: () => PartMatchProduct | undefined) {
  return usePackageSpec<MatchSpecProduct>(async (SpecData, former) => {
    // The specification found last is the starting point; before there is one, the row in the list
    // is, and without either the ids are sent empty.
    const from = former ?? goods()
    const reply = await GetPartMatchProductInfoForPop({
      MainProductId,
      AffiliationId: from?.AffiliationId ?? '',
      ProductId: from?.IdStr ?? '',
      UnitId: from?.UnitIdStr ?? '',
      SpecData,
    })
    const { BizData: found } = reply
    // Adds the product id and name under the names the chooser's type uses; a reply without data
    // stays so.
    const BizData = found && {
      ...found,
      ProductIdStr: found.IdStr,
      ProductName: found.Name,
      UnitName: found.UnitName ?? '',
    }
    return { ...reply, BizData }
  })
}

export type MatchSpecChoice = ReturnType<typeof useMatchSpec>
