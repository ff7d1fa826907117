import { alert } from '@/phone/dialogs.ts'

/** Warns that goods may already be in the cart: the request got no answer. */
export const tellUnsureCart = () =>
  alert('没有收到回复，商品可能已经加入。请先核对购物车中的数量，再决定是否重新加入。', {
    title: '不确定是否已加入购物车',
    confirm: '知道了',
  })
