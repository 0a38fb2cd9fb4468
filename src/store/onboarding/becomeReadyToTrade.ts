import { translate } from '@/core/l10n/translate';
import type { TradingType } from '@/core/schemas/accountKinds';
import { joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountId, getAccountTradingType, getIsAccountReadyToTrade, setCustomerIsReadyToTrade } from '@/store/customer/customer';
import { customerCallbacks } from '@/store/customer/customerCallbacks';
import { invalidateCustomerAccounts } from '@/store/customer/customerRecords';
import { refreshActivationStatus } from './activationState';

/** Nothing is traded in it, so nobody is greeted with it. */
const isReadyQuietly = (tradingType: TradingType | undefined): boolean => tradingType === 'CASH_ISA';

/** The service has made the current account ready to trade. */
export async function onAccountDidBecomeReadyToTrade(): Promise<void> {
  const stamp = getSessionStamp();
  const isQuiet = customerCallbacks.takeIsReadyThroughPie() || isReadyQuietly(getAccountTradingType());
  // The steps of a flow go by what the account was when it began.
  if (!isQuiet && customerCallbacks.getIsFlowOpen()) await appArch.waitFor('flowWillClose');
  if (!isCurrentSession(stamp)) return;
  // Not before: whoever starts the app anew meanwhile is greeted then.
  takePreviewAccount();
  // Several may tell of it.
  if (getIsAccountReadyToTrade()) return;
  setCustomerIsReadyToTrade({ origin: 'web-socket' });
  invalidateCustomerAccounts();
  joinPositionsRoom();
  void fetchAccountTradingData();
  refreshActivationStatus();
  if (isQuiet) return;
  // Nothing on it is left to do.
  customerCallbacks.closeAccountProgress();
  openReadyToTrade();
}

/** Greets a customer whose account became ready while they were away. Says whether it did. */
export function maybeGreetReadyAccount(): boolean {
  if (!getIsAccountReadyToTrade() || !takePreviewAccount() || isReadyQuietly(getAccountTradingType())) return false;
  openReadyToTrade();
  return true;
}

/** Whether the customer had the account before it was ready; asked once, it is forgotten. */
function takePreviewAccount(): boolean {
  const accountId = getAccountId() ?? 0;
  if (!(accountId in appLocalStorage.get('previewAccountsById'))) return false;
  void appLocalStorage.update('previewAccountsById', ({ value }) => void delete value[accountId]);
  return true;
}

function openReadyToTrade(): void {
  void presentationFlyout.open(
    {
      ImageComponent: PositiveImage,
      title: translate(`ready-to-trade.title.${getAccountTradingType() ?? 'UNKNOWN'}`),
      subtitle: translate('ready-to-trade.subtitle'),
      primaryButton: { text: translate('UIControls.continue'), onPress: (close) => close() },
    },
    { priority: { schedule: true, id: 'ready-to-trade' } },
  );
}
