import { shallowRef } from 'vue'
import type { Settled } from '@/platform/call.ts'
import { GetAttachList, type AttachmentCategory } from '@/platform/uploads.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import type { Session } from '@/kit/session/session.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The record that files belong to. */
export interface FileOwner {
  bussessId: string
  category: AttachmentCategory
  /** "add" while the record is being made, "edit" or "Specedit" once it exists. */
  flag: string
  /** Whose files they are, where somebody else's record is shown. */
  createrParentId?: string
}

export const ownerOfFiles = ({ manufacturersId }: Session, { createrParentId }: FileOwner) =>
  createrParentId || manufacturersId

/** What tells a file from the others of its record. */
export interface Named {
  name: string
  /** In bytes. */
  size: number
}

export function askForFiles(session: Session, owner: FileOwner): ReturnType<typeof GetAttachList> {
  const { bussessId, category, flag } = owner
  return GetAttachList({
    dbkey: session.dbkey,
    itemId: bussessId,
    category,
    flag,
    ManufacturersId: ownerOfFiles(session, owner),
    isAffId: flag === 'Specedit',
  })
}

const done: Settled = { Result: true, Message: '' }

/**
 * Sends files to a record, one after the other, and none of them twice: one whose answer got lost is looked for among the
 * record's files before anything else goes.
 */
export function useUploads<File extends Named>(owner: FileOwner, upload: (file: File) => Promise<Settled>) {
  const { session } = usePage()
  /** "2/5" */
  const progress = shallowRef('')

  async function listed(): Promise<Named[] | undefined> {
    const { data, failed } = await askForFiles(session, owner)
    // A reply that is no list counts as an empty one.
    if (failed && failed !== 'unreadable') return undefined
    return Array.isArray(data) ? data.map(({ OldName, Size }) => ({ name: OldName, size: Size })) : []
  }
  const countLike = (files: readonly Named[], { name, size }: Named) =>
    files.filter((one) => one.name === name && one.size === size).length

  const sending = new SentOnce<{ file: File; before: number }, File>(async ({ file, before }) => {
    const files = await listed()
    if (!files) return 'unknown'
    return countLike(files, file) > before ? file : 'missing'
  })

  /** Sends the files up to the first that fails. Calls `stored` for each that the record has now. */
  async function send(files: readonly File[], stored: (file: File) => void): Promise<Settled> {
    if (!files.length) return done
    progress.value = `1/${files.length}`
    const before = await listed()
    if (!before) return { Result: false, Message: '网络加载失败，请稍后重试', failed: 'network' }
    for (const [index, file] of files.entries()) {
      progress.value = `${index + 1}/${files.length}`
      const reply = await sending.send({ file, before: countLike(before, file) }, async (made) =>
        made === file ? done : upload(file),
      )
      if (!reply.Result) return reply
      before.push(file)
      stored(file)
    }
    return done
  }

  return { progress, send }
}
