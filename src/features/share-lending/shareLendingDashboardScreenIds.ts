/** What opens in the dashboard's own stack. */
export const ShareLendingDashboardScreenIds = [
  'shareLendingDashboardTab',
  'shareLendingDailyPaymentDetails',
  'instrumentShareLendingPaymentDetails',
  'instrumentShareLendingInfoTab',
  'faq',
  'presentation',
] as const;
