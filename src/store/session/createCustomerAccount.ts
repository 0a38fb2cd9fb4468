import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { TradingType } from '@/core/schemas/accountKinds';
import { invalidateCustomerAccounts } from '@/store/customer/customerRecords';
import { handleError } from '@/store/customer/handleError';
import { underHeavyLoader } from './heavyLoader';
import { logInToOtherAccount } from './switchAccount';

/** Opens a real-money account of that kind and puts it on display. Never repeated by itself. */
export async function createCustomerAccount({ tradingType }: { tradingType: TradingType }): Promise<void> {
  try {
    const open = () => logInToOtherAccount({ type: 'create-live-account', body: { tradingType } }, 'LIVE');
    if (await underHeavyLoader({ mode: 'account', tradingType }, open)) AmplitudeLogger.logEvent('associate-success', { tradingType });
  } catch (error) {
    handleError(error);
  } finally {
    // Also when no answer came: the account may be there.
    invalidateCustomerAccounts();
  }
}
