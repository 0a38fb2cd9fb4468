import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getAccountTradingType, getAccountType } from './customer';
import { Customer } from './customerActions';
import { getCachedCustomerAccounts } from './customerRecords';

/** For what a practice account doesn't have, as a deposit: whoever wants it is offered the way to their real money. */
export function ensureIsRealMoney(): boolean {
  if (getAccountType() !== 'DEMO') return true;
  const practised = getAccountTradingType();
  const tradingTypes = getCachedCustomerAccounts()?.LIVE.map(({ tradingType }) => tradingType) ?? [];
  const tradingType = practised && tradingTypes.includes(practised) ? practised : (tradingTypes[0] ?? practised ?? 'EQUITY');
  const change = () =>
    Customer.actions.switchAccount({ type: 'by-trading-type', subSystem: 'LIVE', tradingType, sourceUI: 'switch-to-real-money' });
  showAlert({
    title: translate('SingleLogin.practiceMoney'),
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      { text: translate('SingleLogin.switchToRealAccount'), onPress: change },
    ],
  });
  return false;
}
