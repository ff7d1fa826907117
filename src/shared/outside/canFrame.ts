import { isWrapped } from '@/phone/device/app.ts'

/**
 * Whether other sites may stand in a frame of ours. In an app from a store they could reach its bridge to the phone from
 * there, so they open in the system's browser.
 */
export const canFrame = (): boolean => !isWrapped()
