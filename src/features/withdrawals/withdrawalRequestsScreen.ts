import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Withdrawals that are under way. */
export const withdrawalRequestsScreen = notBuiltScreen('withdrawalRequests');
