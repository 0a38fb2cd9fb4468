// Plain texts: they are read while screens register

/** What a pie's page leads on to, within the same stack. */
export const PieScreenIds = ['pie', 'pieHistory', 'pieHistoryDetails', 'spareChangeInvestingTransactionDetails'] as const;

export const ReviewPieActionScreenId = 'reviewPieAction';

/** What a rebalance leads through. */
export const PieRebalanceScreens = ['pieRebalance', ReviewPieActionScreenId] as const;
export const PieSuggestRebalanceScreens = ['pieSuggestRebalance', ...PieRebalanceScreens] as const;
