import { type Step, call } from '@/core/centralStore/effects';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { openPortfolioTab } from '@/core/layout/openPortfolioTab';
import { type TradingType, TradingTypeSchema } from '@/core/schemas/accountKinds';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { appArch } from '@/core/util/appArch';
import { type Result, err, ok } from '@/core/util/result';
import { delay } from '@/core/util/time';
import { resumeBankVisit } from '@/features/deposits/resumeBankVisit';
import { forceCloseFlow, getIsFlowOpen } from '@/features/flows/openFlow';
import { getAccountOfLastBankVisit } from '@/features/payments/bankVisit';
import { openSignupFlow } from '@/features/sign-up/openSignupFlow';
import { getAccountType, getCustomerAccount, getCustomerIsLoggedIn } from '@/store/customer/customer';
import type { SwitchAccountConfig } from '@/store/customer/customerActions';
import { getCachedCustomerAccounts, retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { switchAccount } from '@/store/session/switchAccount';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import { LinkIdSchema, LinkTokenSchema, readLinkParams } from './links';

const isKnown = (tradingType: TradingType): boolean => tradingType !== 'UNKNOWN';

/** An invitation to open a real-money account, for whoever has none. */
export function* handleOpenAccountUrl(link: URL) {
  const token = readLinkParams(link, { token: LinkTokenSchema })?.token;
  if (getCustomerIsLoggedIn()) {
    if (getAccountType() === 'LIVE') return;
    const accounts = yield* call(() => coverWhileSlow(retrieveCustomerAccounts({ ignoreCache: true })));
    if (!accounts.ok) return accounts.error.handle();
    if (accounts.data?.LIVE.length) return;
  }
  // Not before: whom the link leads nowhere stays where they are.
  if (getIsFlowOpen()) {
    const closed = appArch.waitFor('flowWillClose');
    forceCloseFlow();
    yield* call(() => closed);
    yield* call(delay, 100);
  }
  yield* call(openSignupFlow, { token, sourceUI: 'deep-link', loader: getGlobalLoader('with-mask') });
}

export function* handlePortfolioTabOpen(link: URL) {
  const tradingType = link.searchParams.get('tradingType');
  const targetAccountTypes = tradingType ? [TradingTypeSchema.parse(tradingType)].filter(isKnown) : (['EQUITY', 'ISA', 'SIPP'] as const);
  // One that is missing is introduced.
  const isThere = yield* call(switchToSupportedAccount, { targetAccountTypes, canAssociateNewAccount: true, sourceUI: 'deep-link' });
  if (isThere) openPortfolioTab();
}

/** For what practice accounts lack: to a real-money one, of the same kind when there is one. Says whether the customer is in such an account. */
export function* leavePractice(): Step<boolean> {
  const current = getCustomerAccount();
  if (current?.type !== 'DEMO') return current !== undefined;
  const accounts = yield* call(() => coverWhileSlow(retrieveCustomerAccounts()));
  if (!accounts.ok) {
    accounts.error.handle();
    return false;
  }
  const types = accounts.data?.LIVE.map(({ tradingType }) => tradingType) ?? [];
  const tradingType = types.includes(current.tradingType) ? current.tradingType : (types[0] ?? current.tradingType);
  return yield* call(switchAccount, { type: 'by-trading-type', tradingType, subSystem: 'LIVE', sourceUI: 'deep-link' });
}

type SwitchOutcome = Result<boolean, 'switch-failed' | 'no-associated-account'>;

/** Success is false when the link names no kind of account that this version knows. */
export function* handleSupportedAccountsSwitch(link: URL): Step<SwitchOutcome> {
  const targetAccountTypes = link.searchParams
    .getAll('supportedAccountTypes')
    .flatMap((value) => value.split(','))
    .map((value) => TradingTypeSchema.parse(value.trim()))
    .filter(isKnown);
  const [first] = targetAccountTypes;
  if (!first) return ok(false);
  if (yield* call(switchToSupportedAccount, { targetAccountTypes, sourceUI: 'deep-link' })) return ok(true);
  const accounts = getCachedCustomerAccounts()?.LIVE;
  if (!accounts || accounts.some(({ tradingType }) => targetAccountTypes.includes(tradingType))) return err('switch-failed');
  // Introduces the kind of account that is missing.
  yield* call(switchAccount, { type: 'by-trading-type', tradingType: first, subSystem: 'LIVE', sourceUI: 'deep-link' });
  return err('no-associated-account');
}

/** The account that a payment belongs to, when another one is on display. */
export function getPaymentsSwitchAccountConfig(link: URL): SwitchAccountConfig | undefined {
  const current = getCustomerAccount();
  if (!current) return undefined;
  const target = { subSystem: 'LIVE', sourceUI: 'deep-link' } as const;
  const accountId = LinkIdSchema.safeParse(link.searchParams.get('accountId')).data;
  if (accountId !== undefined && accountId !== current.id) return { ...target, type: 'by-account-id', accountId };
  const named = TradingTypeSchema.parse(link.searchParams.get('account'));
  const isPractice = current.type === 'DEMO';
  const tradingType = isKnown(named) ? named : isPractice ? getCachedCustomerAccounts()?.LIVE[0]?.tradingType : undefined;
  if (!tradingType || (!isPractice && tradingType === current.tradingType)) return undefined;
  return { ...target, type: 'by-trading-type', tradingType };
}

/** Back from a bank when the app had been closed meanwhile: nobody waits for the link, but what they went there for goes on in its account. */
export function* handlePaymentReturn(link: URL) {
  const accountId = getAccountOfLastBankVisit();
  const isElsewhere = accountId && accountId !== getCustomerAccount()?.id;
  const config = isElsewhere
    ? ({ type: 'by-account-id', accountId, subSystem: 'LIVE', sourceUI: 'deep-link' } as const)
    : getPaymentsSwitchAccountConfig(link);
  if (config) yield* call(switchAccount, config);
  yield* call(resumeBankVisit);
}
