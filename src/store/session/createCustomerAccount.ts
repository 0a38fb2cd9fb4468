import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import { showToast } from '@/core/ui/components/showToast';
import { invalidateCustomerAccounts } from '@/store/customer/customerRecords';
import { handleError } from '@/store/customer/handleError';
import { underHeavyLoader } from './heavyLoader';
import { logInToOtherAccount } from './switchAccount';

/** Opens an account of that kind and puts it on display. Never repeated by itself. */
export async function createCustomerAccount({ tradingType, subSystem }: { tradingType: TradingType; subSystem: SubSystem }): Promise<void> {
  const type = subSystem === 'LIVE' ? 'create-live-account' : 'create-demo-account';
  try {
    const open = () => logInToOtherAccount({ type, body: { tradingType } }, subSystem);
    const isOpen = await underHeavyLoader({ mode: 'account', tradingType }, open);
    if (!isOpen || subSystem !== 'LIVE') return;
    showToast(translate('accounts.opened'));
    AmplitudeLogger.logEvent('associate-success', { tradingType });
  } catch (error) {
    handleError(error);
  } finally {
    // Also when no answer came: the account may be there.
    invalidateCustomerAccounts();
  }
}
