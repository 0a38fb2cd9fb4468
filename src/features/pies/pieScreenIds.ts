/** What a pie's page leads on to, within the same stack. */
export const PieScreenIds = ['pie', 'pieHistory', 'pieHistoryDetails', 'spareChangeInvestingTransactionDetails'] as const;
