import { notBuilt } from '@/core/util/notBuilt';

/** Whether the instrument is among those that the customer brings along. */
export const useIsInstrumentInIncomingTransfer = (_ticker: string): boolean => notBuilt('bringing instruments along', false);
