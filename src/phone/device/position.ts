import { toMapCoordinates, type Coordinates } from './mapCoordinates.ts'

export interface Position {
  coords: Coordinates
}

/** The user, or the system in the user's name, doesn't let the app locate the phone. */
export const positionRefused = 22

export class PositionFailure extends Error {
  constructor(readonly code: number) {
    super(`The position failed: ${code}`)
  }
}

const timeout = 15_000
const tookTooLong = { code: 3 }

/** The phone's position, in the coordinates of Chinese maps. Throws a `PositionFailure`. */
export async function locate(): Promise<Position> {
  let timer: ReturnType<typeof setTimeout> | undefined
  try {
    const { coords } = await Promise.race([
      import('@capacitor/geolocation').then(({ Geolocation }) =>
        Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: timeout }),
      ),
      // Some browsers inside other apps never answer.
      new Promise<never>((_, reject) => (timer = setTimeout(() => reject(tookTooLong), timeout + 5000))),
    ])
    return { coords: toMapCoordinates(coords) }
  } catch (error) {
    throw new PositionFailure(failureCode(error))
  } finally {
    clearTimeout(timer)
  }
}

function failureCode(error: unknown): number {
  const code = error && typeof error === 'object' && 'code' in error ? error.code : undefined
  // In browsers the code is a number; in the app's plugin it is a text that ends with one.
  const isRefused = code === 1 || code === 'OS-PLUG-GLOC-0003' || code === 'OS-PLUG-GLOC-0008'
  return isRefused ? positionRefused : Number(/\d+$/.exec(String(code))?.[0] ?? 0)
}
