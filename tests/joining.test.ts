import { AddDistriMember, GetDistriMemberInfo } from '../src/platform/Distribution.ts'
import { AddJoinApply } from '../src/platform/SupplierApply.ts'
import { Client, expect, test } from './client.ts'
import { takePhoto } from './photos.ts'

const phone = '13912345678'

/** Sends the code that the demo platform tells. */
async function provePhone({ view }: Client, number = phone): Promise<void> {
  await view.getByLabel('手机号码').fill(number)
  await view.getByRole('button', { name: '获取验证码' }).click()
  await expect(view.getByRole('button', { name: /重新发送/ })).toBeDisabled()
  await view.getByLabel('验证码').fill('123456')
}

test('a visitor applies to sell by a recruiting link, its salesman agrees, and the newcomer finds the own pages', async ({
  client,
  page,
  platform,
  site,
  browser,
}) => {
  test.slow()
  const { view } = client
  // Of "yuangong".
  await client.openBrowser('Shop/share', { mid: '1001', cid: '1001', systemUserId: '3003', flagType: '1' })
  await view.getByRole('button', { name: '小手一点，开始赚钱吧' }).click()

  const submit = view.getByRole('button', { name: '提交' })
  await view.getByLabel('手机号码').fill('1391234567')
  await view.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('手机号码格式不正确')).toBeVisible()
  await provePhone(client)
  await submit.click()
  await expect(page.getByText('请输入真实姓名')).toBeVisible()
  await view.getByLabel('真实姓名').fill('林下')
  await view.getByLabel('账号').fill('linxia')
  await view.getByLabel('微信号').fill('linxia_home')
  page.once('dialog', (dialog) => dialog.accept())
  await page.reload()
  await expect(view.getByLabel('微信号')).toHaveValue('linxia_home')
  const choosePassword = async (password: string) => {
    for (const label of ['设置密码', '确认密码']) await view.getByLabel(label).fill(password)
  }
  await choosePassword('654321')
  platform.loseAnswer(AddDistriMember, 2)
  await submit.click()
  await expect(page.getByText('没有收到回复')).toBeVisible()
  // What was sent first may have arrived; what is corrected takes its place.
  await view.getByLabel('真实姓名').fill('林夏')
  await choosePassword('123456')
  platform.loseAnswer(AddDistriMember)
  await submit.click()
  await expect(view.getByText('您的申请正在审核中')).toBeVisible()
  await expect(view.getByText('赶快下载App浏览商城吧！')).toBeVisible()
  expect(platform.state.disTeam.filter((one) => one.phone === phone)).toHaveLength(1)
  // Whoever follows the link again sees how their application stands, not an empty form.
  await client.openBrowser('Shop/join_application')
  await expect(view.getByText('您的申请正在审核中')).toBeVisible()
  // Whoever recruits others hands their own phone round.
  await client.press('为其他人申请')
  await expect(view.getByLabel('真实姓名')).toHaveValue('')
  await provePhone(client, '13912345679')
  await view.getByLabel('真实姓名').fill('林秋')
  await submit.click()
  await expect(view.getByText('您的申请正在审核中')).toBeVisible()
  expect(platform.state.disTeam.slice(0, 2)).toMatchObject([
    { name: '林秋', inviter: '3003' },
    { name: '林夏', inviter: '3003' },
  ])
  await page.goBack()

  const other = await browser.newContext()
  const staff = new Client(await other.newPage(), site, platform)
  await staff.signIn('yuangong')
  await staff.openApp('Manage/DistributionTeamVerifyList')
  await staff.view.getByText('林夏', { exact: false }).first().click()
  await expect(staff.view.getByText('linxia_home')).toBeVisible()
  await staff.view.getByRole('button', { name: '同意' }).click()
  await expect(staff.page.getByText('已同意')).toBeVisible()
  await other.close()

  // The result page says that the application was accepted, also after it failed to load, and leads to the mall.
  platform.fail(GetDistriMemberInfo)
  await page.reload()
  await client.press('重试')
  await expect(view.getByText('您的申请已通过')).toBeVisible()
  await view.getByRole('button', { name: '现在开始行动吧>>' }).click()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
  await client.openBrowser('Shop/login', { mid: '1001', cid: '1001' })
  await client.logIn('linxia')
  // The home's own bar leaves it out.
  await view.getByRole('button', { name: '分类' }).last().click()
  await view.getByRole('button', { name: '分销' }).click()
  await expect(view.getByText('亲爱的分销员')).toBeVisible()
})

test('who has applied already is told so, and a distributor is led to the mall', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  // Leaving a form that is of no use any more opens no question of the browser.
  const asked: string[] = []
  page.on('dialog', (dialog) => (asked.push(dialog.type()), dialog.accept()))
  await client.signIn('guest-1001')
  for (const [state, told] of [
    [0, '您的申请正在审核中'],
    [1, '你已加入，无需重复申请'],
  ] as const) {
    const known = platform.state.disTeam.find((one) => one.state === state)!
    await client.openBrowser('Shop/join_application')
    await provePhone(client, known.phone)
    await view.getByLabel('真实姓名').fill(known.name)
    await view.getByRole('button', { name: '提交' }).click()
    await expect(view.getByText(told)).toBeVisible()
  }
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
  expect(asked).toEqual([])
})

