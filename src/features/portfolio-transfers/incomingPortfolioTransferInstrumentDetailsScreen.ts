import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const incomingPortfolioTransferInstrumentDetailsScreen = notBuiltScreen<{ ticker: string }>(
  'incomingPortfolioTransferInstrumentDetails',
);
