/** Lets the picture of the goods around `tapped` fly into the cart of the tab bar, where both are to be seen. */
export function flyToCart(tapped: Element): void {
  const picture = tapped.closest('article')?.querySelector('img')
  // Where the browser lacks `checkVisibility`, no tab is found and nothing flies.
  const cart = [...document.querySelectorAll('[data-tab="Cart"]')].find((tab) => tab.checkVisibility?.())
  if (!picture || !cart || matchMedia('(prefers-reduced-motion: reduce)').matches) return

  // Rectangles are measured from the viewport; taking off the body's corner turns them into
  // offsets within the body.
  const screen = document.body.getBoundingClientRect()
  const from = picture.getBoundingClientRect()
  const to = cart.getBoundingClientRect()
  const flying = picture.cloneNode() as HTMLImageElement
  flying.alt = ''
  Object.assign(flying.style, {
    position: 'absolute',
    zIndex: '3000',
    left: `${from.left - screen.left}px`,
    top: `${from.top - screen.top}px`,
    width: `${from.width}px`,
    height: `${from.height}px`,
    borderRadius: '50%',
    objectFit: 'cover',
    pointerEvents: 'none',
  })
  document.body.append(flying)
  // The distance between the two centres: a picture at 20, 100 wide, and a cart at 300, 40 wide,
  // give 300 + 20 - 20 - 50 = 250.
  const x = to.left + to.width / 2 - from.left - from.width / 2
  const y = to.top + to.height / 2 - from.top - from.height / 2
  const flight = flying.animate(
    [
      { transform: 'scale(0.6)', opacity: 0.9 },
      { transform: `translate(${x}px, ${y}px) scale(0.08)`, opacity: 0.6 },
    ],
    { duration: 480, easing: 'cubic-bezier(0.5, -0.2, 0.9, 0.6)' },
  )
  // A cancelled flight never finishes, so both endings must remove the copy.
  flight.onfinish = flight.oncancel = () => flying.remove()
}
