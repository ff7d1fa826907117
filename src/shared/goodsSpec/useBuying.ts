import { toast } from '@/phone/dialogs.ts'
import { launchQuery } from '@/phone/launch.ts'
import { CheckRobProductMaxOrMinCount } from '@/platform/cart.ts'
import { checkSalePressQty } from '@/platform/goods.ts'
import { addToCart } from '@/shared/cart/cartCalls.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { openConfirmation } from '@/shared/cart/openConfirmation.ts'
import type { AddedLine } from '@/shared/cart/remark.ts'
import { tellUnsureCart } from '@/shared/cart/unsureCart.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { stepPage } from '@/shared/steps/steps.ts'
import { quantityRefusal } from '@/shared/product/orderRules.ts'
import { useHasLeft } from '@/kit/page/useHasLeft.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { buyNowEntry, cartRefusal, checkLine, purchaseRefusal, reserveEntry } from './buyRules.ts'
import { withMaterial } from './choice.ts'
import { ownPopup } from './mallChecks.ts'
import { shoppingListOf } from './offer.ts'
import { priceChanged, priceOf } from './price.ts'
import { grownLines, useCartLines } from './useCartLines.ts'
import type { SpecProduct } from './useSpecProduct.ts'
import { keepVisitorsChoice } from './visitorsChoice.ts'

export interface BuyingOptions {
  /** Checks of a page's own, in place of the usual ones: why goods can't go into the cart. */
  refusal?: (goods: SpecProduct) => string | undefined
  /** Adds to the cart, in place of the usual call. */
  add?: typeof addToCart
  /** After goods went into the cart: with their line, where it is known. */
  onAdded?: (productId: string, line: AddedLine | undefined) => void
  /** What the detail page hands on to order confirmation. */
  toConfirmation?: () => { isSalePress?: string; promotionMainId?: string }
}

/**
 * Adding to the cart, buying at once and reserving, for what is chosen in `goods`. Each settles with its outcome, so
 * that a `BusyButton` can wait for it.
 */
