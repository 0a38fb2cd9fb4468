import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Where a withdrawal begins. */
export const withdrawalAmountScreen = notBuiltScreen<{ sourceUI: string }>('withdrawalAmount');
