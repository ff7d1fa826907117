/*
 * Serves the life of a salesman's visit: planning, checking in, signing back, writing it up,
 * listing and removing. A visit is one object in state.salesVisits whose state goes from 0 to 1
 * with clockIn, to 2 with signBack and to 3 with a conclusion; AddSignConclusion reaches 3 in one
 * step. byId and byPlan find visits and apply mayKnow, and visitOf also starts a visit that has no
 * plan. Photos come separately and are tied to a visit by the ids in its photoIds.
 */
import { uploadWaterFileNew } from '../../src/platform/uploads.ts'
import {
  AddSignConclusion,
  addConclusion,
  clockIn,
  deletePlan,
  DelRecords,
  GetCustomerVisitList,
  GetCustomerVisitStateData,
  getPlanInfo,
  getRecordDetail,
  GetStaffRecordList,
  getVisitInfo,
  queryRecords,
  savePlan,
  signBack,
  type VisitQuery,
  type VisitRecord,
  type VisitSummary,
} from '../../src/platform/visits.ts'
import { cardOf, levelName } from '../customers/crm.ts'
import type { Customer } from '../customers/customer.ts'
import { attachmentsOf } from '../files/attachments.ts'
import { staffName, type Account } from '../login/account.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import { isInArea } from '../staff/organisation.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { newVisit, visitStateName, visitStates, type Visit } from './visit.ts'

/**
 * Flags may come as booleans or as text. Only true and "true" count, so a missing flag is false.
 */
const isTrue = (value: unknown) => String(value) === 'true'
/**
 * Cut to the minute, as in "2026-07-03 09:30", the form in which visits keep their times. Such
 * texts sort and compare in order of time.
 */
const now = () => moment(Date.now()).slice(0, 16)
const today = () => now().slice(0, 10)
/**
 * Keyed by a visit's unitPlan, so "30" with unit "1" reads 30分钟.
 */
const units = { 1: '分钟', 2: '小时', 3: '天' }

