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

/** A competitor's product that is being written down, or one that was. */
export function useCompetitorForm() {
  const { launch, session } = usePage()
  const recordId = launch.text('recordId')
  const customerId = launch.text('customerId')
  const isEdit = launch.text('pageType') !== 'add'

  const fresh = () => newCompetitor({ recordId, customerId })

  const form = useKeptForm({
    kind: 'competitor',
    name: '这条竞品信息',
    success: '保存成功',
    about: [isEdit ? 'edit' : 'add', recordId, customerId],
    start: fresh(),
    hasInput: (input) => isCompetitorChanged(input),
    // The record may have come before what was kept of it.
    restored: () => record.value && followCompetitor(form.input.value, record.value),
    refusal: competitorRefusal,
    several: !isEdit,
  })
  const { input } = form

  const record = useRecord(
    () => GetCompetitor({ Id: recordId }),
    ({ BizData }) => {
      if (!BizData) return
      const known = savedCompetitor(recordId, BizData)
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
  /** For a field that lets choose from one of the lists. */
  async function ask(list: 'competitiveBrand' | 'category' | 'exhibition') {
    if (!choices.value) await choices.renew()
    return { Result: !!choices.value, Message: choices.failure, ReturnObj: choices.value?.[list] }
  }

  const startAnew = () => form.startAnew(record.value ? { ...record.value, before: record.value } : fresh())

  /** Makes room for the next one. What the network let down waits on the phone. */
  async function saveAndGoOn(): Promise<boolean> {
    if ((await form.send()) === 'refused') return false
    form.startAnew(fresh())
    return true
  }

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