test.describe(() => {
  const provider = 'https://map.example.com'
  test.use({ settings: { mapPicker: `${provider}/picker?key=sample` } })

  test('a firm asks to join with a picture and an address from the map; a lost answer makes no second application', async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    const chosen = { name: '海棠广场', address: '滨江区江南大道228号', location: '120.2,30.2' }
    await page.route(`${provider}/**`, (route) =>
      route.fulfill({
        contentType: 'text/html; charset=utf-8',
        body: `<button onclick='parent.postMessage(${JSON.stringify(chosen)}, "*")'>here</button>`,
      }),
    )
    await client.signIn('guest-1001')
    await client.openBrowser('Shop/join_in_lead')
    await expect(view.getByText('方志远')).toBeVisible()
    await view.getByRole('button', { name: '申请加盟' }).click()
    await provePhone(client)
    await view.getByLabel('公司名称').fill('海棠')
    await view.getByLabel('联系人').fill('沈棠')
    await view.getByRole('button', { name: '在地图上选择' }).click()
    // Waits until the map has slid up: a click on the button in its frame doesn't wait for that.
    await page.getByTitle('地图').hover()
    await page.frameLocator('iframe[title="地图"]').getByRole('button').click()
    await expect(view.getByLabel('详细地址')).toHaveValue('滨江区江南大道228号海棠广场')
    await takePhoto(client)
    await expect(view.getByRole('button', { name: '看第1张图片' })).toBeVisible()

    // A look at the seller's page keeps what was filled in.
    await view.getByRole('button', { name: '查看更多' }).click()
    await expect(page).toHaveURL(/join_in_lead/)
    await view.getByRole('button', { name: '申请加盟' }).click()
    await expect(view.getByLabel('公司名称')).toHaveValue('海棠')
    await expect(view.getByRole('button', { name: '看第1张图片' })).toBeVisible()

    platform.loseAnswer(AddJoinApply, 2)
    await view.getByRole('button', { name: '提交' }).click()
    await expect(page.getByText('没有收到回复')).toBeVisible()
    await view.getByLabel('公司名称').fill('海棠家居')
    await view.getByRole('button', { name: '提交' }).click()
    await expect(view.getByText('恭喜您提交成功，我们会尽快与您联系！')).toBeVisible()
    expect(platform.state.joinApplications).toMatchObject([
      { companyName: '海棠家居', phone, ImgList: expect.stringMatching(/^\d+$/) },
    ])
    // Back leads to who was asked, not to the form that is done.
    await view.getByRole('button', { name: '返回', exact: true }).last().click()
    await expect(page).toHaveURL(/join_in_lead/)
  })
})

test('a distributor works in the mall: income, goods to share, the own team, and each way back', async ({
  client,
  page,
  site,
  platform,
  browser,
}) => {
  test.slow()
  const { view } = client
  const other = await browser.newContext()
  const friend = new Client(await other.newPage(), site, platform)
  await friend.openBrowser('Shop/share', { mid: '1001', cid: '1001', disMemberId: '92005', flagType: '1' })
  await friend.view.getByRole('button', { name: '小手一点，开始赚钱吧' }).click()
  await provePhone(friend)
  await friend.view.getByLabel('真实姓名').fill('林夏')
  await friend.view.getByRole('button', { name: '提交' }).click()
  await expect(friend.view.getByText('您的申请正在审核中')).toBeVisible()
  await other.close()

  await client.signIn('fenxiao')
  await client.openBrowser('Shop/index')
  await client.openBrowser('Shop/DistributionCenter')
  await expect(view.locator('.tab-bar button')).toHaveText(['首页', '分销', '分类', '购物车', '关注', '我的'])
  await view.getByRole('button', { name: /待确认收入/ }).click()
  await expect(view.getByText('可获佣金：¥317.48')).toBeVisible()
  await view.getByRole('button', { name: '返回' }).click()

  await view.getByRole('button', { name: '更多' }).click()
  await expect(page).toHaveURL(/\/Shop\/DistributionMoreProductList.*respage=centerpage/)
  await view.getByRole('button', { name: '分享云绒全遮光窗帘' }).click()
  await expect(view.getByRole('img', { name: /海报$/ })).toBeVisible()
  await view.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await view.getByRole('button', { name: '加入购物车' }).first().click()
  const popup = view.getByRole('dialog', { name: '选择规格' })
  await expect(popup.getByRole('button', { name: '确认', exact: true })).toBeVisible()
  await expect(popup.getByRole('button', { name: '立即预定' })).toBeVisible()
  await popup.getByRole('button', { name: '关闭' }).click()
  await view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/DistributionCenter/)

  await view.getByRole('button', { name: '我的团队' }).click()
  await expect(view.getByText('设计师阿凯')).toBeVisible()
  await view.getByRole('button', { name: /招募审核/ }).click()
  await view.getByText('林夏', { exact: true }).click()
  await view.getByRole('button', { name: '同意' }).click()
  await expect(view.getByText('阿布的窗边')).toBeVisible()
  await expect(view.getByText('林夏', { exact: true })).toHaveCount(0)

  for (const [launch, behind] of [
    [{}, 'ProductCategoryList'],
    [{ respage: 'centerpage' }, 'DistributionCenter'],
  ] as const) {
    await client.openBrowser('Shop/DistributionMoreProductList', launch)
    await view.getByRole('button', { name: '搜索商品' }).click()
    await view.getByPlaceholder('搜索商品').fill('抱枕')
    await view.getByPlaceholder('搜索商品').press('Enter')
    await expect(view.getByRole('button', { name: '清除搜索' })).toBeVisible()
    await view.getByRole('button', { name: '返回' }).click()
    await expect(page).toHaveURL(new RegExp(`/Shop/${behind}`))
  }
})
