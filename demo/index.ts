import { Platform } from './platform.ts'
import { serveLogin } from './services/login.ts'
import { sampleState, type State } from './state.ts'

/** The stand-in platform with its sample data. */
export class SamplePlatform extends Platform {
  readonly state: State = sampleState()

  constructor() {
    super()
    serveLogin(this, this.state)
  }
}
