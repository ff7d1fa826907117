/** Launch parameters for the list of visits: this month's check-ins of all staff. */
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
