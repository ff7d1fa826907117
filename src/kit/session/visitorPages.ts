/**
 * What visitors may open, whichever side it is on. They share one account, so a page that isn't named here would show
 * and change what belongs to all of them: it asks for an account of one's own.
 */
const visitorPages = new Set(
  (
    'indexAppmain index index2 ProductCategoryList ProductCategoryGoodsList classify search_page ' +
    'ProductList_mobile ProductList_mobile_shop ProductInfo_mobile salesPresellList sellInAdvance ' +
    'proPromotionMain proActivityinfo order_promotion order_promotion_details couponCenterList canvasMatch ' +
    'article_list article_list_details source_material vrPage imgShow adouter_frame ' +
    'shoppingcartMain shoppingcartSub my_brisko join_mywork attention_shop user_supplier_info about_us ' +
    'join_DisIntroduction join_application join_DisResult join_in_lead join_form_input join_result'
  ).split(' '),
)

/** Whether visitors may open a page. None of the ordering side: guests and the mall have versions of their own. */
export function isForVisitors(page: string): boolean {
  return !page.startsWith('Client/') && visitorPages.has(page.slice(page.lastIndexOf('/') + 1))
}
