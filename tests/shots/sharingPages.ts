import type { Shot } from '../shots.ts'

const picked = (...ids: string[]) => JSON.stringify(ids.map((id) => ({ id, img: '' })))
const drawn: Shot['after'] = ({ view }) => view.getByRole('img', { name: '第1张海报' }).waitFor()

export const shots: Shot[] = [
  { page: 'Manage/activityPromotion' },
  {
    page: 'Manage/activityPromotionShare',
    launch: {
      activityId: '7000',
      name: '年终备货节',
      beginTime: '2026-12-18 06:00',
      endTime: '2027-01-17 06:00',
    },
    after: drawn,
  },
  {
    page: 'Manage/commodityPoster',
    launch: { showPrice: 'true' },
    stored: { selectShareList: picked('1000101', '1000201', '1001101', '1000301') },
    after: drawn,
  },
  {
    page: 'Manage/commodityPoster',
    name: 'one',
    launch: { showPrice: 'true' },
    stored: { selectShareList: picked('1000101') },
    after: drawn,
  },
  { page: 'Manage/commodityPoster', name: 'none' },
]
