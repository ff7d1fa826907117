/** Mixes a colour with white (above 0) or with a warm dark (below 0). */
export function tone(colour: string, amount: number): string {
  // The sign picks the colour to mix in and the size is its share: tone('#808080', 0.5) gives
  // '#c0c0c0', since 128 + 127 * 0.5 rounds to 192. At 0 the colour stays the same.
  return mix(colour, amount > 0 ? '#ffffff' : '#2a2420', Math.abs(amount))
}

/**
 * Mixes red, green and blue separately. Both colours must be written as # and six hex digits, and
 * part must lie from 0 to 1, or the result is not a valid colour. Single digits are padded, so a
 * channel of 5 becomes 05 and the length stays right.
 */
export function mix(colour: string, other: string, part: number): string {
  const [a, b] = [colour, other].map((text) =>
    [1, 3, 5].map((at) => parseInt(text.slice(at, at + 2), 16)),
  ) as [number[], number[]]
  return (
    '#' +
    a
      .map((value, index) =>
        Math.round(value + (b[index]! - value) * part)
          .toString(16)
          .padStart(2, '0'),
      )
      .join('')
  )
}

/**
 * Every channel has to exceed 200, so a pure yellow does not count as light because its blue is 0.
 */
export const isLight = (colour: string): boolean =>
  [1, 3, 5].every((at) => parseInt(colour.slice(at, at + 2), 16) > 200)

/** One picture's colours: gradients and patterns are defined as the drawing asks for them. */
export class Paint {
  /**
   * Entries are only ever added, as the length of the list supplies the next id.
   */
  private readonly defs: string[] = []

  constructor(
    /** The colour of the goods. */
    readonly colour: string,
    /** The pattern on them; "" for none. */
    readonly pattern = '',
    /** Sets the ids of several paints in one picture apart. */
    private readonly name = 'p',
  ) {}

  /**
   * Holds just what has been asked for so far, so read it after the last drawing call.
   */
  get definitions(): string {
    return `<defs>${this.defs.join('')}</defs>`
  }

  /**
   * The first id is p0 by default, then p1, and so on; equal requests are not merged. Names of
   * paints in one picture must not run into each other: the eleventh entry of p and the first of
   * p1 would both be p10.
   */
  private define(make: (id: string) => string): string {
    const id = `${this.name}${this.defs.length}`
    this.defs.push(make(id))
    return `url(#${id})`
  }

  /**
   * Runs from top to bottom of whatever shape uses it, as the gradient is measured on the shape's
   * own box. Like across and slanted, it needs at least two colours.
   */
  down(...colours: string[]): string {
    return this.define((id) => `<linearGradient id="${id}" x2="0" y2="1">${stops(colours)}</linearGradient>`)
  }

  across(...colours: string[]): string {
    return this.define((id) => `<linearGradient id="${id}">${stops(colours)}</linearGradient>`)
  }

  slanted(...colours: string[]): string {
    return this.define((id) => `<linearGradient id="${id}" x2="1" y2="1">${stops(colours)}</linearGradient>`)
  }

  /** A round body lit from the upper left. */
  round(colour = this.colour): string {
    return this.define(
      (id) =>
        `<radialGradient id="${id}" cx=".36" cy=".28" r=".85">${stops([tone(colour, 0.35), colour, tone(colour, -0.28)])}</radialGradient>`,
    )
  }

  /** Light or shadow that fades to nothing. */
  fade(colour: string, opacity: number): string {
    // The middle stop lies on the straight line to nothing: an opacity of 0.3 is 0.135 at 55
    // percent and 0 at the rim.
    return this.define(
      (id) =>
        `<radialGradient id="${id}"><stop stop-color="${colour}" stop-opacity="${opacity}"/><stop offset=".55" stop-color="${colour}" stop-opacity="${opacity * 0.45}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`,
    )
  }

  /** Hanging cloth. */
  folds(width: number, colour = this.colour, depth = 1): string {
    // The first and last shades are equal, so the repeats join without a seam. Depth scales all of
    // them: at 0.4 the darkest is -0.08. Width is in drawing units, counted from the origin and
    // not from the shape's edge.
    const shades = [-0.2, -0.02, 0.14, 0.2, 0.06, -0.1, -0.2].map((amount) => tone(colour, amount * depth))
    return this.define(
      (id) =>
        `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x2="${width}" spreadMethod="repeat">${stops(shades)}</linearGradient>`,
    )
  }

