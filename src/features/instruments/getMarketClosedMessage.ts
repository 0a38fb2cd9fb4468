import { notBuilt } from '@/core/util/notBuilt';

/** When the instrument's exchange opens again, in the customer's language, if the exchange has words for it. */
export const getMarketClosedMessage = (_ticker: string): string | undefined =>
  notBuilt('what an exchange says while it is closed', undefined);
