import { computed, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import { GetDefaultSceneNew } from '@/platform/scenes.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { resumeState } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { newlyPlaced, withCut, withinRoom, type Cut, type Place, type Placed } from './composition.ts'
import { loadProduct, loadRoom, type Drawn } from './pictures.ts'

interface Room {
  /** The address of its picture; a photo is a data URL. "" until one is known. */
  canvasSceneMap: string
}

/**
 * A room and the goods in it. They are there again after a reload, and on the way back to the page. `room` and `goods`
 * only have pictures that are loaded.
 */
export function useComposition() {
  const { session } = usePage()
  // Stored apart from the goods: a photo is large and seldom changes.
  const scene = useKeptValue<Room>('room', () => ({ canvasSceneMap: '' }))
  const kept = useKeptValue<{ placed: readonly Placed[]; selected?: number }>('goods', () => ({ placed: [] }))
  const placed = computed({
    get: () => kept.value.placed,
    set: (list) => (kept.value = { ...kept.value, placed: list }),
  })
  const selected = computed({
    get: () => kept.value.selected,
    set: (key) => (kept.value = { ...kept.value, selected: key }),
  })
  const left = resumeState.take<Room & { placed: readonly Placed[]; selected?: number }>('scene')
  if (left) {
    scene.value = { canvasSceneMap: left.canvasSceneMap }
    placed.value = left.placed
    selected.value = left.selected
  }
  // Visitors who come back without logging in still have their room: the copy from `keepForLogin` isn't needed.
  useShownAgain(() => void resumeState.take('scene'))
  const room = shallowRef<Drawn>()
  const pictures = shallowRef<ReadonlyMap<string, Drawn>>(new Map())
  const beginRoom = useNewest()

  const chosen = computed(() => placed.value.find(({ key }) => key === selected.value))
  const goods = computed(() =>
    placed.value.flatMap((of) => {
      const picture = pictures.value.get(of.src)
      return picture ? { of, picture } : []
    }),
  )

  /** Loads a product's picture; undefined when not even the placeholder loads. */
  async function pictureOf(src: string): Promise<Drawn | undefined> {
    const picture = pictures.value.get(src) ?? (await loadProduct(src).catch(() => undefined))
    if (picture) pictures.value = new Map(pictures.value).set(src, picture)
    return picture
  }

  /** Shows another room. False when its picture doesn't load: the former room stays. */
  async function setRoom(address: string): Promise<boolean> {
    const isNewest = beginRoom()
    const picture = await loadRoom(address).catch(() => undefined)
    if (!isNewest()) return true
    if (!picture) return false
    room.value = picture
    scene.value = { canvasSceneMap: address }
    return true
  }

  async function restore(address: string): Promise<void> {
    if (!(await setRoom(address))) toast('刷新重试！')
  }

  async function loadUsualRoom(): Promise<void> {
    const isNewest = beginRoom()
    const { dbkey, SystemUserId: systemUserId } = session
    const { data, failed } = await GetDefaultSceneNew({ dbkey, systemUserId })
    // Another room was chosen meanwhile.
    if (!isNewest()) return
    if (failed) toast('刷新重试！')
    else if (data?.ImgWebUrlM) await restore(data.ImgWebUrlM)
  }

  function change(key: number, changes: Partial<Placed>): void {
    placed.value = placed.value.map((one) => (one.key === key ? { ...one, ...changes } : one))
  }

  /** Loads the room as it was left, or else the account's usual one. */
  function begin(): Promise<void> {
    for (const { src } of placed.value) void pictureOf(src)
    const { canvasSceneMap } = scene.value
    return canvasSceneMap ? restore(canvasSceneMap) : loadUsualRoom()
  }
  const begun = begin()

  return proxyRefs({
    /** Settles once the first room is there, or can't be had. */
    begun,
    room,
    goods,
    placed,
    /** Number of goods, with those whose pictures are still loading. */
    count: computed(() => placed.value.length),
    selected,
    chosen,
    canvasSceneMap: computed(() => scene.value.canvasSceneMap),
    setRoom,
    change,

    async product_img_set(
      product: Pick<Placed, 'title' | 'name' | 'src'>,
      place: () => Place,
    ): Promise<void> {
      const picture = await waiting.until(pictureOf(product.src))
      if (!picture) return toast('图片加载失败，请重试')
      const added = newlyPlaced(product, picture, place(), placed.value)
      placed.value = [...placed.value, added]
      selected.value = added.key
    },
    selectProMirror: ({ key, flipX }: Placed) => change(key, { flipX: !flipX }),
    deleteImg({ key }: Placed): void {
      placed.value = placed.value.filter((one) => one.key !== key)
      selected.value = undefined
    },
    cut(one: Placed, cut: Cut): void {
      change(one.key, withCut(one, cut))
    },
    /** Keeps the room and its goods while a visitor logs in, to show them again afterwards. */
    keepForLogin(): void {
      const { canvasSceneMap } = scene.value
      resumeState.keep('scene', { canvasSceneMap, placed: placed.value, selected: selected.value })
    },
    /** Moves goods back into sight when another room is lower. */
    keepWithin(roomHeight: number): void {
      const within = placed.value.map((one) => withinRoom(one, roomHeight))
      if (within.some((one, index) => one !== placed.value[index])) placed.value = within
    },
    /** Removes all goods, and loads the account's usual room. */
    async startOver(): Promise<void> {
      placed.value = []
      selected.value = undefined
      await loadUsualRoom()
    },
  })
}

export type Composition = ReturnType<typeof useComposition>
