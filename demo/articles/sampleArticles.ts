/**
 * Holds the sample articles, their groups and the shareable materials as plain constants, with
 * picture paths and image markup built by two small helpers. An article points to its group and,
 * if it has one, to its brand by id; nothing checks these ids, so they must be kept in step by
 * hand. The lookup at the end goes the other way, from a brand to its article.
 */
export interface Article {
  id: string
  /**
   * A key of `articleGroups`. The list call shows "" as the group's name for a key that isn't
   * there.
   */
  group: string
  title: string
  summary: string
  picture: string
  /** Days before today. */
  age: number
  /** An id of the sample brands. */
  brand?: string
  /**
   * HTML. Sent with a single article only, never with the list.
   */
  content: string
}

export const articleGroups: Record<string, string> = {
  '9101': '量尺与安装',
  '9102': '品牌故事',
}

/**
 * Takes the bare file name: "bed-mist" becomes "/web/Upload/room/bed-mist.svg".
 */
const room = (name: string) => `/web/Upload/room/${name}.svg`
const show = (name: string) => `<p><img src="${room(name)}"></p>`

/**
 * Within each group the articles stand from youngest to oldest, and the filter of the list call
 * keeps that order, so a new one belongs at the place its `age` gives it. With two articles of one
 * brand, `articleOfBrand` would find only the first.
 */
export const articles: Article[] = [
  {
    id: '9201',
    group: '9101',
    title: '窗帘尺寸怎么量，三分钟学会',
    summary: '先定轨道，再量宽和高，记得留出褶皱',
    picture: room('living-sage'),
    age: 2,
    content: `<p>量窗帘只要一把卷尺，先想好装轨道还是罗马杆，因为高度从挂环的下沿量起。</p>${show('living-sage')}<h3>宽度</h3><p>窗框两边各加15厘米，晚上两侧才不漏光。布料按成品宽度的两倍算，褶皱才饱满。</p><h3>高度</h3><table><tr><th>款式</th><th>下沿</th></tr><tr><td>落地帘</td><td>离地2厘米</td></tr><tr><td>半窗帘</td><td>过窗台15厘米</td></tr><tr><td>飘窗帘</td><td>离台面1厘米</td></tr></table><p>同一面墙量左、中、右三处，取最小的数。</p>`,
  },
  {
    id: '9202',
    group: '9101',
    title: '石膏板吊顶能不能挂窗帘',
    summary: '能，先找龙骨，再选膨胀件',
    picture: room('bed-mist'),
    age: 9,
    content: `<p>石膏板自己吃不住力，轨道要落在龙骨上。用磁铁沿着顶面慢慢走，吸住的地方就是龙骨上的钉子。</p>${show('bed-mist')}<ol><li>每50厘米一个固定点</li><li>两头各离墙5厘米</li><li>没有龙骨的位置用飞机型膨胀管</li></ol>`,
  },
  {
    id: '9203',
    group: '9101',
    title: '餐厅吊灯挂多高',
    summary: '灯罩下沿离桌面75厘米，照菜不晃眼',
    picture: room('dining-warm'),
    age: 16,
    content: `<p>吊灯的高度从桌面量，不从地面量：灯罩下沿离桌面70到80厘米。坐下来看不见灯泡，站起来碰不到头。</p>${show('dining-warm')}<p>桌子超过1.6米，换两盏小的，间距60厘米。</p>`,
  },
  {
    id: '9204',
    group: '9101',
    title: '地毯选多大',
    summary: '沙发前腿压住10厘米，不跑位',
    picture: room('living-mist'),
    age: 30,
    content: `<p>先量沙发，再量房间。地毯比沙发左右各宽20厘米，看着最稳。</p>${show('living-mist')}<p>床边毯从床头柜前沿铺起，两边各露出50厘米。</p>`,
  },
  {
    id: '9205',
    group: '9101',
    title: '四件套第一次怎么洗',
    summary: '冷水、反面、单独洗',
    picture: room('bed-leaves'),
    age: 44,
    content: `<p>新床品用30度以下的水单独洗一遍，浮色和上浆就洗掉了。被套翻过来洗，印花不磨。</p>${show('bed-leaves')}<p>晾到八成干收进来，趁潮拉平四角，不用熨。</p>`,
  },
  {
    id: '9211',
    group: '9102',
    title: '安禾本家：一块布从纱开始',
    summary: '自己织、自己染，所以补货颜色对得上',
    picture: room('study-soft'),
    age: 60,
    brand: '5101',
    content: `<p>安禾本家二十年只做家里用的布。织机在绍兴，染缸在隔壁，同一个色号隔一年补货，放在一起看不出先后。</p>${show('study-soft')}<p>门店可以免费借走色卡本。</p>`,
  },
  {
    id: '9212',
    group: '9102',
    title: '灯下白：把光调到刚刚好',
    summary: '全系3000K，显色指数90以上',
    picture: room('study-oak'),
    age: 75,
    brand: '5103',
    content: `<p>灯下白的每盏灯出厂前亮满八小时。灯罩里面喷哑光白，光打在布上不发黄。</p>${show('study-oak')}`,
  },
]

/** Texts with pictures that customers share, by id. */
export const materials: Record<string, { Title: string; Content: string }> = {
  '9301': {
    Title: '年终备货，发给老客户的三句话',
    Content: `<p>① 窗帘、床品整箱直发，今天下单后天到。</p>${show('bed-leaves')}<p>② 满3000减300，和朋友拼一单更划算。</p>${show('dining-green')}<p>③ 色卡本免费寄，先看布再下单。</p>`,
  },
}

/** The id of the article about a brand; "" if there is none. */
export const articleOfBrand = (brand: string): string => articles.find((one) => one.brand === brand)?.id ?? ''
