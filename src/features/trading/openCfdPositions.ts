import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { type Result, err } from '@/core/util/result';
import { getAccountTradingType } from '@/store/customer/customer';
import { maybeSwitchToLiveTradingAccount } from '@/store/session/switchToSupportedAccount';
import { instrumentCfdPositionsScreen } from './pending-orders/instrumentOrderScreens';

/** For messages and pushes: other accounts have no such positions. */
export async function openCfdPositions(ticker: string, sourceUI: string): Promise<Result<unknown, unknown>> {
  if (getAccountTradingType() !== 'CFD' && !(await maybeSwitchToLiveTradingAccount('CFD'))) {
    showToast(translate('positions-details.no-account'));
    return err('refused');
  }
  return instrumentCfdPositionsScreen.open({ ticker, instrumentSourceUI: sourceUI });
}
