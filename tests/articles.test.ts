import { curtain } from '../demo/samples.ts'
import { GetFloorArticleInfo, GetFloorArticleList } from '../src/platform/FloorPage.ts'
import { expect, test } from './client.ts'

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a floor leads to its articles (${way})`, async ({ client, platform }) => {
    const { page } = client
    await client.signIn('kehu')
    await client[way]('Client/index')
    await page.getByText('工程补货').first().click()
    await page.getByText('教程', { exact: true }).click()
    await expect(page.getByRole('heading', { name: '量尺与安装' })).toBeVisible()
    await page.getByText('餐厅吊灯挂多高').click()
    await expect(page.getByText('坐下来看不见灯泡')).toBeVisible()
    expect(platform.sent(GetFloorArticleList)).toMatchObject([{ groupId: '9101', PageIndex: '1' }])
    expect(platform.sent(GetFloorArticleInfo)).toMatchObject([{ articleId: '9203' }])
  })
}

test('a floor leads to what customers pass on, whose pictures are asked for by nobody', async ({
  client,
}) => {
  const { page } = client
  await client.signIn('kehu')
  await client.openApp('Client/index')
  await page.getByText('工程补货').first().click()
  const asked = page.waitForRequest(/room\/bed-leaves/)
  await page.getByAltText('备货文案').click()
  await expect(page.getByText('色卡本免费寄')).toBeVisible()
  expect(await (await asked).headerValue('referer')).toBeNull()
})

test("a product tells of its brand, whose article leads to the brand's goods", async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: curtain })
  const { page } = client
  await page.getByRole('button', { name: '查看介绍' }).click()
  await expect(page.getByText('织机在绍兴')).toBeVisible()
  await page.getByRole('button', { name: '安禾本家的商品' }).click()
  await expect(client.view.getByText('云绒全遮光窗帘').first()).toBeVisible()
  await expect(client.view.getByRole('button', { name: '安禾本家' }).first()).toBeVisible()
})

test('an article without an id, or none of that id, says so', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/article_list_details')
  await expect(client.page.getByText('没有找到这篇文章')).toBeVisible()
  expect(platform.sent(GetFloorArticleInfo)).toHaveLength(0)
  platform.fail(GetFloorArticleInfo)
  await client.openBrowser('Client/article_list_details', { name: '9201' })
  await client.page.getByRole('button', { name: '重试' }).click()
  await expect(client.page.getByRole('heading', { name: '窗帘尺寸怎么量，三分钟学会' })).toBeVisible()
})

test("in the open mall a brand's goods lead back to its article", async ({ client, page }) => {
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/article_list_details', { name: '9211' })
  await page.getByRole('button', { name: '安禾本家的商品' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductList_mobile\.html\?BrandId=\w+.*&fromArticle=fromArticle/)
  await expect(client.view.getByRole('article').first()).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('织机在绍兴')).toBeVisible()
})
