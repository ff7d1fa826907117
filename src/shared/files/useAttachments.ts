/*
 * Joins the files that a record has with those chosen on this page, and uploads, drops or deletes
 * them. Chosen files wait until sendFiles uploads them; a stored one is first only marked, and
 * leaves the chosen files when a reload of the list has worked. The number of files goes into
 * storage as uploadCount along the way. For a new record, files kept in storage are shown after
 * the listed ones.
 */
import { computed, shallowRef } from 'vue'
import { viewId } from '@/phone/address.ts'
import { chooseFiles } from '@/phone/device/files.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import type { Settled } from '@/platform/call.ts'
import type { Attachment } from '@/platform/goods.ts'
import { Deletefile, uploadFile } from '@/platform/uploads.ts'
import { takeOnePhoto } from '@/shared/device/pictures.ts'
import { formatDateTime } from '@/kit/format/date.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useRemoval } from '@/kit/page/useRemoval.ts'
import { useNewId } from '@/kit/sending/useNewId.ts'
import { unsure, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { getBlob } from './dataUrl.ts'
import { useKeptPictures } from './useKeptPictures.ts'
import { askForFiles, ownerOfFiles, useUploads, type FileOwner } from './useUploads.ts'

/** A file that was chosen on this page. */
interface ChosenFile {
  file: File
  /** The platform has it, and the list doesn't show it yet. */
  isStored: boolean
}

/** "保存失败", and why. */
function failureOf({ Message }: Settled): string {
  // This text is a whole message of its own, so it goes without the prefix.
  if (Message === unsure) return unsure
  return Message && Message !== '失败' ? `保存失败，${Message}` : '保存失败'
}

/**
 * Falls back to Id where IdStr is missing or empty, and gives "" when there is neither.
 */
const idOf = ({ IdStr, Id }: Attachment) => IdStr || String(Id ?? '')

/** The files of a record: those that it has, and those that were chosen and wait for "保存". */
export function useAttachments(owner: FileOwner) {
  const { view, session, side } = usePage()
  const { manufacturersId, ParentmanufacturersId, dbkey } = session
  const { bussessId, category, flag } = owner
  const isNewRecord = flag === 'add'

  /** Stores the number of files, which the form of a new record shows. */
  const tellCount = (count: number) => storage.set('uploadCount', String(isNewRecord ? count : 0))

  const listed = useRecord(
    async () => {
      const reply = await askForFiles(session, owner)
      // A failed request leaves the stored number as it was.
      if (reply.Result) tellCount(reply.data?.length ?? 0)
      return reply
    },
    ({ data }) => (Array.isArray(data) ? data : []),
  )

  /** Files that another page kept for a record which didn't exist yet. */
  const kept = shallowRef(isNewRecord ? readKept() : [])
  function readKept(): Attachment[] {
    const list = parseRecord<Attachment[]>(storage.get('AttachmentData'))
    return Array.isArray(list) ? list : []
  }

  const stored = computed(() => {
    const files = listed.value ?? []
    const ids = new Set(files.map(idOf))
    // A kept file that is listed by now shows once, from the list: listed ids 5 and 6 with kept
    // ids 6 and 7 give 5, 6, 7.
    return [...files, ...kept.value.filter((file) => !ids.has(file.IdStr))]
  })

  const chosen = shallowRef<ChosenFile[]>([])
  const waiting = computed(() => chosen.value.filter(({ isStored }) => !isStored).map(({ file }) => file))

  const add = (files: readonly File[]) =>
    (chosen.value = [...chosen.value, ...files.map((file) => ({ file, isStored: false }))])
  useKeptPictures(
    'attachments',
    useNewId(),
    () => ({ files: waiting.value }),
    async ({ files }) => {
      // The list has to be there first, because files that arrived are recognised in it by name
      // and size.
      await listed.ensureLoaded()
      // Files that were being sent during the reload may have arrived.
      const hasArrived = ({ name, size }: File) =>
        listed.value?.some(({ OldName, Size }) => OldName === name && Size === size)
      add(files.filter((file) => !hasArrived(file)))
    },
  )

  async function choose(accept?: string): Promise<void> {
    add(await chooseFiles({ accept, several: true }))
  }

  const photograph = () =>
    takeOnePhoto((dataUrl, extension) => {
      // A camera gives all its pictures one name.
      const name = `${formatDateTime(new Date()).replace(/\D/g, '')}-${chosen.value.length + 1}${extension}`
      const photo = getBlob(dataUrl)
      add([new File([photo], name, { type: photo.type })])
    })

  const drop = useRemoval((file: File) => {
    // Compares the File object itself, so two files with the same name are told apart.
    chosen.value = chosen.value.filter((one) => one.file !== file)
  })

  const uploads = useUploads<File>(owner, (file) =>
    uploadFile({
      bussessId,
      category,
      flag,
      imgdata: '',
      dbkey,
      manufacturersId: [ownerOfFiles(session, owner), bussessId, ParentmanufacturersId].join(),
      fileName: file.name,
      'file[0]': file,
    }),
  )

  /** True when all files are with their record. Those that aren't stay, for another try. */
  async function sendFiles(): Promise<boolean> {
    const reply = await uploads.send(waiting.value, (file) => {
      // Replaces the array and the entry, since a shallowRef doesn't notice changes inside its
      // value. The new mark also takes the file out of `waiting`, which the count below relies on.
      chosen.value = chosen.value.map((one) => (one.file === file ? { file, isStored: true } : one))
      // Listed files plus the chosen ones that are stored: 3 listed and 4 chosen, 2 of them still
      // waiting, give 3 + 4 - 2 = 5.
      tellCount((listed.value?.length ?? 0) + chosen.value.length - waiting.value.length)
    })
    // Stored files stay among the chosen when the reload fails, as the list can't show them yet.
    // Those still waiting stay in either case.
    if (await listed.renew()) chosen.value = chosen.value.filter(({ isStored }) => !isStored)
    if (reply.Result && side === 'Manage') tellPages()
    toast(reply.Result ? '保存成功' : failureOf(reply))
    return reply.Result
  }

  /** Tells pages of the supply side how many files the record has. */
  function tellPages(): void {
    // A stored file counts once: as listed after a good reload, or as chosen after a failed one.
    const count = (listed.value?.length ?? 0) + chosen.value.length - waiting.value.length
    storage.set('uploadCount', String(count))
    for (const page of ['orderDetail', 'payWayTransfer', 'taskInfo'])
      view.fire(viewId(page), 'uploadCountFunction', { count })
  }

  async function remove(file: Attachment): Promise<void> {
    if (!(await confirm(`删除“${file.SaveName}”吗？`, { confirm: '删除' }))) return
    // Kept files live in storage, so removing one rewrites that entry and sends no request. After
    // the last one the entry becomes "", which reads back as no files.
    if (kept.value.includes(file)) {
      kept.value = kept.value.filter((one) => one !== file)
      return storage.set('AttachmentData', kept.value.length ? JSON.stringify(kept.value) : '')
    }
    const Id = idOf(file)
    // Settles a deletion whose answer was lost by looking for the id in a fresh list. Undefined
    // means that the list couldn't be had either, so nothing is known.
    const isGone = async () => {
      const { Result, data } = await askForFiles(session, owner)
      return Result ? !data?.some((one) => idOf(one) === Id) : undefined
    }
    const reply = await verifyIfLost(Deletefile({ dbkey, Id, ManufacturersId: manufacturersId }), isGone)
    if (!reply.Result) toast(reply.Message || '删除失败')
    // Reloads after a failure too, so that the page shows what the platform has now.
    await listed.renew()
  }

  return {
    listed,
    stored,
    chosen,
    waiting,
    progress: uploads.progress,
    choose,
    photograph,
    drop,
    remove,
    sendFiles,
  }
}
