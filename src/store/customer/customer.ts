import { isSupportedOnboardingDealer } from '@/core/schemas/accountKinds';
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import type { Currency, CustomerActivationStatus } from '@/core/schemas/customer';
import type { LogInType, LoginResponse } from '@/core/schemas/login';
import { createArch } from '@/core/util/arch';
import { readMoment } from '@/core/util/calendarDate';
import { type CustomerFacts, setCustomerFactsSource } from '@/core/util/customerFacts';
import { announceSessionRenewal, changeSession } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';

export type CurrentAccount = Pick<LoginResponse['account'], 'id' | 'type' | 'tradingType' | 'createdDate'>;

export type CustomerRecord = {
  customerId: number;
  customerUuid: string;
  email: string;
  dealer: Dealer;
  language: string;
  /** How the session was opened. */
  loginType: LogInType;
  registerDate: string;
  countryOfResidence?: string;
  currencyCode: string;
  activationStatus: CustomerActivationStatus;
  isReadyToTrade: boolean;
  readyToTradeOrigin?: 'login' | 'web-socket';
  accountSession: string;
  resetAccountCurrencies?: readonly Currency[];
  currentAccount: CurrentAccount;
};

export type CustomerState = { isLoggedIn: false } & { [Name in keyof CustomerRecord]?: undefined };
export type LoggedInCustomerState = { isLoggedIn: true } & CustomerRecord;
type State = CustomerState | LoggedInCustomerState;

const initialState: State = { isLoggedIn: false };

export const useCustomerStore = createAppStore<State>('Its own writes log the customer in and out', () => initialState);

type Events = {
  loggedIn: void;
  loggedOut: void;
  tradingTypeChanged: Change<TradingType>;
  countryOfResidenceChanged: Change<string>;
  becomeReadyToTrade: void;
  currencyCodeChanged: Change<string>;
};
type Change<Value> = { value: Value | undefined; prevValue: Value | undefined };

const events = createArch<Events>();
export const customerStateArch = events.getReadonly();

/** Writes, then says what changed, in a fixed order. */
function write(next: State): void {
  const previous = useCustomerStore.getState();
  useCustomerStore.setState(next, true);
  if (next.isLoggedIn !== previous.isLoggedIn) events.emit(next.isLoggedIn ? 'loggedIn' : 'loggedOut');
  const announce = <Value>(
    name: 'tradingTypeChanged' | 'countryOfResidenceChanged' | 'currencyCodeChanged',
    value: Value,
    prevValue: Value,
  ) => {
    if (value !== prevValue) events.emit(name, { value, prevValue } as never);
  };
  announce('tradingTypeChanged', next.currentAccount?.tradingType, previous.currentAccount?.tradingType);
  announce('countryOfResidenceChanged', next.countryOfResidence, previous.countryOfResidence);
  if (next.isReadyToTrade && !previous.isReadyToTrade) events.emit('becomeReadyToTrade');
  announce('currencyCodeChanged', next.currencyCode, previous.currencyCode);
}

/** Also renews the session of who is logged in already. Says whether customer or account changed. */
export function setCustomerLoggedIn(record: CustomerRecord): boolean {
  const current = useCustomerStore.getState();
  const isSameAccount = current.currentAccount?.id === record.currentAccount.id;
  const next: State = {
    isLoggedIn: true,
    readyToTradeOrigin: current.isLoggedIn && record.isReadyToTrade ? 'login' : undefined,
    resetAccountCurrencies: isSameAccount ? current.resetAccountCurrencies : undefined,
    ...record,
  };
  const hasChanged = changeSession({ customerId: record.customerId, accountId: record.currentAccount.id }, () => write(next));
  if (!hasChanged) announceSessionRenewal();
  return hasChanged;
}

export function setCustomerLoggedOut(): void {
  changeSession({ customerId: null, accountId: null }, () => write(initialState));
}

/** After the service has started the account anew: nothing that is known of it holds any more. The next log-in fills it again. */
export function forgetAccountData(): void {
  const current = useCustomerStore.getState();
  if (current.isLoggedIn) changeSession({ customerId: current.customerId, accountId: null });
}

/** Does nothing while nobody is logged in. */
function change(changes: Partial<CustomerRecord>): void {
  const current = useCustomerStore.getState();
  if (current.isLoggedIn) write({ ...current, ...changes });
}

export const setCustomerCountryOfResidence = (countryOfResidence: string): void => change({ countryOfResidence });
export const setCustomerEmail = (email: string): void => change({ email });
export const setCustomerCurrencyCode = (currencyCode: string): void => change({ currencyCode });
export const setCustomerResetAccountCurrencies = (resetAccountCurrencies: readonly Currency[]): void => change({ resetAccountCurrencies });
export const setCustomerActivationStatus = ({ activationStatus }: { activationStatus: CustomerActivationStatus }): void =>
  change({ activationStatus });
export const setCustomerAccountSession = ({ accountSession }: { accountSession: string }): void => change({ accountSession });
export const setCustomerIsReadyToTrade = ({ origin }: { origin: 'login' | 'web-socket' }): void =>
  change({ isReadyToTrade: true, readyToTradeOrigin: origin });

