/** Pages that only tests and benchmarks open: see `tests/pages/`. */
declare module '../src/phone/pages.ts' {
  interface PageLaunch {
    bench: { number?: number }
    benchRoutes: undefined
    device: undefined
    goodsSpec: { cid?: string; ids: string }
    look: { part?: string; columns?: number; count?: number; html?: string }
    services: undefined
    shoppingList: { promotionMainId?: string }
    views: {
      n?: number
      record?: { name: string }
      leaves?: boolean
      fails?: boolean
      over?: string
      framed?: boolean
    }
  }
}
export {}
