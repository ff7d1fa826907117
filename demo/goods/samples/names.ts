/*
 * Lists the sample brands and labels, whose ids count up from 5101 and 5201 by position.
 */
import type { Named } from '../model.ts'

const named = (first: number, names: string[]): Named[] =>
  names.map((name, index) => ({ id: String(first + index), name }))

export const brands = named(5101, ['安禾本家', '绒栖', '灯下白', '木序间', '禾匠'])

export const labels = named(5201, [
  '热销',
  '新品',
  '现货',
  '冬季',
  '办公',
  '酒店民宿',
  '餐饮门店',
  '加工厂',
  '安装师傅推荐',
])
