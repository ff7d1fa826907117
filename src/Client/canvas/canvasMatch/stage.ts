import Konva from 'konva/lib/Core.js'
import { Image as Picture } from 'konva/lib/shapes/Image.js'
import { Transformer } from 'konva/lib/shapes/Transformer.js'
import { roomWidth, type Place, type Placed, type Size } from './composition.ts'
import { cutPicture, type Drawn } from './pictures.ts'

// Without it a second finger is not heard while the first one drags.
Konva.hitOnDragEnabled = true
Konva.dragDistance = 4

/** What the side bar covers: the room can be moved out from under it. */
const barWidth = 64
/** Limits for the longest side of goods: the least in pixels on the screen, the most in units of the room. */
const pic_minSize = 44
const mostSize = 2 * roomWidth
const mostNearness = 4

interface Listeners {
  /** Called with the key of the tapped goods; undefined for a tap beside them. */
  select: (key: number | undefined) => void
  /** Called after goods were moved, turned or resized. */
  change: (key: number, place: Pick<Placed, 'x' | 'y' | 'width' | 'angle'>) => void
}

interface Fingers {
  x: number
  y: number
  distance: number
  angle: number
}

/**
 * The room with its goods, as fingers move them: one moves a product, or else the room; two make it larger and turn it.
 * The page passes all positions, and is told of changes.
 */
export class SceneStage {
  private readonly stage: Konva.Stage
  private readonly room: Konva.Group
  private readonly ground = new Picture({ image: undefined, fill: '#fff' })
  private readonly handles: Transformer
  private readonly goods = new Map<number, { node: Picture; of: Placed; picture: Drawn }>()
  private roomHeight = roomWidth
  private fingers: Fingers | undefined
  /** What two fingers hold; undefined is the room. */
  private held: Picture | undefined

  constructor(
    container: HTMLDivElement,
    private readonly listeners: Listeners,
  ) {
    const { clientWidth: width, clientHeight: height } = container
    this.stage = new Konva.Stage({ container, width, height })
    this.room = new Konva.Group({ draggable: true, dragBoundFunc: (place) => this.withinSight(place) })
    this.room.add(this.ground)
    this.handles = new Transformer({
      keepRatio: true,
      flipEnabled: false,
      enabledAnchors: ['top-left', 'top-right', 'bottom-left', 'bottom-right'],
      rotationSnaps: [0, 90, 180, 270],
      rotateAnchorOffset: 28,
      anchorSize: 20,
      anchorCornerRadius: 10,
      anchorStroke: '#0e7a5f',
      borderStroke: '#0e7a5f',
      // Makes the touch area larger than the drawn handle.
      anchorStyleFunc: (anchor) => anchor.hitStrokeWidth(24),
      boundBoxFunc: (former, next) => {
        const longest = Math.max(next.width, next.height) / this.room.scaleX()
        return this.sized(longest) === longest ? next : former
      },
    })
    this.handles.on('transformend', () => {
      for (const node of this.handles.nodes()) this.settle(node as Picture)
    })
    const layer = new Konva.Layer()
    layer.add(this.room, this.handles)
    this.stage.add(layer)
    this.stage.on('tap click', ({ target }) => {
      if (target.getParent() !== this.handles) listeners.select(this.keyOf(target))
    })
    this.stage.on('touchstart touchmove', ({ evt }) => this.pinch(evt as TouchEvent))
    this.stage.on('touchend touchcancel', () => this.release())
  }

  /** Fits the room into a new screen size, with the same zoom and middle. */
  resize(size: Size): void {
    const former = this.stage.size()
    if (!size.width || !size.height || (size.width === former.width && size.height === former.height)) return
    const nearness = this.room.scaleX() / this.fullZoom()
    const { pic_left, pic_top } = this.place()
    this.stage.size(size)
    this.look(pic_left, pic_top, nearness)
  }

  /** Shows a room, or without a picture a white one with the screen's proportions. Returns its height. */
  furnish(picture: Drawn | undefined): number {
    const form: Size = picture ?? this.stage.size()
    this.roomHeight = (roomWidth * form.height) / form.width
    this.ground.setAttrs({ image: picture, width: roomWidth, height: this.roomHeight })
    this.look(roomWidth / 2, this.roomHeight / 2, 1)
    return this.roomHeight
  }

  /** Draws what stands in the room, from back to front. */
  show(placed: readonly { of: Placed; picture: Drawn }[], selected: number | undefined): void {
    const keys = new Set(placed.map(({ of }) => of.key))
    for (const [key, { node }] of this.goods) {
      if (keys.has(key)) continue
      node.destroy()
      this.goods.delete(key)
    }
    for (const one of placed) this.draw(one)
    const chosen = selected === undefined ? undefined : this.goods.get(selected)?.node
    this.handles.nodes(chosen ? [chosen] : [])
  }

  /** Where new goods go: the middle of what is in sight. */
  place(): Place {
    const { width, height } = this.stage.size()
    const zoom = this.room.scaleX()
    return {
      pic_left: (width / 2 - this.room.x()) / zoom,
      pic_top: (height / 2 - this.room.y()) / zoom,
      pic_initSize: (Math.min(width, height) * 0.46) / zoom,
    }
  }

