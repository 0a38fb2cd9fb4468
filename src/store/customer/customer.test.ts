import { getCustomerFacts, subscribeToCustomerFacts } from '@/core/util/customerFacts';
import { getSessionStamp, isCurrentSession, onAccountReset, onSessionRenewed } from '@/core/util/session';
import {
  type CustomerRecord,
  customerStateArch,
  getAccountId,
  getCustomerOnboardingDealer,
  getCustomerState,
  setCustomerCurrencyCode,
  setCustomerIsReadyToTrade,
  setCustomerLoggedIn,
  setCustomerLoggedOut,
  setCustomerResetAccountCurrencies,
  startTellingCustomerFacts,
} from './customer';
import { getMainTabBarFooterType } from './mainTabBarFooterType';

const record: CustomerRecord = {
  customerId: 1,
  customerUuid: 'u1',
  email: 'ada@example.com',
  dealer: 'KORAUK',
  language: 'en',
  loginType: 'with-password',
  registerDate: '2025-01-01',
  countryOfResidence: 'GB',
  currencyCode: 'GBP',
  activationStatus: 'ACTIVE',
  isReadyToTrade: false,
  accountSession: 's1',
  currentAccount: { id: 11, type: 'LIVE', tradingType: 'EQUITY', createdDate: '2025-01-01' },
};

const heard: string[] = [];
for (const name of [
  'loggedIn',
  'loggedOut',
  'becomeReadyToTrade',
  'tradingTypeChanged',
  'countryOfResidenceChanged',
  'currencyCodeChanged',
] as const) {
  customerStateArch.on(name, (change) => heard.push(change ? `${name} ${change.value}` : name));
}
onAccountReset(() => heard.push('reset'));
onSessionRenewed(() => heard.push('renewed'));
const take = () => heard.splice(0);

test('log-in, change of account, renewal and log-out: what is emptied, and who hears of what', () => {
  setCustomerCurrencyCode('EUR');
  expect(getCustomerState()).toEqual({ isLoggedIn: false });
  startTellingCustomerFacts();
  const stop = subscribeToCustomerFacts(() => heard.push(`facts ${getCustomerFacts().accountId}`));

  setCustomerLoggedIn(record);
  expect(take()).toEqual([
    'reset',
    'facts 11',
    'loggedIn',
    'tradingTypeChanged EQUITY',
    'countryOfResidenceChanged GB',
    'currencyCodeChanged GBP',
  ]);
  stop();
  expect(getMainTabBarFooterType()).toBe('open-account-progress');

  const stamp = getSessionStamp();
  expect(setCustomerLoggedIn({ ...record, isReadyToTrade: true, accountSession: 's2' })).toBe(false);
  expect([take(), isCurrentSession(stamp), getCustomerState().readyToTradeOrigin]).toEqual([
    ['becomeReadyToTrade', 'renewed'],
    true,
    'login',
  ]);
  setCustomerIsReadyToTrade({ origin: 'web-socket' });
  expect(take()).toEqual([]);

  setCustomerResetAccountCurrencies([{ code: 'GBP', minDemoResetSum: 1, maxDemoResetSum: 50_000 }]);
  const practice = { ...record, currentAccount: { ...record.currentAccount, id: 12, type: 'DEMO' as const } };
  expect([setCustomerLoggedIn(practice), take(), isCurrentSession(stamp), getAccountId()]).toEqual([true, ['reset'], false, 12]);
  expect(getMainTabBarFooterType()).toBe('switch-to-real-money');
  // Another account's limits.
  expect(getCustomerState().resetAccountCurrencies).toBeUndefined();

  setCustomerLoggedOut();
  expect(take()).toEqual([
    'reset',
    'loggedOut',
    'tradingTypeChanged undefined',
    'countryOfResidenceChanged undefined',
    'currencyCodeChanged undefined',
  ]);
  expect([getCustomerState(), getCustomerFacts(), getCustomerOnboardingDealer()]).toEqual([
    { isLoggedIn: false },
    { isLoggedIn: false },
    undefined,
  ]);
});
