import {
  prepareZXingModule,
  purgeZXingModule,
  readBarcodes,
  type ReadInputBarcodeFormat,
} from 'zxing-wasm/reader'
import zxingReader from 'zxing-wasm/reader/zxing_reader.wasm?url'

export type CodeKind = 'QRCode' | 'EAN8' | 'EAN13' | 'Codabar' | 'Code39' | 'Code128'

// The library would load its binary part from another host.
const overrides = { locateFile: () => zxingReader }

/** Loads the binary part, without which no code is read. Fails without network, and can be tried again. */
export async function loadReader(): Promise<void> {
  try {
    await prepareZXingModule({ overrides, fireImmediately: true })
  } catch (error) {
    // Makes the library forget the failure: it would remember it for as long as the page lives.
    purgeZXingModule()
    throw error
  }
}

export interface Scanner {
  /** Reads on: after a code it waits, so that one code isn't read twice. */
  resume: () => void
  /** Shows what it sees, and reads none of it. */
  pause: () => void
  stop: () => void
  /** Missing where the camera has no light. */
  light?: (isOn: boolean) => Promise<void>
}

interface ScannerOptions {
  kinds: readonly CodeKind[]
  onRead: (text: string, kind: CodeKind) => void
}

/**
 * Shows the camera at the back in `video`, and reads the codes that it sees, once `loadReader` is done. Fails where there
 * is no camera.
 */
export async function startScanner(
  video: HTMLVideoElement,
  { kinds, onRead }: ScannerOptions,
): Promise<Scanner> {
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
  })
  const stop = () => {
    isOpen = isReading = false
    for (const track of stream.getTracks()) track.stop()
    video.srcObject = null
  }
  let isOpen = true
  let isReading = false
  let isLooping = false
  const frame = document.createElement('canvas')
  const pen = frame.getContext('2d', { willReadFrequently: true })

  async function look(): Promise<void> {
    if (!pen || !video.videoWidth) return
    frame.width = video.videoWidth
    frame.height = video.videoHeight
    pen.drawImage(video, 0, 0)
    const formats = kinds as readonly ReadInputBarcodeFormat[]
    const [code] = await readBarcodes(pen.getImageData(0, 0, frame.width, frame.height), {
      formats: [...formats],
      maxNumberOfSymbols: 1,
    })
    if (!code || !isReading) return
    isReading = false
    const { text, kind } = readCode(code)
    onRead(text, kind)
  }

  function resume(): void {
    if (!isOpen) return
    isReading = true
    if (!isLooping) void readOn()
  }

  async function readOn() {
    isLooping = true
    try {
      while (isReading) {
        await look()
        // Leaves the phone time to draw.
        await new Promise((next) => setTimeout(next, 80))
      }
    } finally {
      isLooping = false
    }
  }

  try {
    video.srcObject = stream
    await video.play()
  } catch (error) {
    stop()
    throw error
  }
  resume()
  return { resume, pause: () => (isReading = false), stop, light: lightOf(stream) }
}

/** The first code in a picture file; undefined when there is none. Needs `loadReader` as well. */
export async function readPicture(
  picture: Blob,
  kinds: readonly CodeKind[],
): Promise<{ text: string; kind: CodeKind } | undefined> {
  const formats = [...(kinds as readonly ReadInputBarcodeFormat[])]
  const [code] = await readBarcodes(picture, { formats, maxNumberOfSymbols: 1 })
  return code && readCode(code)
}

function readCode({ text, format }: { text: string; format: string }) {
  const kind = format as CodeKind
  return { text: kind === 'Codabar' ? withoutGuards(text) : text, kind }
}

/** The letters with which a Codabar begins and ends are no part of what it says. */
const withoutGuards = (text: string) => text.replace(/^[A-D](.*)[A-D]$/i, '$1')

function lightOf(stream: MediaStream): Scanner['light'] {
  const [camera] = stream.getVideoTracks()
  // TypeScript's types don't have the camera's light (`torch`) yet.
  const can = camera?.getCapabilities?.() as { torch?: boolean } | undefined
  if (!camera || !can?.torch) return undefined
  return (isOn) => camera.applyConstraints({ advanced: [{ torch: isOn } as MediaTrackConstraintSet] })
}
