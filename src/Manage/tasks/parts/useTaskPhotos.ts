import { computed, onScopeDispose, proxyRefs, shallowRef } from 'vue'
import { chooseFiles } from '@/phone/device/files.ts'
import { toast } from '@/phone/dialogs.ts'
import { Deletefile, OssUploadFile } from '@/platform/uploads.ts'
import type { TaskPhoto } from '@/platform/Task.ts'
import { askForFiles, useUploads } from '@/shared/files/useUploads.ts'
import { useRemoval } from '@/kit/page/useRemoval.ts'
import { failureText, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'

export const mostPhotos = 6

/** A photo that was picked on this page. */
interface Picked {
  file: File
  src: string
  /** Its id on the platform, once it is there. */
  IdStr?: string
  state: 'sending' | 'failed' | 'sent'
}

/**
 * The photos of a task. Each goes to the platform as soon as it is picked; one that the network refuses stays, for
 * another try. `stored` are those that the task's record names.
 */
export function useTaskPhotos(
  taskId: string,
  flag: 'add' | 'edit',
  stored: () => readonly TaskPhoto[] = () => [],
) {
  const { session } = usePage()
  const { dbkey, manufacturersId, ParentmanufacturersId } = session
  const owner = { bussessId: taskId, category: '148', flag } as const

  const picked = shallowRef<readonly Picked[]>([])
  const removed = shallowRef<readonly string[]>([])
  onScopeDispose(() => picked.value.forEach(({ src }) => URL.revokeObjectURL(src)))

  const photos = computed(() => {
    const known = stored()
    const own = picked.value.filter(({ IdStr }) => !known.some((one) => one.IdStr === IdStr))
    return [
      ...known.map(({ IdStr, SaveName }) => ({
        IdStr,
        src: SaveName,
        state: 'sent' as const,
        file: undefined,
      })),
      ...own,
    ].filter(({ IdStr }) => !IdStr || !removed.value.includes(IdStr))
  })

  const areSent = computed(() => picked.value.every(({ state }) => state === 'sent'))

  function change(file: File, changes: Partial<Picked>): void {
    picked.value = picked.value.map((one) => (one.file === file ? { ...one, ...changes } : one))
  }

  const uploads = useUploads<File>(owner, async (file) => {
    const reply = await OssUploadFile({
      imgdata: '',
      ...owner,
      dbkey,
      manufacturersId: [manufacturersId, taskId, ParentmanufacturersId].join(),
      fileName: file.name,
      'file[0]': file,
    })
    change(file, { IdStr: reply.ReturnObj?.attIdList?.[0] })
    return reply
  })

  /** Looks up the id of an uploaded photo that the answer didn't name. */
  async function findId({ name, size }: File): Promise<string | undefined> {
    const { data } = await askForFiles(session, owner)
    const known = photos.value.map(({ IdStr }) => IdStr)
    if (!Array.isArray(data)) return
    return data.find((one) => one.OldName === name && one.Size === size && !known.includes(one.IdStr))?.IdStr
  }

  /** Photos are uploaded one after another, so that the platform's list tells which have arrived. */
  let last: Promise<unknown> = Promise.resolve()
  function send(file: File): void {
    change(file, { state: 'sending' })
    last = last.then(async () => {
      const { Result, Message } = await uploads.send([file], () => undefined)
      const isNamed = picked.value.some((one) => one.file === file && one.IdStr)
      if (Result && !isNamed) change(file, { IdStr: await findId(file) })
      change(file, { state: Result ? 'sent' : 'failed' })
      if (!Result) toast(Message || '上传失败，请重试')
    })
  }

  async function add(): Promise<void> {
    const [file] = await chooseFiles({ accept: 'image/*' })
    if (!file) return
    picked.value = [...picked.value, { file, src: URL.createObjectURL(file), state: 'sending' }]
    send(file)
  }

  const remove = useRemoval(async (index: number) => {
    const { file, state } = photos.value[index] ?? {}
    if (state === 'sending') await last
    const now = file ? picked.value.find((one) => one.file === file) : photos.value[index]
    if (now?.state === 'sent') {
      const Id = now.IdStr
      const isGone = async () => {
        const { Result, data } = await askForFiles(session, owner)
        return Result ? !data?.some(({ IdStr }) => IdStr === Id) : undefined
      }
      const reply =
        Id && (await verifyIfLost(Deletefile({ dbkey, Id, ManufacturersId: manufacturersId }), isGone))
      if (!reply || !reply.Result) {
        toast(reply ? failureText(reply, '删除失败！') : '删除失败！')
        return false
      }
      removed.value = [...removed.value, Id]
    }
    picked.value = picked.value.filter((one) => one.file !== file)
    return true
  })

  /** Uploads the failed photos once more. True when all photos have arrived. */
  async function settle(): Promise<boolean> {
    for (const { file, state } of picked.value) if (state === 'failed') send(file)
    await last
    return areSent.value
  }

  return proxyRefs({ photos, areSent, add, remove, send, settle })
}

export type TaskPhotos = ReturnType<typeof useTaskPhotos>
