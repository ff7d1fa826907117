import { alert } from '@/phone/dialogs.ts'

/** For goods that were sent to the cart without an answer: to add them again might double them. */
export const tellUnsureCart = () =>
  alert('没有收到回复，商品可能已经加入。请先核对购物车中的数量，再决定是否重新加入。', {
    title: '不确定是否已加入购物车',
    confirm: '知道了',
  })
