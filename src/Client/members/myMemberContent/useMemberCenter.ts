/*
 * Loads the membership cards on sale, works out which card and period are selected, and opens the
 * payment page for them. `choice` holds the ids, while `card` and `rule` look them up in the
 * loaded record, so a renewed record brings its current prices without a new selection.
 */
import { computed, watch } from 'vue'
import { alert, confirm } from '@/phone/dialogs.ts'
import { GetMemberCenter } from '@/platform/MemberCard.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { firstChoice, replacementQuestion, type CardChoice } from './choice.ts'

/** The cards on sale, and which of them is about to be bought, for which period. */
export function useMemberCenter() {
  const { view, launch, checkOwnAccount } = usePage<'myMemberContent'>()
  const center = useRecord(
    () => GetMemberCenter({}),
    ({ BizData }) => BizData,
  )
  useShownAgain(center.renew)

  /** The chosen card and period. In a browser they are kept for the way back from the payment. */
  const choice = useKeptValue<CardChoice>('choice', () => ({}))
  // An unset or unlisted id falls back to the first card, so this is undefined only while there
  // are no cards.
  const card = computed(() => {
    const cards = center.value?.CardList ?? []
    return cards.find(({ CardIdStr }) => CardIdStr === choice.value.cardId) ?? cards[0]
  })
  const rule = computed(() => {
    const rules = card.value?.RuleList ?? []
    return rules.find(({ RuleIdStr }) => RuleIdStr === choice.value.ruleId) ?? rules[0]
  })

  watch(
    () => center.state === 'ready',
    (isThere) => {
      // A choice that was kept wins over the launch parameters.
      if (!isThere || !center.value?.CardList?.length || choice.value.cardId) return
      const first = firstChoice(center.value, { cid: launch.text('cid'), rid: launch.text('rid') })
      choice.value = first
      if (first.isGone) void alert('当前会员卡已下架，请购买其他会员卡', { confirm: '确定' })
    },
    { once: true },
  )

  /** The customer holds the chosen card already, and renews it. */
  const isRenewal = computed(
    () => center.value?.IsMember === true && card.value?.CardIdStr === center.value.CardIdStr,
  )

  // An empty question skips the confirmation; a declined one ends the purchase here.
  async function buy(): Promise<void> {
    if (!center.value || !card.value || !rule.value || !checkOwnAccount()) return
    const question = replacementQuestion(center.value, card.value)
    if (question && !(await confirm(question, { confirm: '确定' }))) return
    await view.open('memberPayList', { RuleId: rule.value.RuleIdStr, price: rule.value.Price })
  }

  return {
    center,
    card,
    rule,
    isRenewal,
    // Drops the former `ruleId`, so the new card starts with its first rule.
    chooseCard: (cardId: string) => (choice.value = { cardId }),
    // Stores the card's id too: the card may be shown merely as the fallback, with no `cardId`
    // chosen yet.
    chooseRule: (ruleId: string) => (choice.value = { cardId: card.value?.CardIdStr, ruleId }),
    buy,
  }
}
