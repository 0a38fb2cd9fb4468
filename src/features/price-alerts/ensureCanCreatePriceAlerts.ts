import { notBuilt } from '@/core/util/notBuilt';

/** Whether this account may have price alerts. */
export const ensureCanCreatePriceAlerts = (_options?: { showAccountProgressIfNecessary: boolean }): boolean =>
  notBuilt('who may have price alerts', false);
