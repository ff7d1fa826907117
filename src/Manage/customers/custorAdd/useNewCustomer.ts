import { computed, proxyRefs, shallowRef } from 'vue'
import { powData } from '@/platform/powData.ts'
import { SaveCustomerJson } from '@/platform/customerDetail.ts'
import { GetCustomerPageListByJson } from '@/platform/people.ts'
import { customerSave, customerShape, knowsTrade, newCustomerForm } from '../form/customerForm.ts'
import type { CustomerPlace } from '@/shared/customers/place.ts'
import { useShopPhotos } from '@/shared/customers/useShopPhotos.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { addDays, formatDate } from '@/kit/format/date.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { forgetKept } from '@/kit/session/useKeptValue.ts'
import { customerQuery } from '@/shared/people/lists.ts'
import { noSalesmen } from '../form/salesmen.ts'
import { useNeedsAddress } from '../form/useNeedsAddress.ts'
import { useStaff } from '../form/useStaff.ts'
import { usePowers } from '@/shared/power/usePowers.ts'
import { newGuid } from '@/kit/sending/newGuid.ts'
import { useNewId } from '@/kit/sending/useNewId.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { newCustomerRefusal } from './refusal.ts'

/** A customer who is being entered, with what the account and its manufacturer's edition ask of them. */
export function useNewCustomer() {
  const { view, session, launch } = usePage<'custorAdd'>()
  const isCrm = storage.get('IsCustomerVisit') ?? false
  /** Opened from the public pool, whose customers have no salesman. */
  const isPublic = launch.text('type') === '2'
  const hasSalesman = !(isCrm && isPublic)
  /** The id under which photos and a first visit are saved before the customer has one. */
  const imgCusId = isCrm || session.IsCustomerPemba ? useNewId(newGuid).id : ''

  const staff = useStaff()
  const located = shallowRef<Partial<CustomerPlace>>({})
  let savedId = ''
  const own = useRecordForm(undefined, {
    ...customerShape,
    read() {
      const start = { ...newCustomerForm(session), ...located.value }
      if (!staff.own) return start
      const { Id, Name } = staff.own
      const salesmen = { ...noSalesmen(), names: Name, rowId: Id, usual: { Id, Name: '' } }
      return { ...start, commissioner: { Id, Name }, ...(hasSalesman && { salesmen }) }
    },
    secret: ['pwd'],
    async find({ cusotmerName, linkManPhone }) {
      const paramJson = customerQuery(session, { StaffId: '', SeachName: linkManPhone, pagesize: 50 })
      const { data = [], Result } = await GetCustomerPageListByJson({ paramJson })
      if (!Result) return undefined
      // Older customers of that name aren't the one just sent. One day's margin, since clocks differ.
      const since = formatDate(addDays(new Date(), -1))
      const found = data.find(
        ({ CustomerName, LinkmanPhone, CreateTimeStr = since }) =>
          CustomerName === cusotmerName && LinkmanPhone === linkManPhone && CreateTimeStr >= since,
      )
      return (savedId = found?.Id ?? '')
    },
  })
  const { form, hasInput } = own

  const powers = usePowers([...powData.cusomerList, ...powData.customerVisit, ...powData.custorInfor])
  const mayVisit = computed(() => isCrm && !isPublic && powers.may('IsCustomerVisitPower'))

  const { needsAddress, settle } = useNeedsAddress()

  const finding = useLazyImport(
    () => import('../form/useCustomerPlace.ts'),
    ({ useCustomerPlace }) => ({ find: useCustomerPlace() }),
  )
  const findPlace = (take: (change: Partial<CustomerPlace>) => void) => finding(({ find }) => find(take))
  /** The phone's last known location, even if the form has another one. */
  const phonePlace = shallowRef<Partial<CustomerPlace>>()
  const locate = () =>
    findPlace((change) => {
      phonePlace.value = change
      Object.assign(form.value, change)
    })
  // Locates the phone while the form is filled in. What was typed meanwhile isn't replaced.
  let locating: Promise<unknown> | undefined
  if (view.inApp && knowsTrade(session))
    locating = findPlace((change) => (phonePlace.value = located.value = change))
  /** Before the first save: waits for the phone's location, at most 2.5 seconds. */
  async function placeFound(): Promise<void> {
    await Promise.race([Promise.allSettled([locating]), new Promise((resolve) => setTimeout(resolve, 2500))])
    locating = undefined
  }

  const photos = session.IsCustomerPemba ? useShopPhotos(imgCusId, { isNew: true }) : undefined

  const needsAccount = !storage.get('IsEmptyAccount')
  async function refusal(): Promise<string | undefined> {
    if (!(await settle())) return '网络异常，请稍后重试'
    await placeFound()
    return newCustomerRefusal(form.value, {
      firm: session.IsCustomerPemba,
      level: !powers.isTaken('LevelName'),
      account: needsAccount,
      address: needsAddress.value,
    })
  }

  /** Saves the customer and returns the id; undefined after a failure, which the user has been told. */
  async function save(): Promise<string | undefined> {
    const shown = await photos?.collect()
    if (shown && 'refusal' in shown) return void refuse(shown.refusal)
    const isSaved = await own.save(async (fields, customerId) => {
      const paramJson = { ...customerSave(fields, session, { imgCusId, ...shown }), customerId }
      const saved = await SaveCustomerJson({ paramJson })
      savedId = saved.ReturnObj ?? customerId
      return saved
    })
    if (!isSaved) return undefined
    forgetKept(view, 'id', 'photos')
    return savedId
  }

  return proxyRefs({
    form,
    hasInput: computed(() => hasInput.value || !!photos?.hasChanges),
    imgCusId,
    staff,
    powers,
    photos,
    hasSalesman,
    mayVisit,
    needsAddress,
    needsAccount,
    locate,
    phonePlace,
    refusal,
    save,
  })
}

export type NewCustomer = ReturnType<typeof useNewCustomer>
