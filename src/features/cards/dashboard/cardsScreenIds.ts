const ids = [
  'cardsOnboarding',
  'cardsDashboard',
  'cardDetails',
  'cardTransactionDetails',
  'cardSettings',
  'cardTransactions',
  'cardsCashbacks',
  'cardsCashbackDetails',
  'cardViewPin',
  'cardChangePin',
  'cardChangePinSuccess',
  'spareChangeInvestingOnboarding',
  'roundUpsDashboard',
  'cashbackInvestingOnboarding',
] as const;

/** What a stack of the card's pages may show. */
export const getCardsScreenIds = ({ withLeading }: { withLeading?: string } = {}): string[] =>
  withLeading ? [withLeading, ...ids] : [...ids];
