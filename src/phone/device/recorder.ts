export interface Recording {
  /** Stops recording. Fails when the sound can't be converted to AMR. */
  finish: () => Promise<Blob>
  cancel: () => void
}

/** Records the microphone. Fails where there is none, or where it may not be used. */
export async function startRecording(): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true })
  const recorder = new MediaRecorder(stream)
  const parts: Blob[] = []
  recorder.ondataavailable = ({ data }) => void parts.push(data)
  recorder.start()

  function stop(): Promise<void> {
    for (const track of stream.getTracks()) track.stop()
    if (recorder.state === 'inactive') return Promise.resolve()
    return new Promise((resolve) => {
      recorder.onstop = () => resolve()
      recorder.stop()
    })
  }

  return {
    cancel: () => void stop(),
    async finish() {
      await stop()
      return asAmr(new Blob(parts, { type: recorder.mimeType }))
    },
  }
}

/** Converts a recording to AMR: the platform's speech recognition takes nothing else, and browsers don't record it. */
async function asAmr(sound: Blob): Promise<Blob> {
  const { default: AmrRecorder } = await import('benz-amr-recorder')
  const converter = new AmrRecorder()
  await converter.initWithBlob(sound)
  const amr = converter.getBlob()
  if (!amr) throw new Error('')
  return amr
}
