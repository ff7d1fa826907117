/** Opens the list of visits with this month's check-ins of everybody. */
export const thisMonthsCheckIns = {
  searchStaffId: '',
  SearchDepartmentId: '',
  AreaId: '',
  AreaName: '',
  startDate: '',
  endDate: '',
  IsSign: true,
  TimeType: 3,
  TimeTypeName: '本月',
}
