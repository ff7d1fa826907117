import type { Product } from './ProductCard.vue'

const goods = ['遮光窗帘', '亚麻沙发套', '乳胶枕', '实木餐椅', '羊毛地毯']
const colours = ['#c9a227', '#0e7a5f', '#8a5a44', '#3b6ea5']

export function productsOf(page: number): Product[] {
  return Array.from({ length: 20 }, (_, index) => {
    const number = page * 20 + index
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><rect width="96" height="96" fill="${colours[number % 4]}"/></svg>`
    return {
      name: `${goods[number % 5]} ${1000 + number}`,
      picture: `data:image/svg+xml,${encodeURIComponent(drawing)}`,
      labels: number % 3 ? ['热销'] : ['新品', '满减'],
      specification: `${120 + (number % 9) * 10} × 200 cm`,
      price: (39.9 + number).toFixed(2),
      unit: '件',
      stock: 40 + ((number * 7) % 300),
    }
  })
}
