/*
 * Joins a form whose input is kept on the phone with the saved record of a competitor's product
 * and the lists to choose from. A new product starts from an empty form; for a saved one the
 * record is loaded and either fills the form or is merged into what was already typed. Form and
 * record can arrive in either order, so each side's callback handles the other being there first.
 */
import { computed, proxyRefs } from 'vue'
import { GetCompetitor, GetCompetitorChoices } from '@/platform/competitors.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'
import {
  competitorRefusal,
  followCompetitor,
  isCompetitorChanged,
  newCompetitor,
  savedCompetitor,
} from '../parts/competitor.ts'
import { orAsKnown } from '../parts/orAsKnown.ts'
import { useKeptForm } from '../parts/useKeptForm.ts'
import type { VisitPhoto } from '../parts/visit.ts'

/** The form for a competitor's product, a new one or a saved one. */
export function useCompetitorForm() {
  const { launch, session } = usePage<'competitiveProductsDetail'>()
  const recordId = launch.text('recordId')
  const customerId = launch.text('customerId')
  // A launch without pageType counts as editing; only "add" begins a new product.
  const isEdit = launch.text('pageType') !== 'add'

  // A function rather than a constant, because each call draws a new selectImgId: two products
  // entered in a row must not share one.
  const fresh = () => newCompetitor({ recordId, customerId })

  const form = useKeptForm({
    kind: 'competitor',
    name: '这条竞品信息',
    success: '保存成功',
    about: [isEdit ? 'edit' : 'add', recordId, customerId],
    start: fresh(),
    // Passes the input alone, so that the comparison falls back to input.before, or to an empty
    // product where there is none.
    hasInput: (input) => isCompetitorChanged(input),
    // The saved record may have loaded before the phone's draft: merges both.
    restored: () => record.value && followCompetitor(form.input.value, record.value),
    refusal: competitorRefusal,
    several: !isEdit,
  })
  const { input } = form

  // The restored callback above reads this constant, so it must not be called until this line has
  // run.
  const record = useRecord(
    () => GetCompetitor({ Id: recordId }),
    ({ BizData }) => {
      if (!BizData) return
      const known = savedCompetitor(recordId, BizData)
      // Typed input is kept and merged with the record. An untouched form is replaced by the
      // record, which also becomes before, the state that later changes are measured against.
      if (isCompetitorChanged(input.value)) followCompetitor(input.value, known)
      else form.startAnew({ ...known, before: known })
      return known
    },
    { immediate: isEdit },
  )

  const choices = useRecord(
    async () => orAsKnown('competitors', session, await GetCompetitorChoices({})),
    ({ BizData }) => BizData,
  )
  /** Loads the choices for one of these fields. */
  async function ask(list: 'competitiveBrand' | 'category' | 'exhibition') {
    // Requests the lists only while there are none. One answer serves all three fields, and a
    // failure is passed on as Result false with its message.
    if (!choices.value) await choices.renew()
    return { Result: !!choices.value, Message: choices.failure, ReturnObj: choices.value?.[list] }
  }

  // For a saved product this goes back to the loaded record, not to an empty form.
  const startAnew = () => form.startAnew(record.value ? { ...record.value, before: record.value } : fresh())

  /** Saves, then empties the form for the next product. What couldn't be sent waits on the phone. */
  async function saveAndGoOn(): Promise<boolean> {
    // Only a refusal keeps the input on screen. Any other outcome, including a product that waits
    // to be sent, clears the form.
    if ((await form.send()) === 'refused') return false
    form.startAnew(fresh())
    return true
  }

  // Assigns a new array instead of removing in place: the pictures handed to startAnew are the
  // same array as in before, which must stay as it was.
  const drop = ({ id }: VisitPhoto) =>
    (input.value.pictures = input.value.pictures.filter((photo) => photo.id !== id))
  const add = () =>
    form.addPhoto((photo) => (input.value.pictures = [photo, ...input.value.pictures]), drop, { album: true })

  return proxyRefs({
    ...form,
    isEdit,
    isReady: computed(() => !isEdit || !!record.value),
    record,
    choices,
    ask,
    startAnew,
    saveAndGoOn,
    add,
    remove: drop,
  })
}

export type CompetitorForm = ReturnType<typeof useCompetitorForm>
