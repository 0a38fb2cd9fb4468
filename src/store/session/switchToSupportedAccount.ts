import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import type { SwitchAccountSourceUI } from '@/core/schemas/openReasons';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { watchForAppLinks } from '@/core/util/appLinking';
import { getCustomerAccount } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { switchAccount } from './switchAccount';

type Options = {
  /** The one that is wanted most first. */
  targetAccountTypes: readonly TradingType[];
  sourceUI: SwitchAccountSourceUI;
  /** Opens an account when the customer has none of them. */
  canAssociateNewAccount?: boolean;
  subSystem?: SubSystem;
  /** Instead of the order of the target types. */
  accountsSortFn?: (a: Account, b: Account) => number;
};

/** True when the current account is one of the targets, or has become one, unless another link was followed meanwhile. A failure has been told. */
export async function switchToSupportedAccount({
  targetAccountTypes,
  sourceUI,
  canAssociateNewAccount,
  subSystem = 'LIVE',
  accountsSortFn = (a, b) => targetAccountTypes.indexOf(a.tradingType) - targetAccountTypes.indexOf(b.tradingType),
}: Options): Promise<boolean> {
  const current = getCustomerAccount();
  if (!current) return false;
  if (current.type === subSystem && targetAccountTypes.includes(current.tradingType)) return true;
  const hasGoneOn = watchForAppLinks();
  const accounts = await coverWhileSlow(retrieveCustomerAccounts({ ignoreCache: true }));
  if (hasGoneOn()) return false;
  if (!accounts.ok) {
    accounts.error.handle();
    return false;
  }
  const account = accounts.data[subSystem].filter(({ tradingType }) => targetAccountTypes.includes(tradingType)).sort(accountsSortFn)[0];
  const tradingType = account?.tradingType ?? targetAccountTypes[0];
  const target = { subSystem, sourceUI };
  if (canAssociateNewAccount && tradingType)
    return (await switchAccount({ type: 'by-trading-type', tradingType, ...target })) && !hasGoneOn();
  return !!account && (await switchAccount({ type: 'by-account-id', accountId: account.id, ...target })) && !hasGoneOn();
}

/** True when the current account is the real-money one of that type, or has become it. */
export const maybeSwitchToLiveTradingAccount = (tradingType: TradingType): Promise<boolean> =>
  switchToSupportedAccount({ targetAccountTypes: [tradingType], sourceUI: 'deep-link' });
