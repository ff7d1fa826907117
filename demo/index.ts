import { Platform } from './platform.ts'
import { serveAddresses } from './services/addresses.ts'
import { serveCart } from './services/cart.ts'
import { serveCoupons } from './services/coupons.ts'
import { serveDetail } from './services/detail.ts'
import { serveFilters } from './services/filters.ts'
import { serveHome } from './services/home.ts'
import { serveInvoices } from './services/invoices.ts'
import { serveLogin } from './services/login.ts'
import { serveMessages } from './services/messages.ts'
import { serveMine } from './services/mine.ts'
import { serveOrders } from './services/orders.ts'
import { servePayments } from './services/payments.ts'
import { servePlaces } from './services/places.ts'
import { serveProducts } from './services/products.ts'
import { serveSettings } from './services/settings.ts'
import { serveShare } from './services/share.ts'
import { keepSampleBooks } from './shop/sampleOrders.ts'
import { sampleState, type State } from './state.ts'

/** The stand-in platform with its sample data. */
export class SamplePlatform extends Platform {
  readonly state: State = sampleState()

  constructor() {
    super()
    keepSampleBooks(this.state)
    serveLogin(this, this.state)
    servePlaces(this)
    serveMessages(this)
    serveHome(this, this.state)
    serveProducts(this, this.state)
    serveFilters(this, this.state)
    serveDetail(this, this.state)
    serveMine(this, this.state)
    serveShare(this, this.state)
    serveCart(this, this.state)
    serveCoupons(this, this.state)
    serveOrders(this, this.state)
    servePayments(this, this.state)
    serveAddresses(this, this.state)
    serveInvoices(this, this.state)
    serveSettings(this, this.state)
  }
}