  /** The whole room with its goods, as a data URL. */
  picture(): string {
    const zoom = this.room.scaleX()
    const [width, height] = [roomWidth * zoom, this.roomHeight * zoom]
    const { x, y } = this.room.position()
    return this.room
      .toCanvas({ x, y, width, height, pixelRatio: 1600 / Math.max(width, height) })
      .toDataURL('image/jpeg', 0.9)
  }

  destroy(): void {
    this.stage.destroy()
  }

  private draw({ of, picture }: { of: Placed; picture: Drawn }): void {
    const former = this.goods.get(of.key)
    if (former?.of === of && former.picture === picture) return
    const node = former?.node ?? new Picture({ image: undefined, draggable: true })
    const isSame = former?.picture === picture && former.of.cut === of.cut && former.of.flipX === of.flipX
    if (!isSame) node.image(cutPicture(picture, of))
    const { width: w, height: h } = node.image() as Drawn
    const [width, height] = [of.width, (of.width * h) / w]
    node.size({ width, height }).offset({ x: width / 2, y: height / 2 })
    node.position(of).rotation(of.angle).scale({ x: 1, y: 1 })
    this.goods.set(of.key, { node, of, picture })
    if (former) return
    this.room.add(node)
    node.on('dragstart', () => this.listeners.select(this.keyOf(node)))
    node.on('dragend', () => this.settle(node))
  }

  private keyOf(node: Konva.Node): number | undefined {
    return [...this.goods].find(([, one]) => one.node === node)?.[0]
  }

  private settle(node: Picture): void {
    const key = this.keyOf(node)
    if (key === undefined) return
    const width = node.width() * node.scaleX()
    this.listeners.change(key, { x: node.x(), y: node.y(), width, angle: node.rotation() })
  }

  /** The zoom at which the room fills the screen. */
  private fullZoom(): number {
    const { width, height } = this.stage.size()
    return Math.max(width / roomWidth, height / this.roomHeight)
  }

  /** Brings a place of the room to the middle of the screen. */
  private look(x: number, y: number, nearness: number): void {
    const { width, height } = this.stage.size()
    const zoom = this.fullZoom() * nearness
    this.room.scale({ x: zoom, y: zoom })
    this.room.position(this.withinSight({ x: width / 2 - x * zoom, y: height / 2 - y * zoom }))
  }

  /** Keeps the room on the screen, and centres one that is smaller. */
  private withinSight({ x, y }: Konva.Vector2d): Konva.Vector2d {
    const zoom = this.room.scaleX()
    const within = (place: number, room: number, screen: number, free: number) =>
      room <= screen ? (screen - room) / 2 : Math.min(free, Math.max(screen - room, place))
    const { width, height } = this.stage.size()
    return {
      x: within(x, roomWidth * zoom, width, barWidth),
      y: within(y, this.roomHeight * zoom, height, 0),
    }
  }

  private pinch(event: TouchEvent): void {
    const [one, other] = [...event.touches]
    if (!one || !other) return
    event.preventDefault()
    // The second finger ends all drags: each would go on moving what it has touched.
    if (event.type === 'touchstart') {
      this.room.stopDrag()
      for (const { node } of this.goods.values()) node.stopDrag()
    }
    const box = this.stage.container().getBoundingClientRect()
    const [a, b] = [one, other].map(({ clientX, clientY }) => ({
      x: clientX - box.left,
      y: clientY - box.top,
    }))
    if (!a || !b) return
    const now: Fingers = {
      x: (a.x + b.x) / 2,
      y: (a.y + b.y) / 2,
      distance: Math.max(1, Math.hypot(a.x - b.x, a.y - b.y)),
      angle: (Math.atan2(b.y - a.y, b.x - a.x) * 180) / Math.PI,
    }
    if (this.fingers) {
      if (this.held) this.pinchGoods(this.held, this.fingers, now)
      else this.pinchRoom(this.fingers, now)
    } else {
      const hit = [a, b].map((point) => this.stage.getIntersection(point))
      this.held = [...this.goods.values()].find(({ node }) => hit.includes(node))?.node
      if (this.held) this.listeners.select(this.keyOf(this.held))
    }
    this.fingers = now
  }

  /** Keeps a length within the limits for goods. */
  private sized(longest: number): number {
    return Math.min(mostSize, Math.max(pic_minSize / this.room.scaleX(), longest))
  }

  private pinchGoods(node: Picture, former: Fingers, now: Fingers): void {
    const zoom = this.room.scaleX()
    const longest = Math.max(node.width(), node.height())
    const scale = this.sized((longest * node.scaleX() * now.distance) / former.distance) / longest
    node.scale({ x: scale, y: scale }).rotate(now.angle - former.angle)
    node.move({ x: (now.x - former.x) / zoom, y: (now.y - former.y) / zoom })
  }

  private pinchRoom(former: Fingers, now: Fingers): void {
    const { width, height } = this.stage.size()
    const zoom = this.room.scaleX()
    const least = Math.min(width / roomWidth, height / this.roomHeight)
    const asked = (zoom * now.distance) / former.distance
    const next = Math.min(mostNearness * this.fullZoom(), Math.max(least, asked))
    const { x, y } = this.room.position()
    this.room.scale({ x: next, y: next })
    this.room.position(
      this.withinSight({
        x: now.x - ((former.x - x) * next) / zoom,
        y: now.y - ((former.y - y) * next) / zoom,
      }),
    )
  }

  private release(): void {
    if (this.fingers && this.held) this.settle(this.held)
    this.fingers = this.held = undefined
  }
}