/** Plans of salesmen, their visits, and where they checked in. */
export function serveVisits(platform: Platform, state: State): void {
  const { account, customer, tenant } = rights(state)

  const phoneOf = (id: string) => state.customers.get(id)?.LinkmanPhone ?? ''
  const nameOf = (id: string) => state.customers.get(id)?.CustomerName ?? ''

  // The card's address wins if it has a street, since a city alone wouldn't lead anyone there.
  // Next comes the customer's default address with the spaces in its regions removed, and then "".
  function addressOf({ Id, addresses }: Customer): string {
    const { city, street } = cardOf(state, Id)
    const own = addresses.find(({ isDefault }) => isDefault)
    return street ? city + street : own ? own.regionNames.replaceAll(' ', '') + own.street : ''
  }

  // Goes by the area on the customer's card, not by the regions in an address.
  const isInSalesArea = (id: string, area: string) => isInArea(state.areas, cardOf(state, id).area, area)

  /** Ordinary staff see their own visits, others those to all customers whom they serve. */
  const mayKnow = (asker: Account, visit: Visit) => {
    // A visit whose customer is no longer in the state is hidden from everybody.
    const whom = state.customers.get(visit.customer)
    return !!whom && (asker.IsOrdinaryStaff ? visit.staff === asker.Id : serves(asker, whom))
  }

  function find(test: (visit: Visit) => boolean, asked: Asked): Visit {
    const asker = account(asked)
    // The right to know is part of the search, so a visit of someone else's is answered like one
    // that doesn't exist.
    const found = state.salesVisits.find((one) => test(one) && mayKnow(asker, one))
    if (!found) throw new Refusal('拜访记录不存在或已取消')
    return found
  }
  const byId = (id: string, asked: Asked) => find((one) => one.id === id, asked)
  // Visits without a plan have "" here. Without the test of id an empty one would match the first
  // of them.
  const byPlan = (id: string, asked: Asked) => find((one) => !!id && one.plan === id, asked)

  /** The days that a list asks for; "" is open. */
  function period({ TimeType, startTime, endTime }: Sent<VisitQuery>): [string, string] {
    const yesterday = moment(Date.now() - 24 * 3_600_000).slice(0, 10)
    // A known TimeType overrules the dates that were sent, and for another value they are used as
    // they are. Type 3 runs from the first of the month to today: "2026-07-" and "01" are put
    // together.
    const known: Record<string, [string, string]> = {
      1: [today(), today()],
      2: [yesterday, yesterday],
      3: [today().slice(0, 8) + '01', today()],
    }
    return known[TimeType ?? ''] ?? [startTime ?? '', endTime ?? '']
  }

  function row(visit: Visit): VisitRecord {
    const card = cardOf(state, visit.customer)
    // A visit that was made shows that time, and an open plan shows when it is due.
    const time = visit.made || visit.planned
    // The weekday is read from the time with a T in place of the space, which makes it local time:
    // "2026-07-03 09:30" is a Friday, getDay() gives 5 and the string gives 五. Without a time the
    // weekday is "" too.
    return {
      id: visit.id,
      planId: visit.plan,
      state: visit.state,
      name: nameOf(visit.customer),
      CustomerId: visit.customer,
      UserName: staffName(state, visit.staff),
      VTime: time,
      DayOfWeek: time && `星期${'日一二三四五六'[new Date(time.replace(' ', 'T')).getDay()]}`,
      content: visit.content,
      Number: phoneOf(visit.customer),
      CustomerVisitState: visitStateName(visit.visitState),
      LevelName: levelName(state, card),
      AccountType: card.accountType,
      IsCooperation: card.isCooperating,
    }
  }

  platform.serve(
    queryRecords,
    (query, asked) => {
      const asker = account(asked)
      // One call serves two lists. This flag decides whether planned or made is the time that is
      // filtered, sorted and required.
      const isPlan = isTrue(query.IsPlan)
      const [from, to] = period(query)
      const key = (query.key ?? '').trim()
      const wantsToday = isTrue(query.isPlanTotay)
      const found = state.salesVisits
        .filter((visit) => {
          // Visits without this time drop out: open plans from the list of visits, unplanned
          // visits from the list of plans.
          const time = isPlan ? visit.planned : visit.made
          const date = time.slice(0, 10)
          // For plans the flag isPlanTotay splits the list in two, today's and those of other
          // days, so it doesn't merely narrow it. Other conditions are open when their value is
          // empty; an empty key passes because includes("") is true. DataType "2" limits the list
          // to the asker's own visits.
          return (
            time &&
            mayKnow(asker, visit) &&
            (!isPlan || (visit.plan && (date === today()) === wantsToday)) &&
            (!from || date >= from) &&
            (!to || date <= to) &&
            [nameOf(visit.customer), phoneOf(visit.customer)].some((text) => text.includes(key)) &&
            (!isTrue(query.IsSign) || visit.isClock) &&
            (!query.CustomerVisitStateId || visit.visitState === query.CustomerVisitStateId) &&
            (!query.searchStaffId || visit.staff === query.searchStaffId) &&
            (query.DataType !== '2' || visit.staff === asker.Id) &&
            (!query.AreaId || isInSalesArea(visit.customer, query.AreaId))
          )
        })
        .sort((one, other) =>
          (isPlan ? one.planned : other.made).localeCompare(isPlan ? other.planned : one.made),
        )
      // The sort puts plans soonest first and visits latest first. Visits are turned round unless
      // IsDesc is set; plans keep their order. The filter has made a new array, so
      // state.salesVisits isn't reordered.
      if (!isPlan && !isTrue(query.IsDesc)) found.reverse()
      return {
        Result: true,
        BizData: onePage(found, query.pageIndex, query.pageSize).map(row),
        TotalCount: found.length,
      }
    },
    ['pageIndex', 'pageSize', 'IsPlan'],
  )

  platform.serve(
    GetCustomerVisitList,
    ({ CustomerId, PageIndex, PageSize }, asked) => {
      const { Id } = customer(CustomerId, account(asked))
      // Plans without a made time are left out, and the total counts the whole list before the
      // page is cut from it.
      const made = state.salesVisits
        .filter((visit) => visit.customer === Id && visit.made)
        .sort((one, other) => other.made.localeCompare(one.made))
      return { Result: true, BizData: onePage(made, PageIndex, PageSize).map(row), TotalCount: made.length }
    },
    ['CustomerId', 'PageIndex', 'PageSize'],
  )

  platform.serve(
    signBack,
    ({ id }, asked) => {
      const visit = byId(id, asked)
      // Someone in state 0 hasn't checked in yet, and 2 and 3 are past signing back, so state 1 is
      // the one to start from.
      if (visit.state !== 1) throw new Refusal('该拜访不在签退状态')
      Object.assign(visit, { state: 2, signedBack: now() })
      return { Result: true }
    },
    ['id'],
  )

  // The visit has to come from state.salesVisits, as it does from byId and byPlan. For a foreign
  // object indexOf would give -1, and splice would remove the last visit instead.
  function drop(visit: Visit) {
    state.salesVisits.splice(state.salesVisits.indexOf(visit), 1)
    return { Result: true }
  }
  platform.serve(DelRecords, ({ id }, asked) => drop(byId(id, asked)), ['id'])
  // Plan and visit are one object, so this removes the same thing as DelRecords and differs just
  // in the id it goes by.
  platform.serve(deletePlan, ({ id }, asked) => drop(byPlan(id, asked)), ['id'])

  // A visit can have photos under several ids, since they may be uploaded before the request that
  // ties them to it.
  const photosOf = ({ photoIds }: Visit) => photoIds.flatMap((id) => attachmentsOf(state, '84', id))
  // The picture of the shop is recognised by a file name equal to the id it was uploaded for.
  const isStorePhoto = ({ name, item }: { name: string; item: string }) => name === item

  platform.serve(
    getRecordDetail,
    ({ id }, asked) => {
      const visit = byId(id, asked)
      const card = cardOf(state, visit.customer)
      // One picture of the shop goes into a field of its own, and the photos with other names form
      // the list.
      const photos = photosOf(visit)
      return {
        Result: true,
        BizData: {
          customerName: nameOf(visit.customer),
          area: state.areas.find(({ IdStr }) => IdStr === card.area)?.Name ?? '',
          userName: staffName(state, visit.staff),
          visitTime: visit.made,
          signBackTime: visit.signedBack,
          visitAddress: visit.address,
          imgPathUrl: photos.find(isStorePhoto)?.address ?? '',
          imgPathUrlList: photos.filter((one) => !isStorePhoto(one)).map(({ address }) => address),
          nextTime: visit.next,
          isRemind: visit.isRemind,
          remindTime: visit.remindTime,
          interval: visit.intervalPlan + units[visit.unitPlan],
          CustomerVisitState: visitStateName(visit.visitState),
          content: visit.content,
          VisitCustomerId: visit.customer,
          LinkmanPhone: phoneOf(visit.customer),
          LevelName: levelName(state, card),
          state: ['未拜访', '已打卡', '已签退', '已结束'][visit.state],
        },
      }
    },
    ['id'],
  )

  platform.serve(
    GetStaffRecordList,
    (query, asked) => {
      const asker = account(asked)
      // Lists check-ins, latest first; visits written up without one are left out.
      const found = state.salesVisits
        .filter((visit) => {
          const date = visit.made.slice(0, 10)
          const dealer = state.customers.get(visit.customer)?.dealer
          // customerRange "1" keeps customers without a dealer and "2" those of the dealer in
          // agencyId; other values don't limit the list.
          return (
            visit.isClock &&
            mayKnow(asker, visit) &&
            (!query.startTime || date >= query.startTime) &&
            (!query.endTime || date <= query.endTime) &&
            (!query.userId || visit.staff === query.userId) &&
            (!query.customerId || visit.customer === query.customerId) &&
            (!query.levelId || cardOf(state, visit.customer).level === query.levelId) &&
            (!query.area || isInSalesArea(visit.customer, query.area)) &&
            (query.customerRange !== '1' || !dealer) &&
            (query.customerRange !== '2' || dealer === query.agencyId)
          )
        })
        .sort((one, other) => other.made.localeCompare(one.made))
      const BizData = onePage(found, query.pageIndex, query.pageSize).map((visit) => ({
        Id: visit.id,
        VisitTime: visit.made,
        UserName: staffName(state, visit.staff),
        CustomerName: nameOf(visit.customer),
      }))
      return { Result: true, BizData }
    },
    ['pageIndex', 'pageSize'],
  )

  platform.serve(GetCustomerVisitStateData, () => ({ Result: true, BizData: visitStates }))

  platform.serve(getVisitInfo, ({ planId, customerId }, asked) => {
    const asker = account(asked)
    // An empty planId must not match, because visits without a plan have "" there.
    const visit = state.salesVisits.find((one) => planId && one.plan === planId && mayKnow(asker, one))
    // The customer of a known visit goes before the one in the request, which counts only when
    // there is no such visit.
    const whom = customer(visit?.customer ?? customerId, asker)
    // Without a visit a fresh id is handed out but nothing is stored. Photos and the later
    // check-in or conclusion can use that id, and visitOf creates the visit under it.
    return {
      Result: true,
      BizData: {
        recordId: visit?.id ?? freshId(),
        customerId: whom.Id,
        customerName: whom.CustomerName,
        address: addressOf(whom),
        content: visit?.task ?? '',
      },
    }
  })

  /** The visit that a request is about; one without a plan begins with its first request. */
  function visitOf(
    { planId = '', recordId, customerId }: { planId?: string; recordId: string; customerId: string },
    asked: Asked,
  ): Visit {
    // A planned visit is found by its plan, another by a record id that it already knows. newVisit
    // puts the visit's own id into photoIds, so that id is found as well.
    const known = state.salesVisits.find((one) =>
      planId ? one.plan === planId : one.photoIds.includes(recordId),
    )
    if (known) {
      // A planned visit can be reported under another record id than its own. Remembering it lets
      // photosOf and the competitors' entries find what was saved under that id.
      if (!known.photoIds.includes(recordId)) known.photoIds.push(recordId)
      return byId(known.id, asked)
    }
    // Plans begin in savePlan, so an unknown plan id is refused and doesn't start a visit.
    if (planId) throw new Refusal('拜访计划不存在或已取消')
    const asker = account(asked)
    // Takes the request's record id as its own, so the next request with that id finds this visit
    // and doesn't start a second one.
    const visit = newVisit(customer(customerId, asker).Id, asker.Id, { id: recordId })
    state.salesVisits.push(visit)
    return visit
  }

  function conclude(visit: Visit, form: Sent<VisitSummary>) {
    // Checked before the fields below are set, so an empty report doesn't end the visit.
    if (!form.content) throw new Refusal('请填写拜访内容')
    // A check-in time is kept as the time of the visit. One that is written up without a check-in
    // counts as made now.
    Object.assign(visit, {
      state: 3,
      made: visit.made || now(),
      content: form.content,
      visitState: form.CustomerVisitStateId,
      next: form.nextVisitTime,
      isRemind: isTrue(form.isRemind),
      remindTime: form.remindTime,
      intervalPlan: form.interval,
      unitPlan: form.unit,
    })
    return { Result: true }
  }

  platform.serve(
    AddSignConclusion,
    (form, asked) => {
      const { planId, visitRecordId: recordId, customerId, address, longitude, latitude } = form
      // Handles a visit and its report in one request: it finds or starts the visit, records the
      // place and goes straight to state 3, without signing back.
      const visit = visitOf({ planId, recordId, customerId }, asked)
      Object.assign(visit, { isClock: isTrue(form.IsClock), address, longitude, latitude })
      return conclude(visit, form)
    },
    ['id', 'visitRecordId', 'IsClock', 'interval', 'unit'],
  )

  platform.serve(
    addConclusion,
    (form, asked) => {
      const visit = byId(form.visitRecordId, asked)
      // States 0 and 1 are refused because signing back comes first. State 3 passes, so a report
      // can be written again.
      if (visit.state < 2) throw new Refusal('请先签退')
      return conclude(visit, form)
    },
    ['id', 'visitRecordId', 'interval', 'unit'],
  )

  platform.serve(
    clockIn,
    ({ id: recordId, planId, customerId, address, longitude, latitude }, asked) => {
      const visit = visitOf({ planId, recordId, customerId }, asked)
      // State 1 is what signBack waits for, and made is the time that conclude later keeps.
      Object.assign(visit, { state: 1, made: now(), isClock: true, address, longitude, latitude })
      return { Result: true }
    },
    ['id', 'address'],
  )

  platform.serve(
    getPlanInfo,
    ({ id }, asked) => {
      const visit = byPlan(id, asked)
      const whom = customer(visit.customer, account(asked))
      const { isRemind, remindTime, intervalPlan, unitPlan } = visit
      // The id in the answer is the plan's; the visit's own id and state are nested in visit, for
      // going on from the plan to the visit.
      return {
        Result: true,
        BizData: {
          id,
          customerId: whom.Id,
          customerName: whom.CustomerName,
          address: addressOf(whom),
          visitTime: visit.planned,
          content: visit.task,
          isRemind,
          remindTime,
          intervalPlan,
          unitPlan,
          madeTime: visit.made,
          visit: { id: visit.id, state: visit.state },
        },
      }
    },
    ['id'],
  )

  platform.serve(
    savePlan,
    ({ id, customerId, visitTime, content, isRemind, remindTime, intervalPlan, unitPlan }, asked) => {
      const asker = account(asked)
      const whom = customer(customerId, asker)
      const known = state.salesVisits.find(({ plan }) => plan === id)
      // The caller chooses the plan's id, and an unknown one starts a new plan. A known one is
      // fetched again through byPlan, which refuses askers who may not know the visit.
      const visit = known ? byPlan(id, asked) : newVisit(whom.Id, asker.Id, { plan: id })
      if (!known) state.salesVisits.push(visit)
      // Runs for new and changed plans alike. The new visit is already in the list, but it is the
      // same object, so these values reach it there. Changing a plan may also give it another
      // customer.
      Object.assign(visit, {
        customer: whom.Id,
        planned: visitTime,
        task: content,
        isRemind: isTrue(isRemind),
        remindTime,
        intervalPlan,
        unitPlan,
      })
      return { Result: true }
    },
    ['id', 'customerId', 'visitTime'],
  )

  platform.serve(
    uploadWaterFileNew,
    (form) => {
      const owner = tenant(form.dbkey).Id
      // Two values separated by a comma are expected, no more and no fewer.
      if (form.manufacturersId.split(',').length !== 2) throw new Refusal('失败')
      // What isn't encoded loses its plus signs on the way through a form.
      const content = Buffer.from(form.imgdata.replaceAll(' ', '+'), 'base64')
      // Buffer.from doesn't throw on text that isn't base64 but skips what it can't read, so
      // nothing usable shows as an empty buffer.
      if (!content.length) throw new Refusal('失败')
      const id = freshId()
      const path = `/Upload/visit/${id}.jpg`
      // The bytes are kept under the path without /web, while the attachment and the answer give
      // the address with it.
      platform.files.set(path, new Blob([content], { type: 'image/jpeg' }))
      // For photos of a visit this is a record id, one of its photoIds. The visit needn't exist
      // yet: photosOf looks the files up when they are shown.
      const item = form.bussessId
      // An upload of the same name for the same item takes the place of the former entry, so
      // sending a photo again doesn't list it twice.
      state.attachments = state.attachments.filter((one) => one.item !== item || one.name !== form.fileName)
      state.attachments.push({
        id,
        category: form.category,
        item,
        manufacturer: owner,
        name: form.fileName,
        size: content.length,
        address: `/web${path}`,
      })
      // The answer is the bare address, not an object with Result as in the other calls here.
      return `/web${path}`
    },
    ['imgdata', 'category', 'bussessId', 'flag', 'dbkey', 'manufacturersId', 'fileName'],
  )
}
