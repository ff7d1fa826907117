/*
 * Lets a manufacturer's people list the notice types, search their notices and save one. All calls
 * work on state.notices, which serveMessages reads too, so a saved notice reaches its readers at
 * once. A notice keeps its type by name, while callers send an id, so searching and saving both
 * translate it through noticeTypes.
 */
import {
  GetNoticeList,
  GetNoticeTypeList,
  SaveNotice,
  type ListedNotice,
} from '../../src/platform/messages.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { atWork } from '../workingHours.ts'
import { noticeTypes, type SampleNotice } from './sampleNotices.ts'

const hour = 3_600_000

/** The notices of a manufacturer, as those see them who write them. */
export function serveNotices(platform: Platform, state: State): void {
  const { tenant, user } = rights(state)

  platform.serve(
    GetNoticeTypeList,
    ({ dbkey }) => {
      // The result isn't needed, as the types are the same for all manufacturers; the call is
      // there for the lookup of the dbkey.
      tenant(dbkey)
      return noticeTypes
    },
    ['dbkey', 'manufacturersId'],
  )

  platform.serve(
    GetNoticeList,
    ({ dbkey, title, startDate, endDate, noticeTypeId, state: inForce, pageIndex, pageSize }) => {
      const { Id } = tenant(dbkey)
      // An id that isn't found leaves this undefined, and the list is then not narrowed by type.
      const type = noticeTypes.find(({ IdStr }) => IdStr === noticeTypeId)?.Name
      // Dates are compared as text, by the first ten characters of CreateTime, so both sides have
      // to be written year first with leading zeros. Both end days are included. For the state,
      // '2' lists all, '1' those in force and other values those taken back.
      const rows = state.notices
        .filter(({ kind, manufacturer }) => kind === 'notice' && manufacturer === Id)
        .map((notice): ListedNotice => ({
          IdStr: notice.id,
          Title: notice.title,
          TypeName: notice.about,
          CreateTime: moment(atWork(state.startedAt - notice.hoursAgo * hour)),
          IsUse: !notice.isOff,
        }))
        .filter(
          ({ Title, TypeName, CreateTime, IsUse }) =>
            Title.includes(title.trim()) &&
            (!type || TypeName === type) &&
            (!startDate || CreateTime.slice(0, 10) >= startDate) &&
            (!endDate || CreateTime.slice(0, 10) <= endDate) &&
            (inForce === '2' || IsUse === (inForce === '1')),
        )
      return onePage(rows, pageIndex, pageSize)
    },
    ['dbkey', 'manufacturersId', 'state'],
  )

  platform.serve(
    SaveNotice,
    ({ dbkey, sysUserId, NoticeId, Title, NoticeTypeId, Content, IsSendCustomer, IsSendStaff }) => {
      const { Id } = tenant(dbkey)
      user(sysUserId ?? '', tenant(dbkey))
      const type = noticeTypes.find(({ IdStr }) => IdStr === NoticeTypeId)
      if (!type) throw new Refusal('通知类型不存在')
      // Ampersands go first; the other way round, the ampersand of an escaped bracket would be
      // escaped a second time.
      const escaped = Content.replace(/&/g, '&amp;').replace(/</g, '&lt;')
      // With neither flag set the list stays empty, which differs from having no list: messages()
      // shows a notice without readers to all, but one with an empty list to nobody.
      const readers: SampleNotice['readers'] = []
      if (IsSendCustomer === 'true') readers.push('customers')
      if (IsSendStaff === 'true') readers.push('staff')
      // The age counts back from the start of the platform, so it is negative for what is written
      // later: two hours after the start it is -2, and startedAt minus that age gives the time of
      // writing again.
      const notice: SampleNotice = {
        id: NoticeId,
        kind: 'notice',
        manufacturer: Id,
        title: Title,
        about: type.Name,
        hoursAgo: (state.startedAt - Date.now()) / hour,
        text: escaped
          .split('\n')
          .map((line) => `<p>${line}</p>`)
          .join(''),
        readers,
      }
      // A notice with the same id is replaced, and the saved one moves to the front, which keeps
      // the newest on top of the list.
      state.notices = [notice, ...state.notices.filter(({ id }) => id !== NoticeId)]
      return { Result: true }
    },
    ['dbkey', 'manufacturersId', 'sysUserId', 'NoticeId', 'Title', 'NoticeTypeId', 'Content'],
  )
}