export function useBuying(
  goods: SpecProduct,
  { refusal: ownRefusal, add = addToCart, onAdded, toConfirmation }: BuyingOptions = {},
) {
  const { view, session, side, checkOwnAccount } = usePage()
  const { place } = goods.options
  const cart = useCartLines(goods)

  /** Who has left the page isn't taken to an order any more. */
  const hasLeft = useHasLeft()

  /** Whether the choice can be bought: complete, loaded, and at the price that the customer has seen. Says why not. */
  async function isReady(): Promise<boolean> {
    // Settles a quantity that is still being typed.
    closeKeyboard()
    const missing = goods.choice.missingSpecs()
    if (missing) {
      toast(`请选择${missing}`)
      return false
    }
    if (!mayBuy()) return false
    const seen = price()
    const isComing = goods.loading
    if (!goods.choice.isLoaded || !(await goods.isOwned())) {
      if ((await goods.load()) !== 'shown' || !(await goods.isOwned())) return false
      // Goes on without asking only if the product was already loading at the tap, and its price is the same.
      if (!isComing || price() !== seen) {
        toast('已更新为所选规格，请核对价格后再提交')
        return false
      }
    }
    if (price() === seen) return goods.choice.isLoaded
    toast(priceChanged)
    return false
  }
  const price = () => priceOf(goods, session)

  /** Whether the user may buy. Visitors log in first, and go on from a list's popup to the product's page. */
  function mayBuy(): boolean {
    if (!session.isGuest || place === 'detail' || ownPopup(view.page)) return checkOwnAccount()
    const { productId: Pid, unitId } = goods.chosen
    keepVisitorsChoice({ of: Pid, Pid, quantity: goods.quantity, unitId })
    return checkOwnAccount({ page: `${side}/${stepPage(view, 'product')}`, query: launchQuery({ Pid }) })
  }

  function isWithinLimits(): boolean {
    const refusal = quantityRefusal(goods.chosen)
    if (!refusal) return true
    toast(refusal.message)
    goods.quantity = refusal.quantity
    return false
  }

  /** A quantity of 0 becomes 1. False on a product's page, for the customer to check. */
  function isSomeQuantity(): boolean {
    if (goods.quantity > 0) return true
    goods.quantity = 1
    if (place === 'popup') return true
    toast('数量不能为0')
    return false
  }

  function isRefused(reason = ''): boolean {
    if (reason) toast(reason)
    return reason !== ''
  }

  /** Adds to the cart, or to the shopping list of the product's promotion. Who goes on or back at once still has it. */
  function addChosen(): Promise<boolean> {
    const adding = addToBasket()
    view.outlast(adding)
    return adding
  }

  async function addToBasket(): Promise<boolean> {
    closeKeyboard()
    // `ownRefusal` goes first: goods off the shelf never get ready, and it says why.
    if (isRefused(ownRefusal?.(goods)) || !(await isReady()) || !goods.product) return false
    if (isRefused(ownRefusal ? ownRefusal(goods) : cartRefusal(goods.product, goods.choice.lacksMaterial)))
      return false
    if (!isSomeQuantity() || (!ownRefusal && !isWithinLimits())) return false

    const { productId, count, unitId, customSpecs } = goods.chosen
    const promotionMainId = shoppingListOf(goods.product, session)
    // The cart before adding: the difference is what was added.
    const former = cart.lines ?? (await cart.loadLines())
    const reply = await add(
      { dbkey: session.dbkey, customerId: session.customerId, promotionMainId },
      { pid: productId, count, unitId, CustomSpecs: withMaterial(customSpecs) },
    )
    if (!reply.Result && !reply.failed) {
      toast(reply.Message || '加入购物车失败，请稍后重试')
      return false
    }
    const lines = await cart.loadLines()
    const grown = former && lines ? grownLines(former, lines) : []
    cartChanged(view)
    // A request without an answer may have been carried out: the cart itself knows.
    if (reply.failed && !grown.length) {
      void tellUnsureCart()
      return false
    }
    toast(promotionMainId ? '已加入购物清单' : '已加入购物车')
    const line = grown.find(({ ProductIdStr }) => ProductIdStr === productId)
    onAdded?.(productId, line && { IdStr: line.IdStr, promotionMainId })
    return true
  }

  async function buyNow(): Promise<void> {
    if (!(await isReady()) || !goods.product) return
    const needsAccessories = await goods.matches.hasAccessories()
    if (needsAccessories === undefined || hasLeft()) return
    if (needsAccessories) return goods.matches.goRecommendAll()
    const unsold = purchaseRefusal(goods.product, session)
    if (unsold) return toast(unsold)
    if (!isSomeQuantity() || !isWithinLimits()) return
    const { chosen, product } = goods
    const reply = await CheckRobProductMaxOrMinCount({
      dbkey: session.dbkey,
      customerId: session.customerId,
      proinfojson: [checkLine(chosen)],
    })
    if (hasLeft()) return
    if (!reply.Result)
      return reply.command === 'Refresh' ? view.reload() : toast((!reply.failed && reply.Message) || '失败')
    const promotion = (product.IsMultiActivity && product.PromotionContent?.PromotionId) || ''
    const activeId = place === 'detail' ? promotion : undefined
    await openConfirmation(view, {
      from: 'sale',
      saleData: [buyNowEntry(chosen, activeId)],
      ...toConfirmation?.(),
    })
  }

  /** Reserves goods of a presale or flash sale, and opens order confirmation. */
  async function reserve(): Promise<void> {
    if (!(await isReady()) || goods.product?.SoldPercent === 100) return
    const { chosen } = goods
    const reply = await checkSalePressQty({
      dbkey: session.dbkey,
      customerId: session.customerId,
      salePressId: chosen.saleId,
      saleCount: String(chosen.count),
    })
    if (hasLeft()) return
    if (reply.failed || reply.empty) return toast('预定失败')
    if (!reply.Result) {
      const left = reply.ReturnObj ?? goods.quantity
      goods.quantity = Math.max(0, Number(left) || 0)
      return toast(reply.Message || '预定失败')
    }
    await openConfirmation(view, {
      from: 'sale',
      saleData: [reserveEntry(chosen)],
      ...toConfirmation?.(),
      isSalePress: 'productlist',
    })
  }

  return { cart, isReady, addChosen, buyNow, reserve }
}

export type Buying = ReturnType<typeof useBuying>
