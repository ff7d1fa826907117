/**
 * Lists the logistics companies, with ids from 5301 in the order of their names, and the delivery
 * methods.
 */
export const logisticsCompanies = [
  '顺程物流',
  '安达快运',
  '浙江联运',
  '恒通专线',
  '城际货运',
  '大件到家',
  '迅风速运',
  '中原零担',
].map((name, index) => ({ id: String(5301 + index), name }))

export const deliveryMethods = [
  { id: '5401', name: '物流发货', isDefault: true },
  { id: '5402', name: '送货上门', isDefault: false },
  { id: '5403', name: '到厂自提', isDefault: false },
]
