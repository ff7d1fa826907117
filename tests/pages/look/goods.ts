export interface Goods {
  id: number
  name: string
  spec: string
  unit: string
  price: number
  former?: number
  picture?: string
}

const names = [
  ['全铜淋浴花洒套装 恒温增压', '枪灰色 / 带置物架', '套', 898],
  ['岩板浴室柜组合 智能镜', '80cm / 浅胡桃木', '套', 2380.5],
  ['虹吸式连体坐便器', '坑距 305mm', '台', 1169],
  ['抽拉式厨房水龙头', '304 不锈钢 / 拉丝', '只', 219.9],
  ['防臭地漏 全铜加厚', '10×10cm', '个', 38],
] as const

const colours = ['#d9e4df', '#e6ddd0', '#dbe3ea', '#e9e0dd']

/** Drawn on the spot: the trial page needs no server. */
function drawing(index: number): string {
  const colour = colours[index % colours.length]
  return `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><path fill="${colour}" d="M0 0h96v96H0z"/><path fill="#5f6a64" d="M30 66h36v6H30zM44 30h8v36h-8zM44 30h22v8H44zM60 38h6v7h-6z"/></svg>`,
  )}`
}

export function goods(id: number): Goods {
  const [name, spec, unit, price] = names[id % names.length] ?? names[0]
  return {
    id,
    name,
    spec,
    unit,
    price,
    former: id % 3 === 1 ? price + 120 : undefined,
    picture: id % 7 === 6 ? '/web/missing.svg' : drawing(id),
  }
}
