import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import type { PushNotification } from '@/core/schemas/notifications';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { appArch } from '@/core/util/appArch';
import { onAccountReset } from '@/core/util/session';
import { getAccountId, getAccountType, getCustomerAccount } from '@/store/customer/customer';
import type { SwitchAccountConfig } from '@/store/customer/customerActions';
import { customerCallbacks } from '@/store/customer/customerCallbacks';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { handleError } from '@/store/customer/handleError';
import { underHeavyLoader } from './heavyLoader';
import type { LogInConfig } from './logIn';
import { watchForLogOut } from './logOut';
import { logIn } from './session';

const practiceTypes: readonly TradingType[] = ['EQUITY', 'CFD', 'CRYPTO'];
/** An ISA or a pension is practised in an Invest account. */
const getOfferedType = (tradingType: TradingType, { subSystem }: SwitchAccountConfig): TradingType =>
  subSystem === 'LIVE' || practiceTypes.includes(tradingType) ? tradingType : 'EQUITY';

const isMeant =
  (config: SwitchAccountConfig) =>
  ({ id, type, tradingType }: Pick<Account, 'id' | 'type' | 'tradingType'>): boolean =>
    config.type === 'by-account-id'
      ? id === config.accountId
      : type === config.subSystem && tradingType === getOfferedType(config.tradingType, config);

/** The customer's account that is meant; one that was opened elsewhere isn't in the cached list yet. Rejects when there is no list. */
async function findAccount(config: SwitchAccountConfig): Promise<Account | undefined> {
  for (const ignoreCache of [false, true]) {
    const accounts = await retrieveCustomerAccounts({ ignoreCache });
    if (!accounts.ok) throw accounts.error;
    const account = [...(accounts.data?.LIVE ?? []), ...(accounts.data?.DEMO ?? [])].find(isMeant(config));
    if (account) return account;
  }
}

/** What is open over the tabs belongs to the account before, and goes with it. */
export async function logInToOtherAccount(config: LogInConfig, subSystem: SubSystem): Promise<boolean> {
  const stop = onAccountReset(closeModallyPresentedUI);
  try {
    return await logIn(config, subSystem);
  } finally {
    stop();
  }
}

let switches = 0;

/**
 * Puts another of the customer's accounts on display, and says whether that one is there in the end: of several switches the
 * last one asked for holds. A kind of account that they don't have yet is introduced; none is opened unasked.
 */
export async function switchAccount(config: SwitchAccountConfig): Promise<boolean> {
  const number = ++switches;
  const hasLeft = watchForLogOut();
  const isWanted = () => number === switches && !hasLeft();
  try {
    const account = await coverWhileSlow(findAccount(config));
    if (!isWanted()) return false;
    if (!account) {
      if (config.type === 'by-trading-type') {
        const { subSystem, sourceUI } = config;
        customerCallbacks.openTradingTypeIntro({ tradingType: getOfferedType(config.tradingType, config), subSystem, sourceUI });
      }
      return false;
    }
    const { id: accountId, type, tradingType } = account;
    const work = async () => {
      if (!isWanted()) return false;
      if (accountId === getAccountId()) return true;
      await logInToOtherAccount({ type: type === getAccountType() ? 'switch-account' : 'switch-subsystem', body: { accountId } }, type);
      return isWanted() && accountId === getAccountId();
    };
    return await underHeavyLoader({ mode: 'account', tradingType }, work);
  } catch (error) {
    if (isWanted()) handleError(error);
    return false;
  }
}

/** Once the customer is in that account, be it by way of its introduction. */
export async function switchAccountAndOpenInstrument({
  switchConfig,
  instrumentScreenParams,
}: {
  switchConfig: SwitchAccountConfig;
  instrumentScreenParams: { ticker: string; sourceUI: string };
}): Promise<void> {
  const isThere = switchAccount(switchConfig);
  const number = switches;
  const hasLeft = watchForLogOut();
  if (!(await isThere)) {
    await appArch.waitFor('essentialDataLoaded');
    const account = getCustomerAccount();
    // Whoever has asked for an account since then comes for something else, or got this instrument by their second try.
    if (number !== switches || hasLeft() || !account || !isMeant(switchConfig)(account)) return;
  }
  customerCallbacks.openInstrument(instrumentScreenParams);
}

/** The account that a push belongs to, unless that is on display. */
export function getSwitchAccountConfigFromPushNotification({ acc, acct, acctt }: PushNotification): SwitchAccountConfig | undefined {
  const current = getCustomerAccount();
  if (!current) return undefined;
  const rest = { subSystem: acct ?? current.type, sourceUI: 'push-notification' } as const;
  if (acc !== undefined) return acc === current.id ? undefined : { type: 'by-account-id', accountId: acc, ...rest };
  const config = acctt && ({ type: 'by-trading-type', tradingType: acctt, ...rest } as const);
  return config && !isMeant(config)(current) ? config : undefined;
}

export async function maybeSwitchAccountIfComingFromPushNotification(push: PushNotification): Promise<void> {
  const config = getSwitchAccountConfigFromPushNotification(push);
  if (config) await switchAccount(config);
}

/** @public */
export const getAccountLastSwitchedDate = ({ lastSwitchedDate }: Account): Date | undefined =>
  lastSwitchedDate ? new Date(lastSwitchedDate) : undefined;
