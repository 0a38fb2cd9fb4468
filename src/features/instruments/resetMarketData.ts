import { notBuilt } from '@/core/util/notBuilt';

/** Empties the catalogue, the cashtags and the exchanges, and fetches the exchanges again: another environment has its own. */
export const resetMarketData = (): Promise<void> => notBuilt('forgetting instruments and exchanges', Promise.resolve());
