const timeout = 20_000

/** The first of the addresses that leads to a picture. Fails when none does. */
export async function loadPicture(...addresses: (string | undefined)[]): Promise<HTMLImageElement> {
  for (const address of addresses) {
    const picture = address ? await load(address) : undefined
    if (picture) return picture
  }
  throw new Error(`No picture: ${addresses.join(', ')}`)
}

function load(address: string): Promise<HTMLImageElement | undefined> {
  return new Promise((resolve) => {
    const picture = new Image()
    const timer = setTimeout(() => resolve(undefined), timeout)
    const settle = (loaded?: HTMLImageElement) => {
      clearTimeout(timer)
      resolve(loaded)
    }
    // Without it the poster couldn't be saved.
    picture.crossOrigin = 'anonymous'
    picture.onload = () => settle(picture.naturalWidth ? picture : undefined)
    picture.onerror = () => settle()
    picture.src = address
  })
}
