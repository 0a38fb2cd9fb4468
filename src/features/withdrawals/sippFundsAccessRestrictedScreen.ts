import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Says why money can't leave a pension yet. */
export const sippFundsAccessRestrictedScreen = notBuiltScreen<{ action: string }>('sippFundsAccessRestricted');
