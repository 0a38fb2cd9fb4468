import { notBuilt } from '@/core/util/notBuilt';

export const getPriceAlertsForTicker = (_ticker: string): readonly unknown[] | undefined =>
  notBuilt('the price alerts of an instrument', undefined);
