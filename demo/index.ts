import { Platform } from './platform.ts'
import { serveCart } from './services/cart.ts'
import { serveDevice } from './services/device.ts'
import { serveLogin } from './services/login.ts'
import { serveMessages } from './services/messages.ts'
import { serveProducts } from './services/products.ts'
import { serveRegions } from './services/region.ts'
import { serveSettings } from './services/settings.ts'
import { sampleState, type State } from './state.ts'

/** The stand-in platform with its sample data. */
export class SamplePlatform extends Platform {
  readonly state: State = sampleState()

  constructor() {
    super()
    serveLogin(this, this.state)
    serveDevice(this)
    serveMessages(this)
    serveRegions(this)
    serveProducts(this, this.state)
    serveCart(this, this.state)
    serveSettings(this, this.state)
  }
}
