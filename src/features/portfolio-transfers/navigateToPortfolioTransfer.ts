import { notBuilt } from '@/core/util/notBuilt';

/** Opens the details of a transfer, fetched anew unless they were just on display. */
export const navigateToPortfolioTransfer = (_transferId: number, _shouldRefresh: boolean, _sourceUI: string): Promise<void> =>
  notBuilt('portfolio transfers', Promise.resolve());
