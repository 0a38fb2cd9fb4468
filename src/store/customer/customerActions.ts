import { createAction } from '@reduxjs/toolkit';
import { dispatch } from '@/core/centralStore/centralStore';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Currency } from '@/core/schemas/customer';
import type { ProUpgradeSourceUIs, SwitchAccountSourceUI } from '@/core/schemas/openReasons';
import {
  customerStateArch,
  setCustomerAccountSession,
  setCustomerActivationStatus,
  setCustomerCountryOfResidence,
  setCustomerCurrencyCode,
  setCustomerIsReadyToTrade,
  setCustomerLoggedIn,
  setCustomerLoggedOut,
  setCustomerResetAccountCurrencies,
} from './customer';
import { invalidateCustomerAddress, invalidateCustomerPersonalDetails } from './customerRecords';

export type SwitchAccountConfig = { subSystem: SubSystem; sourceUI: SwitchAccountSourceUI } & (
  | { type: 'by-trading-type'; tradingType: TradingType }
  | { type: 'by-account-id'; accountId: number }
);

/** What workflows wait for. Passwords travel in them: no action is ever logged. */
export const customerActions = {
  logInWithPassword: createAction<{ email: string; password: string; rememberMe?: boolean }>('customer/logInWithPassword'),
  reLogIn: createAction('customer/reLogIn'),
  logOut: createAction<{ askForConfirmation: boolean; removeDeviceTrust?: boolean }>('customer/logOut'),
  openProAccountUpgrade: createAction<{ sourceUI: ProUpgradeSourceUIs; isUserInitiated: boolean }>('customer/openProAccountUpgrade'),
  resetAccount: createAction<{ amount: number; currency: Currency }>('customer/resetAccount'),
  fetchOrReuseEligibleTradingTypes: createAction('customer/fetchOrReuseEligibleTradingTypes'),
  switchAccount: createAction<SwitchAccountConfig>('customer/switchAccount'),
  switchAccountAndOpenInstrument: createAction<{
    switchConfig: SwitchAccountConfig;
    instrumentScreenParams: { ticker: string; sourceUI: string };
  }>('customer/switchAccountAndOpenInstrument'),
  closeAccount: createAction('customer/closeAccount'),
  handleCurrentAccountProgressStep: createAction<{ withGlobalLoader: boolean }>('customer/handleCurrentAccountProgressStep'),
  createCustomerAccount: createAction<{ tradingType: TradingType; subSystem: SubSystem }>('customer/createCustomerAccount'),
  fetchAndConsumeCustomerDueDiligenceInfo: createAction<{ trigger: string }>('customer/fetchAndConsumeCustomerDueDiligenceInfo'),
  accountDidBecomeReadyToTrade: createAction('customer/accountDidBecomeReadyToTrade'),
};

type Actions = typeof customerActions;
type Dispatchers = { [Name in keyof Actions]: (...args: Parameters<Actions[Name]>) => void };

/** The one way to change who is logged in, to start what their session does, and to hear of changes. */
export const Customer = {
  mutations: {
    loggedIn: setCustomerLoggedIn,
    loggedOut: setCustomerLoggedOut,
    setCustomerCountryOfResidence,
    setCurrencyCode: setCustomerCurrencyCode,
    setResetAccountCurrencies: setCustomerResetAccountCurrencies,
    setActivationStatus: setCustomerActivationStatus,
    setAccountSession: setCustomerAccountSession,
    setIsReadyToTrade: setCustomerIsReadyToTrade,
  },
  actions: Object.fromEntries(
    Object.entries(customerActions).map(([name, create]) => [name, (payload: never) => dispatch(create(payload))]),
  ) as unknown as Dispatchers,
  cache: { invalidateCustomerAddress, invalidateCustomerPersonalDetails },
  events: customerStateArch,
};
