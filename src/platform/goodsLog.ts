import { ajax } from './call.ts'

/** 1 product viewed, 2 added to the cart, 3 added to favourites, 4 order placed, 5 shop viewed, 6 shop followed, 7 service consulted. */
export type GoodsLogOperateName = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** 1 PC, 2 app, 3 member mall in a phone browser, 4 open mall, 5 mini program, 10 orders placed in a phone browser. */
export type ClientSourceCode = 1 | 2 | 3 | 4 | 5 | 10

export const AddCustomerGoodsLog = ajax('customer').post<{
  CustomerId: string
  ProductId: string
  Billid: string
  OperateName: GoodsLogOperateName
  SourceName: ClientSourceCode
}>('AddCustomerGoodsLog', { encoding: 'form', keepalive: true })
