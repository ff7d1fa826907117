import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/shoppingcartMain' },
  { page: 'Client/shoppingcartMain', name: 'empty', before: ({ state }) => void (state.cart = []) },
  {
    page: 'Client/shoppingcartSub',
    name: 'promotions',
    after: ({ view }) => view.getByRole('button', { name: /^促销/ }).click(),
  },
  {
    page: 'Client/cartList',
    launch: { promotionMainId: '7004' },
    before: ({ state }) =>
      state.cart.forEach((entry, index) =>
        Object.assign(entry, { product: `100410${index + 1}`, unit: '', promotion: '7004' }),
      ),
  },
]
