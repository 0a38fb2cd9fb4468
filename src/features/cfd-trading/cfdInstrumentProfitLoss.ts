import { notBuilt } from '@/core/util/notBuilt';

/** What a point of the instrument's price is worth on either side, as the service last said. */
export const getCfdInstrumentProfitLoss = (_ticker: string): { profit: number; loss: number } | undefined =>
  notBuilt('what profits and losses of a CFD come to', undefined);
