/** What an instrument's page leads on to, within the same stack. */
export const InstrumentScreenIds = [
  'instrument',
  'instrumentHistory',
  'instrumentHistoryRecordDetails',
  'instrumentMoreStats',
  'instrumentStatsSummary',
  'instrumentFinancials',
  'etfAssetAllocationAllHoldings',
  'instrumentCalendarEventDetails',
  'shareLendingInstrumentsList',
  'instrumentShareLendingInfoTab',
  'instrumentShareLendingPaymentDetails',
  'etfAllocations',
  'companyProfile',
  'instrumentPendingOrders',
  'instrumentCfdPositions',
  'instrumentPriceAlerts',
] as const;
