/** Gives the videos of an article a picture to show before they play: their first frame. */
export async function addVideoPosters(article: HTMLElement): Promise<void> {
  await Promise.all(
    [...article.querySelectorAll('video')].map(async (video) => {
      // The catch sits inside the loop: one video that fails keeps what it had, and the others
      // still get their posters.
      try {
        video.poster = await firstFrame(video.currentSrc || video.src)
      } catch (error) {
        console.warn(`No poster for ${video.currentSrc || video.src}`, error)
      }
    }),
  )
}

async function firstFrame(source: string): Promise<string> {
  const video = document.createElement('video')
  // Has to be set before the source. Without it, a video from another origin would taint the
  // canvas, and `toDataURL` would throw.
  video.crossOrigin = 'anonymous'
  video.muted = true
  video.playsInline = true
  video.preload = 'auto'
  try {
    await until(video, 'loadeddata', () => (video.src = source))
    // The very first frame is often black.
    await until(video, 'seeked', () => (video.currentTime = 0.1))
    // The frame's size is known by now, because `loadeddata` comes after the metadata. A canvas
    // left at its default of 300 × 150 would crop or pad the picture.
    const surface = document.createElement('canvas')
    surface.width = video.videoWidth
    surface.height = video.videoHeight
    surface.getContext('2d')?.drawImage(video, 0, 0)
    return surface.toDataURL('image/png')
  } finally {
    // Ends the download.
    video.removeAttribute('src')
    video.load()
  }
}

function until(video: HTMLVideoElement, event: 'loadeddata' | 'seeked', start: () => void): Promise<void> {
  return new Promise((resolve, reject) => {
    video.addEventListener(event, () => resolve(), { once: true })
    video.addEventListener('error', () => reject(video.error ?? new Error('The video has no source.')), {
      once: true,
    })
    // Starts last, when both listeners are in place, so neither event can be missed.
    start()
  })
}