export const getCustomerState = (): State => useCustomerStore.getState();
export const useCustomerState = useCustomerStore;

/** A getter and a hook of the same value. Logged out, both give nothing. */
const read = <Value>(select: (customer: State) => Value) =>
  [() => select(useCustomerStore.getState()), () => useCustomerStore(select)] as const;

export const [getCustomerIsLoggedIn, useCustomerIsLoggedIn] = read((customer) => customer.isLoggedIn);
export const [getCustomerAccount, useCustomerAccount] = read((customer) => customer.currentAccount);
export const [getAccountId, useAccountId] = read((customer) => customer.currentAccount?.id);
export const [getAccountType, useAccountType] = read((customer) => customer.currentAccount?.type);
export const [getAccountTradingType, useAccountTradingType] = read((customer) => customer.currentAccount?.tradingType);
export const [getAccountCurrencyCode, useAccountCurrencyCode] = read((customer) => customer.currencyCode);
export const [getIsAccountReadyToTrade, useIsAccountReadyToTrade] = read((customer) => customer.isReadyToTrade ?? false);
/** @public */
export const [getAccountReadyToTradeOrigin, useAccountReadyToTradeOrigin] = read((customer) => customer.readyToTradeOrigin);
/** @public */
export const [getAccountSession, useAccountSession] = read((customer) => customer.accountSession);
/** @public */
export const [getCustomerActivationStatus, useCustomerActivationStatus] = read((customer) => customer.activationStatus);
export const [getIsAccountActive, useIsAccountActive] = read((customer) => customer.activationStatus === 'ACTIVE');
/** For good: nothing that is left to do would help. */
export const [, useIsCustomerRejected] = read((customer) => customer.activationStatus === 'REJECTED');
export const [getCustomerIsReadyToTradeWithActivationStatusCheck, useCustomerIsReadyToTradeWithActivationStatusCheck] = read(
  (customer) => customer.isReadyToTrade === true && customer.activationStatus === 'ACTIVE',
);
export const [getCustomerDealer, useCustomerDealer] = read((customer) => customer.dealer);
/** Nothing for a dealer that takes no new customers. */
export const [getCustomerOnboardingDealer, useCustomerOnboardingDealer] = read(({ dealer }) =>
  isSupportedOnboardingDealer(dealer) ? dealer : undefined,
);
export const [getCustomerCountryOfResidence, useCustomerCountryOfResidence] = read((customer) => customer.countryOfResidence);
export const [getCustomerEmail, useCustomerEmail] = read((customer) => customer.email);
export const [getCustomerId, useCustomerId] = read((customer) => customer.customerId);
export const [getCustomerUuid, useCustomerUuid] = read((customer) => customer.customerUuid);
/** @public */
export const [getCustomerLanguage, useCustomerLanguage] = read((customer) => customer.language);
/** @public */
export const [getCustomerLoginType, useCustomerLoginType] = read((customer) => customer.loginType);
export const [getCustomerResetAccountCurrencies, useCustomerResetAccountCurrencies] = read((customer) => customer.resetAccountCurrencies);

const [getRegisterDate, useRegisterDate] = read((customer) => customer.registerDate);
export const getCustomerRegisterDate = () => readMoment(getRegisterDate());
/** @public */
export const useCustomerRegisterDate = () => readMoment(useRegisterDate());
const [getCreatedDate, useCreatedDate] = read((customer) => customer.currentAccount?.createdDate);
export const getAccountCreationDate = () => readMoment(getCreatedDate());
export const useAccountCreationDate = () => readMoment(useCreatedDate());

export const isTradingTypeCfd = (tradingType: TradingType | undefined): boolean => tradingType === 'CFD';
export const isTradingTypeIsa = (tradingType: TradingType | undefined): boolean => tradingType === 'ISA' || tradingType === 'CASH_ISA';
export const isTradingTypeSipp = (tradingType: TradingType | undefined): boolean => tradingType === 'SIPP';

/** Tells core, which stands below, what it needs to know. Called once at start-up. */
export function startTellingCustomerFacts(): void {
  let known = getCustomerState();
  let facts = toFacts(known);
  setCustomerFactsSource({
    getFacts() {
      const current = getCustomerState();
      if (current !== known) {
        known = current;
        facts = toFacts(current);
      }
      return facts;
    },
    subscribe: useCustomerStore.subscribe,
  });
}

const toFacts = (customer: State): CustomerFacts =>
  customer.isLoggedIn
    ? {
        isLoggedIn: true,
        customerId: customer.customerId,
        customerUuid: customer.customerUuid,
        dealer: customer.dealer,
        countryCode: customer.countryOfResidence,
        accountId: customer.currentAccount.id,
        accountType: customer.currentAccount.type,
        tradingType: customer.currentAccount.tradingType,
        currencyCode: customer.currencyCode,
        isReadyToTrade: customer.isReadyToTrade,
      }
    : { isLoggedIn: false };
