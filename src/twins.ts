/**
 * Pages of the ordering side that other sides open under their own address, from the same file. What differs there
 * follows from the `side` that `usePage()` names.
 */
export const twins = {
  Manage: [
    'aniordUpload',
    'article_list_details',
    'deal_wuliu',
    'fileupload',
    'onlineService',
    'supplementary',
    'user_password_update',
    'vrPage',
  ],
  Shop: [
    'ProductInfo_mobile',
    'ProductList_mobile',
    'adouter_frame',
    'aniordUpload',
    'confirm_order',
    'edit_address',
    'fileupload',
    'my_order',
    'order_info',
    'order_pay',
    'pay_fail',
    'pay_success',
    'pay_way_deposit',
    'rec_address',
    'search_page',
    'selectGift',
    'shoppingcartMain',
    'shoppingcartSub',
    'submit_order',
    'vrPage',
  ],
  nologin: [
    'ProductCategoryGoodsList',
    'ProductCategoryList',
    'ProductInfo_mobile',
    'ProductList_mobile',
    'article_list_details',
    'index',
    'indexAppmain',
    'search_page',
    'vrPage',
  ],
}
