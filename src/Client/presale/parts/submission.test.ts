/*
 * Runs presale submissions against a sample platform that listens on a port of its own, with calls
 * to a made-up host redirected there. All tests share this platform: its cart is emptied before
 * each of them, but its orders pile up, so order counts are compared with one taken beforehand. A
 * lost answer or failed call is set up just before the submission that is to meet it.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'

/**
 * The settings must stand before the dynamic imports below, as a module may read them while it
 * loads.
 */
const host = vi.hoisted(() => {
  const host = 'https://platform.example'
  Object.assign(globalThis, { settings: { integralUrl: host + '/api' } })
  return host
})
const { SamplePlatform } = await import('../../../../demo/index.ts')
const { curtain, sheer } = await import('../../../../demo/samples.ts')
const Presell = await import('@/platform/PresellOrder.ts')
const { changedEntry, placedGoods } = await import('./entries.ts')
const { presellSubmission } = await import('./submission.ts')

const platform = new SamplePlatform()

beforeAll(async () => {
  const address = await platform.listen(0, (_, response) => response.end())
  // Taken before the stub replaces it; otherwise the stub would call itself without end.
  const { fetch } = globalThis
  vi.stubGlobal('fetch', (url: URL, init: RequestInit) => fetch(String(url).replace(host, address), init))
  vi.stubGlobal('localStorage', { getItem: (key: string) => (key === 'token' ? 'T' : null) })
  vi.stubGlobal('location', { pathname: '/' })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  platform.tokens.add('T')
  platform.state.tokens.set(
    'T',
    platform.state.accounts.find(({ Account }) => Account === 'kehu')!,
  )
})
afterAll(async () => {
  vi.unstubAllGlobals()
  await platform.close()
})
beforeEach(() => {
  platform.state.presellCart = []
})

const cart = async () => (await Presell.GetCartList({})).BizData!.CartList!
const add = (ProductId: string, UnitId = '') =>
  Presell.AddCart({ ProductId, UnitId, UnitCount: '3', OpType: 0 })

it('a line in boxes is submitted at the price of a box, and changed at the price of a piece', async () => {
  await add(curtain)
  const [line] = await cart()
  // The sample curtain lists its smallest unit first, and changedEntry relies on that place for
  // its price.
  const [piece, box] = line!.UnitList!
  await Presell.UpdateCart({
    CartId: line!.IdStr,
    UnitId: box!.IdStr,
    UnitCount: '3',
    Conversion: String(box!.Conversion),
    Remark: '',
    OpType: Presell.PresellCartOpType.unit,
  })

  const placed = await presellSubmission()(await cart(), '年前到货')
  expect(placed).toMatchObject({ Result: true })
  expect(platform.sent(Presell.AddPresellOrder).at(-1)).toMatchObject({
    OrderId: '0',
    ProductList: [{ Price: box!.Price, UnitCount: '3', Conversion: String(box!.Conversion) }],
  })
  expect(await cart()).toEqual([])

  const orderId = placed.BizData!.IdStr
  const order = (await Presell.GetOrderData({ orderId })).BizData!
  expect(order).toMatchObject({ Remark: '年前到货', NewSumPrice: box!.Price * 3 })
  // The line stays in boxes and only its count becomes 5, yet the price sent is that of one piece.
  const ProductList = placedGoods(order.ProductList).map((line) => changedEntry({ ...line, UnitCount: 5 }))
  expect(ProductList).toMatchObject([{ Price: piece!.Price, UnitId: box!.IdStr }])
  expect(await Presell.EditPresellOrder({ OrderId: orderId, Remark: '', ProductList })).toMatchObject({
    Result: true,
  })
  expect((await Presell.GetOrderData({ orderId })).BizData).toMatchObject({ ProductUnitCount: 5 })
})

it('an order whose answer got lost is found, not made again', async () => {
  const submit = presellSubmission()
  await add(curtain)
  const lines = await cart()
  const orders = platform.state.presellOrders.length

  // The platform makes the order but its reply is lost. The lines have left the cart by then, so
  // the look-up takes the newest order with one product.
  platform.loseAnswer(Presell.AddPresellOrder)
  const placed = await submit(lines, '')
  expect(placed).toMatchObject({ Result: true, BizData: { IdStr: platform.state.presellOrders[0]!.id } })
  expect(platform.state.presellOrders).toHaveLength(orders + 1)

  // The order is also found when the first look-up fails and the customer taps again.
  await add(curtain)
  const again = await cart()
  platform.loseAnswer(Presell.AddPresellOrder)
  // With the cart unreadable, the look-up ends as unknown, and the submission can only say that it
  // is unsure. The second tap sends the same lines and remark, so the order found is returned as
  // its own.
  platform.fail(Presell.GetCartList)
  expect(await submit(again, '')).toMatchObject({ Result: false, Message: /不确定/ })
  expect(await submit(again, '')).toMatchObject({ Result: true })
  // One order for each of the two lost answers; the repeated tap added none.
  expect(platform.state.presellOrders).toHaveLength(orders + 2)
})

it('other goods are never taken for an order whose answer got lost', async () => {
  const submit = presellSubmission()
  await add(curtain)
  const lost = await cart()
  const orders = platform.state.presellOrders.length
  platform.loseAnswer(Presell.AddPresellOrder)
  platform.fail(Presell.GetCartList)
  // Leaves the curtain order made but unconfirmed, which is the state that the next submissions
  // start from.
  await submit(lost, '')

  await add(sheer)
  const others = await cart()
  // On a screen that is older than the lost order, its lines still stand among the others.
  expect(await submit([...lost, ...others], '')).toMatchObject({ Result: false, Message: /已提交成功/ })
  // These lines share no id with the lost order, so they go out as an order of their own.
  expect(await submit(others, '')).toMatchObject({ Result: true })
  // The newest order comes first, so the sheer stands before the curtain.
  expect(platform.state.presellOrders.map(({ lines }) => lines[0]!.product).slice(0, 2)).toEqual([
    sheer,
    curtain,
  ])
  expect(platform.state.presellOrders).toHaveLength(orders + 2)
})

it('fifty lines are submitted, one more is refused, and so is none', async () => {
  await add(curtain)
  const [line] = await cart()
  const submit = presellSubmission()
  const sent = platform.sent(Presell.AddPresellOrder).length
  expect(await submit([{ ...line!, Release: false }], '')).toMatchObject({ Message: '请选中你要提交的商品' })
  expect(await submit(Array(51).fill(line), '')).toMatchObject({ Message: '预售单最多可选50个商品' })
  // Both refusals came before any request, so the number of orders sent is unchanged.
  expect(platform.sent(Presell.AddPresellOrder)).toHaveLength(sent)
  // The same line fills all fifty places, since only the number of ticked lines counts for the
  // limit.
  expect(await submit(Array(50).fill(line), '')).toMatchObject({ Result: true })
})
