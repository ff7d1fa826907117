import { GetMemberCenter } from '../../src/platform/MemberCard.ts'
import type { Shot } from '../shots.ts'

const as = 'huiyuan'
const rule = { RuleId: '7723', price: '199' }

export const shots: Shot[] = [
  { page: 'Client/myMemberContent' },
  { page: 'Client/myMemberContent', name: 'member', as },
  {
    page: 'Client/myMemberContent',
    name: 'none',
    before: (platform) =>
      platform.answer(GetMemberCenter, {
        Result: true,
        BizData: { IsMember: false, MemberState: 0, CardList: [] },
      }),
  },
  {
    page: 'Client/myMemberContent',
    name: 'refused',
    before: (platform) => platform.fail(GetMemberCenter),
  },
  {
    page: 'Client/myMemberContent',
    name: 'share',
    after: async ({ view, page }) => {
      await view.getByRole('button', { name: '分享' }).click()
      await page.getByRole('tab', { name: '海报分享' }).click()
      await page.getByAltText('海报分享海报').waitFor()
    },
  },
  { page: 'Client/memberPayList', launch: rule },
  { page: 'Client/memberSuccess', as, launch: { paymentNo: 'HY000000007803' } },
  { page: 'Client/memberSuccess', name: 'unsure', as, launch: { paymentNo: 'HY000000007802' } },
  { page: 'Client/memberPurchase', as },
  { page: 'Client/purchaseRecord', as },
  { page: 'Client/purchaseRecord', name: 'none' },
  { page: 'Client/purchaseRecordDetails', as, launch: { id: '7803' } },
  { page: 'Client/weixMenber' },
]
