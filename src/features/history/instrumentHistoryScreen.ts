import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** What was done with an instrument in the current account. */
export const instrumentHistoryScreen = notBuiltScreen<{ ticker: string }>('instrumentHistory');