  /** The pattern of the goods, to lay over their colour; "none" for plain ones. */
  print(size = 40, ink = tone(this.colour, -0.3)): string {
    // Each motif fills a tile of 40 by 40, which size scales as a whole, strokes included: size 30
    // gives .75.
    const light = tone(this.colour, 0.5)
    const drawings: Record<string, string> = {
      stripes: `<path d="M8 0v40M16 0v40" stroke="${ink}" stroke-width="2.5" opacity=".55"/><path d="M30 0v40" stroke="${light}" stroke-width="5" opacity=".8"/>`,
      waves: `<path d="M0 10q10-9 20 0t20 0M0 30q10-9 20 0t20 0" fill="none" stroke="${ink}" stroke-width="1.8" opacity=".5"/><path d="M0 20q10-9 20 0t20 0M0 40q10-9 20 0t20 0" fill="none" stroke="${light}" stroke-width="1.8" opacity=".7"/>`,
      stars: `<path d="m10 4 1.8 4.2L16 10l-4.2 1.8L10 16l-1.8-4.2L4 10l4.2-1.8zM30 25l1.4 3.6L35 30l-3.6 1.4L30 35l-1.4-3.6L25 30l3.6-1.4z" fill="${light}"/><circle cx="31" cy="9" r="1.4" fill="${light}"/><circle cx="9" cy="29" r="1.4" fill="${light}"/>`,
      check: `<path d="M0 10h40M10 0v40" stroke="${ink}" stroke-width="9" opacity=".2"/><path d="M0 30h40M30 0v40" stroke="${light}" stroke-width="2" opacity=".8"/>`,
      dots: `<circle cx="10" cy="10" r="3.4" fill="${light}" opacity=".85"/><circle cx="30" cy="30" r="3.4" fill="${light}" opacity=".85"/>`,
      leaves: `<g fill="none" stroke="${ink}" stroke-width="1.6" opacity=".6"><path d="M12 36V8m0 8q8-1 9-8-8 0-9 8m0 9q-8-1-9-8 8 0 9 8"/><path d="M32 44V24m0 6q6-1 7-7-7 0-7 7M32 4V-4"/></g>`,
      weave: `<path d="M0 5h20M20 15h20M0 25h20M20 35h20" stroke="${ink}" stroke-width="3" opacity=".28"/><path d="M5 20v20M15 20v20M25 0v20M35 0v20" stroke="${light}" stroke-width="3" opacity=".4"/>`,
      diamond: `<path d="M20 2 38 20 20 38 2 20z" fill="none" stroke="${ink}" stroke-width="2.4" opacity=".45"/><path d="m20 13 7 7-7 7-7-7z" fill="${light}" opacity=".7"/>`,
    }
    // A pattern without a drawing returns before define, so nothing is added to the definitions.
    const drawing = drawings[this.pattern]
    if (!drawing) return 'none'
    return this.define(
      (id) =>
        `<pattern id="${id}" width="40" height="40" patternUnits="userSpaceOnUse" patternTransform="scale(${size / 40})">${drawing}</pattern>`,
    )
  }

  /** The shadow of a thing on the ground. */
  shadow(x: number, y: number, width: number, height = width / 8, opacity = 0.32): string {
    // The width is the full width but the height is a radius: 320 and 20 give an ellipse 320 wide
    // and 40 high.
    return `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${height}" fill="${this.fade('#3b3028', opacity)}"/>`
  }

  /** A path filled with the goods' colour, then with their pattern. */
  cloth(d: string, fill: string, size = 40): string {
    // The pattern is asked for once and kept, as a second call would add a second definition.
    const print = this.print(size)
    return `<path d="${d}" fill="${fill}"/>${print === 'none' ? '' : `<path d="${d}" fill="${print}"/>`}`
  }
}

/**
 * Spreads the colours evenly, so three fall at 0, 0.5 and 1. A single colour would divide 0 by 0
 * and give no valid offset.
 */
function stops(colours: string[]): string {
  return colours
    .map(
      (colour, index) =>
        `<stop offset="${+(index / (colours.length - 1)).toFixed(3)}" stop-color="${colour}"/>`,
    )
    .join('')
}
