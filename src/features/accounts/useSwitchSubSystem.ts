import { useEventCallback } from '@/core/util/hooks';
import { useAccountType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { switchSubSystemAccountSelectorFlyout } from './account-selector/accountSelectorFlyouts';
import { useCustomerAccountsForSwitchingOrAssociation } from './accountsForSwitching';

/** Changes between practice and real money; asks for the account when there are several. Nothing while the other side has none to offer. */
export function useSwitchSubSystem(sourceUI: string): (() => void) | undefined {
  const subSystem = useAccountType() === 'DEMO' ? 'LIVE' : 'DEMO';
  const tradingTypes = useCustomerAccountsForSwitchingOrAssociation()?.[subSystem];
  const change = useEventCallback(() => {
    const [tradingType, ...others] = tradingTypes ?? [];
    if (tradingType && others.length === 0) {
      const reason = subSystem === 'DEMO' ? 'switch-to-practice' : 'switch-to-real-money';
      return Customer.actions.switchAccount({ type: 'by-trading-type', subSystem, tradingType, sourceUI: reason });
    }
    void switchSubSystemAccountSelectorFlyout.open({ sourceUI, targetSubSystem: subSystem });
  });
  return tradingTypes?.length === 0 ? undefined : change;
}
