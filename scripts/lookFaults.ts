/**
 * Finds what looks wrong on a page: broken, cut-off and covered texts, and targets that no thumb hits. Runs in the
 * page, so it can use nothing from outside.
 */
export function lookFaults(): string[] {
  interface Box {
    left: number
    top: number
    right: number
    bottom: number
  }
  interface Text {
    element: Element
    text: string
    /** What shows of each line, as high as its characters. */
    lines: Box[]
  }

  // The checks below write into this set, which keeps the same finding from being listed twice.
  const found = new Set<string>()
  const screen: Box = { left: 0, top: 0, right: innerWidth, bottom: innerHeight }
  const controls = 'button, a[href], input, select, textarea, [role="button"], [role="tab"], [role="switch"]'
  const targets = `${controls}, [role="checkbox"], [role="radio"], .van-cell--clickable`

  // The constants above have to be set before these calls, because the nested functions read them.
  // The texts go on to `findCovered` with just those parts of their lines that no box cuts off.
  const texts = visibleTexts()
  findCovered(texts)
  findSmallTargets()
  findStretched()
  return [...found]

  function visibleTexts(): Text[] {
    const texts: Text[] = []
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
    while (walker.nextNode()) {
      const node = walker.currentNode
      const element = node.parentElement!
      const text = node.textContent!.trim()
      if (!text || element.closest('svg, script, style, textarea') || !isShown(element)) continue
      const range = document.createRange()
      range.selectNodeContents(node)
      // A range gives the shapes of the text itself, line by line, where the element would give
      // its whole box.
      const lines = linesOf([...range.getClientRects()])
      if (!lines.length) continue
      findBroken(element, text, lines)
      const { fontSize } = getComputedStyle(element)
      if (parseFloat(fontSize) < 12) found.add(`smaller than 12 px, ${fontSize}: ${short(text)}`)
      // A line that is hidden or off the screen gives undefined. A text without any line left
      // isn't checked for covers.
      const shown = lines.map((line) => whatShows(element, text, line)).filter((line) => line !== undefined)
      if (shown.length) texts.push({ element, text, lines: shown })
    }
    return texts
  }

  function isShown(element: Element): boolean {
    // Rows far below the fold have no shape yet.
    return element.checkVisibility({
      visibilityProperty: true,
      opacityProperty: true,
      contentVisibilityAuto: true,
    })
  }

  function linesOf(rects: DOMRect[]): Box[] {
    const lines: Box[] = []
    for (const { left, top, right, bottom } of rects) {
      if (right - left < 1) continue
      const last = lines.at(-1)
      // Pieces whose tops differ by less than 4 px belong to one line: tops of 100, 102 and 120
      // make two lines.
      if (last && Math.abs(last.top - top) < 4) last.right = Math.max(last.right, right)
      else lines.push({ left, top, right, bottom })
    }
    return lines
  }

  /** A word that stands in a column: "取" above "消". */
  function findBroken(element: Element, text: string, lines: Box[]): void {
    if (lines.length < 2 || getComputedStyle(element).writingMode !== 'horizontal-tb') return
    // An inline part of a longer sentence, such as a bold word, breaks along with the sentence and
    // isn't judged alone.
    if (getComputedStyle(element).display === 'inline' && element.parentElement!.textContent.trim() !== text)
      return
    // At most two characters a line on average, or at most four in total, count as broken. Ten
    // characters on five lines are reported, eleven are not.
    const length = text.replace(/\s+/g, '').length
    if (length <= lines.length * 2 || length <= 4)
      found.add(`broken into ${lines.length} lines: ${short(text)}`)
  }

  /** The part of a line that no box cuts off. Reports text that is cut off by mistake. */
  function whatShows(element: Element, text: string, line: Box): Box | undefined {
    const size = parseFloat(getComputedStyle(element).fontSize)
    // Takes off the blank space above and below the characters: a 20 px line with 14 px type loses
    // 3 px on either side. Cutting into that space harms nothing.
    const spare = Math.max(0, (line.bottom - line.top - size) / 2)
    const whole = { ...line, top: line.top + spare, bottom: line.bottom - spare }
    let rest = whole
    // `moves` means that a box passed on the way up scrolls or is transformed, `slides` that the
    // text can move sideways. Both silence findings that would be normal there.
    let moves = false
    let slides = false
    let position = ''
    // Climbs from the text outwards and narrows `rest` at each box that clips, so an outer box is
    // judged by what the inner ones have left.
    for (
      let box: Element | null = element;
      box && box !== document.documentElement;
      box = box.parentElement
    ) {
      const style = getComputedStyle(box)
      // A positioned element isn't clipped by boxes that it isn't positioned in.
      const applies =
        !position || style.position !== 'static' || style.transform !== 'none' || box === element
      // The box that the positioned element hangs on has been reached, so from here on boxes clip
      // again as usual.
      if (position && applies) position = ''
      if (applies && style.overflow !== 'visible' && style.display !== 'inline') {
        const edge = box.getBoundingClientRect()
        const clipped = {
          left: Math.max(rest.left, edge.left),
          top: Math.max(rest.top, edge.top),
          right: Math.min(rest.right, edge.right),
          bottom: Math.min(rest.bottom, edge.bottom),
        }
        const scrolls = (overflow: string) => overflow === 'auto' || overflow === 'scroll'
        const tiny = edge.right - edge.left < 3 || edge.bottom - edge.top < 3
        const lostWidth = rest.right - rest.left - Math.max(0, clipped.right - clipped.left)
        const lostHeight = rest.bottom - rest.top - Math.max(0, clipped.bottom - clipped.top)
        const width = rest.right - rest.left
        // What is hidden as a whole is so on purpose: the words of an icon.
        if (clipped.right - clipped.left < 4 || clipped.bottom - clipped.top < 2) return undefined
        if (!moves && !tiny) {
          // Losses of up to 2 px are tolerated. An ellipsis is accepted as long as half the width
          // stays: of 100 px, 60 are fine and 45 are reported. A price or number is reported in
          // either case, because a shortened one reads as another value.
          if (lostWidth > 2 && !scrolls(style.overflowX)) {
            if (style.textOverflow !== 'ellipsis') found.add(`cut off at the side: ${short(text)}`)
            else if (clipped.right - clipped.left < width / 2 || /^[¥\d.,]+$/.test(text))
              found.add(`hardly anything left before "…": ${short(text)}`)
          }
          const isClamped = style.webkitLineClamp !== 'none'
          // With 16 px type, a loss of more than 3 and less than 13 px is reported. Beyond that
          // the line is as good as hidden, as lines past the end of a box are.
          if (lostHeight > 3 && lostHeight < size - 3 && !scrolls(style.overflowY) && !isClamped)
            found.add(`cut off in its height: ${short(text)}`)
        }
        rest = clipped
        // Set after the checks, so it affects the boxes further out; this box's own scrolling was
        // considered above.
        if (scrolls(style.overflowX) || scrolls(style.overflowY)) moves = true
        if (scrolls(style.overflowX) && box.scrollWidth > box.clientWidth) slides = true
      }
      // Carousels, wheels and whatever else slides is beyond its window on purpose.
      if (style.transform !== 'none') moves = slides = true
      if (style.position === 'absolute' || style.position === 'fixed') position = style.position
    }
    // `whole` is the line before any clipping, so text beyond the screen is noticed even where a
    // box cuts it off. The second check uses `rest`, the part that shows, and wants 4 px of
    // distance from either side.
    if (!moves && (whole.left < -1 || whole.right > innerWidth + 1))
      found.add(`sticks out of the screen: ${short(text)}`)
    else if (!slides && (Math.abs(rest.left) < 4 || Math.abs(innerWidth - rest.right) < 4))
      found.add(`touches the edge of the screen: ${short(text)}`)
    return overlap(rest, screen)
  }

  function findCovered(texts: Text[]): void {
    const seen = texts.flatMap(({ element, text, lines }) =>
      lines.filter((line) => isOnTop(element, text, line)).map((line) => ({ element, text, line })),
    )
    seen.forEach((one, index) => {
      // Starting behind `index` compares each pair once.
      for (const other of seen.slice(index + 1)) {
        if (one.element === other.element) continue
        const both = overlap(one.line, other.line)
        // Lines may touch or overlap a little: the shared area has to be more than 7 px wide and
        // more than 3 px high.
        if (both && both.right - both.left > 7 && both.bottom - both.top > 3)
          found.add(`overlap: ${short(one.text)} and ${short(other.text)}`)
      }
    })
  }

  /** Whether the line can be read; tells when a thing of the same page lies over it. */
  function isOnTop(element: Element, text: string, line: Box): boolean {
    const y = (line.top + line.bottom) / 2
    // The line is probed at three points halfway up: one from 10 to 110 at 16, 60 and 104. A line
    // narrower than 12 px is probed at its middle three times.
    const reach = Math.min(6, (line.right - line.left) / 2)
    const covers = [line.left + reach, (line.left + line.right) / 2, line.right - reach].map((x) =>
      coverAt(element, x, y),
    )
    const cover = covers.find((one) => one)
    if (!cover) return true
    const isPopup = cover.closest(
      '.van-overlay, .van-popup, .drop, .phone-toast, .phone-waiting, .page-waiting',
    )
    // Two elements outside any view also count as being in the same one, since both lookups give
    // null.
    const sameView = cover.closest('.view') === element.closest('.view')
    if (!isPopup && sameView && !canMoveAway(element, cover))
      found.add(`covered by ${name(cover)}: ${short(text)}`)
    // One free point is enough for the line to count as readable and to take part in the search
    // for overlaps.
    return covers.some((one) => !one)
  }

  function coverAt(element: Element, x: number, y: number): Element | undefined {
    // The hits come topmost first. Reaching the element, something inside it or something around
    // it means that nothing opaque lies above.
    for (const hit of document.elementsFromPoint(x, y)) {
      if (hit.contains(element) || element.contains(hit)) return undefined
      const style = getComputedStyle(hit)
      // A background with less than half opacity lets the text through: an alpha of 0.3 doesn't
      // cover, 0.5 does.
      const isOpaque =
        !/^(transparent|rgba\(.*, 0(\.[0-4]\d*)?\))$/.test(style.backgroundColor) && style.opacity !== '0'
      if (isOpaque || hit.matches('img, canvas, video, iframe, .van-overlay')) return hit
    }
    return undefined
  }

  /** Content that scrolls comes out from under what floats. */
  function canMoveAway(element: Element, cover: Element): boolean {
    // The search ends at the first box that holds both. A scrolling box met before that holds the
    // text but not the cover, so scrolling brings the text out. Up to 24 px of scrolling is too
    // little to count.
    for (let box = element.parentElement; box; box = box.parentElement) {
      if (box.contains(cover)) return isSticky(cover, box)
      if (box.scrollHeight > box.clientHeight + 24 && /auto|scroll/.test(getComputedStyle(box).overflowY))
        return true
    }
    return false
  }

  /** Itself, or the bar that it stands in. */
  function isSticky(cover: Element, within: Element): boolean {
    // Stops below `within`: if that box itself were sticky, it would carry the text along with the
    // cover.
    for (let box: Element | null = cover; box && box !== within; box = box.parentElement)
      if (getComputedStyle(box).position === 'sticky') return true
    return false
  }

  function findSmallTargets(): void {
    // Both lists are filled before anything is reported, because the large target that excuses a
    // small one may come later in the document.
    const small: { words: string; size: string }[] = []
    const large: string[] = []
    for (const target of document.querySelectorAll(targets)) {
      if (!isShown(target) || target.matches(':disabled, [aria-disabled="true"]')) continue
      const { left, top, right, bottom } = target.getBoundingClientRect()
      const x = (left + right) / 2
      const y = (top + bottom) / 2
      // Tells whether a tap at this point does what the target does, also when a clickable box
      // around the target receives it. Points outside the screen hit nothing, so targets whose
      // middle is out of sight are skipped.
      const answers = (x: number, y: number) => {
        const hit = document.elementFromPoint(x, y)
        if (!hit) return false
        return target.contains(hit) || clicked(hit)?.contains(target)
      }
      if (!answers(x, y)) continue
      // Walks from the middle pixel by pixel, at most 22 steps, and so measures the area that
      // really answers, whatever the size of the box.
      const reach = (moveX: number, moveY: number) => {
        let steps = 0
        while (steps < 22 && answers(x + moveX * (steps + 1), y + moveY * (steps + 1))) steps++
        return steps
      }
      // The middle itself adds 1: 12 steps to the left and 11 to the right make 24, less than the
      // 30 wanted in both directions. The largest result is 45.
      const width = reach(-1, 0) + reach(1, 0) + 1
      const height = reach(0, -1) + reach(0, 1) + 1
      // Small ones at the edge of a scrolled area don't count: a part of them is hidden.
      if (Math.min(width, height) >= 30) large.push(name(target).replaceAll('"', ''))
      else if (!isCutByScrolling(target)) small.push({ words: name(target), size: `${width} × ${height}` })
    }
    for (const { words, size } of small) {
      // A small line of text is no fault when a large target, such as the picture beside it, does the same.
      if (!large.some((other) => other.length > 2 && words.includes(other)))
        found.add(`small for a thumb, ${size}: ${words}`)
    }
  }

  /** A picture as high as its row in place of its own shape. */
  function findStretched(): void {
    for (const picture of document.querySelectorAll<HTMLElement>('.picture')) {
      // The computed shape: a style sheet may override the one that the picture asks for.
      const [across = 1, down = 1] = getComputedStyle(picture).aspectRatio.split('/').map(Number)
      const { width, height } = picture.getBoundingClientRect()
      if (
        !picture.style.aspectRatio ||
        !isShown(picture) ||
        !overlap(picture.getBoundingClientRect(), screen)
      )
        continue
      // For a shape of "4 / 3", 200 × 150 fits, while 200 × 200 is 25% off and is reported; up to
      // 5% is tolerated. A shape of `auto` becomes NaN, for which the comparison is false, so
      // nothing is reported.
      if (Math.abs(width / height / (across / down) - 1) > 0.05)
        found.add(
          `stretched picture, ${Math.round(width)} × ${Math.round(height)}: ${name(picture.parentElement!)}`,
        )
    }
  }

  /** The nearest thing that answers a tap, also where only a listener of Vue's says so. */
  function clicked(element: Element): Element | undefined {
    for (let box: Element | null = element; box; box = box.parentElement) {
      // Vue keeps an element's listeners under a symbol of its own, which can be found here just
      // by its description.
      const mark = Object.getOwnPropertySymbols(box).find(({ description }) => description === '_vei')
      const listeners = mark && (box as unknown as Record<symbol, object>)[mark]
      if (box.matches(`label, ${targets}`) || (listeners && 'onClick' in listeners)) return box
    }
    return undefined
  }

  function isCutByScrolling(target: Element): boolean {
    const edge = target.getBoundingClientRect()
    for (let box = target.parentElement; box; box = box.parentElement) {
      // Boxes with `overflow: hidden` count as well as scrolling ones. A target may stick out by 1
      // px, which allows for rounding.
      if (getComputedStyle(box).overflow === 'visible') continue
      const around = box.getBoundingClientRect()
      if (edge.top < around.top - 1 || edge.bottom > around.bottom + 1) return true
      if (edge.left < around.left - 1 || edge.right > around.right + 1) return true
    }
    return false
  }

  function overlap(one: Box, other: Box): Box | undefined {
    const box = {
      left: Math.max(one.left, other.left),
      top: Math.max(one.top, other.top),
      right: Math.min(one.right, other.right),
      bottom: Math.min(one.bottom, other.bottom),
    }
    // Boxes that merely touch don't overlap: one that ends at 50 and one that starts at 50 give
    // undefined.
    return box.right > box.left && box.bottom > box.top ? box : undefined
  }

  function short(text: string): string {
    const line = text.replace(/\s+/g, ' ')
    // Up to 16 characters stay whole; a longer text keeps 15 and gets "…".
    return `"${line.length > 16 ? `${line.slice(0, 15)}…` : line}"`
  }

  function name(element: Element): string {
    // An empty label or placeholder is passed over too. Without any words, the tag and its classes
    // serve as the name, such as `button.close`.
    const words =
      element.getAttribute('aria-label') || element.getAttribute('placeholder') || element.textContent.trim()
    return words
      ? short(words)
      : element.tagName.toLowerCase() + [...element.classList].map((one) => `.${one}`).join('')
  }
}
