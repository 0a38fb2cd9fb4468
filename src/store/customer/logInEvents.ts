/*
 * Tells the analytics and advertising channels that a customer has logged in. reportLogIn
 * identifies the customer, sets the user properties and, when it knows how the log-in came about,
 * lets logLoginRelatedEvents choose the events for it. What may be sent only once, and what
 * depends on earlier visits, rests on local storage, mostly under the customer's uuid. The time of
 * the previous log-in therefore has to be read before the new one is stored over it.
 */
import { isAdMeasurementAllowed } from '@/core/analytics/adMeasurement';
import { Amplitude, AmplitudeLogger, type UserProperties } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { CleverTap } from '@/core/analytics/cleverTap';
import { logException } from '@/core/analytics/crashReporter';
import { maybeLogFinanceAdsEvent } from '@/core/analytics/financeAds';
import {
  getFirebaseAppInstanceId,
  initiateFirebaseAnalyticsOnDeviceConversionMeasurement,
  logFirebaseEvent,
  logGtmEvent,
} from '@/core/analytics/firebase';
import { MobileLogger } from '@/core/analytics/mobileLogger';
import { logOneTimeAppsFlyerEvent, logOneTimeFirebaseEvent } from '@/core/analytics/oneTimeEvents';
import { getReduxState } from '@/core/centralStore/centralStore';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { LogInType } from '@/core/schemas/login';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getToday, toCalendarDate, readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { type LoggedInCustomerState, getCustomerState } from './customer';
import { getPermissionStatus } from './permissionsSlice';

/** Who registered before is no news to anybody. */
const FIRST_REGISTRATION = Date.UTC(2022, 2, 16);
/** Log-ins closer together are the same visit. */
const SIGNIFICANT_GAP = 8 * Time.HOUR;
/**
 * Counts log-ins that came long enough after the one before, so a customer's first known log-in
 * isn't among them.
 */
const LOG_INS_OF_A_REGULAR = 5;

/**
 * A type in neither list, such as switch-account, brings no user_login and no check for a return;
 * create-demo-account is dealt with by name.
 */
const realAccountCreations: LogInType[] = ['signup', 'create-first-live-account-from-demo-only-customer', 'create-live-account'];
const returns: LogInType[] = ['with-password', 'with-token'];

/** Called whenever a session begins, with how the customer logged in; without that when a stored one goes on. It holds up nothing. */
export function reportLogIn(type?: LogInType): void {
  const customer = getCustomerState();
  if (!customer.isLoggedIn) return;
  try {
    CleverTap.onUserLogin({ customer: { uuid: customer.customerUuid, email: customer.email } });
    // Not awaited: the properties wait for the Firebase instance id and so are set after the
    // events below have been handed over.
    void getAmplitudeUserPropertiesOnLogin(customer).then(Amplitude.setUserProperties);
    if (type) logLoginRelatedEvents(type, customer);
  } catch (error) {
    // An exception from a channel ends here and doesn't reach the log-in, though the events that
    // would have followed it are left out.
    logException(error, { team: 'frontend-core' });
  }
}

/** One moment, told to every channel that counts it. */
export function logLoginRelatedEvents(type: LogInType, customer: LoggedInCustomerState): void {
  // The uuid is the key in each of the stores used here, including those whose names end in
  // ByCustomerId.
  const { customerUuid: uuid, email, currentAccount } = customer;
  const gtmProps = { user_id: uuid, customerEmail: email };
  if (type === 'create-demo-account') {
    AmplitudeLogger.logEvent('demo-account-created');
    MobileLogger.logConversion('demo-account-created');
    logFirebaseEvent('demo_account_created');
    AppsFlyer.logEvent('demo_account_created');
    logGtmEvent('demo_account_created', gtmProps);
  }
  // The mark is set only when the measurement is allowed and started, so a customer who agrees
  // later is measured at the next log-in.
  if (isAdMeasurementAllowed() && !appLocalStorage.get('isFirebaseAnalyticsOnDeviceConversionMeasuredByCustomerUuId')[uuid]) {
    initiateFirebaseAnalyticsOnDeviceConversionMeasurement(email);
    mark('isFirebaseAnalyticsOnDeviceConversionMeasuredByCustomerUuId', uuid);
  }
  const isNewRealAccount = realAccountCreations.includes(type);
  const isReturn = returns.includes(type);
  if (isNewRealAccount) {
    AppsFlyer.logEvent('real_account_registration');
    // This mark has no customer in it: a second customer on the same device doesn't send the
    // conversion again.
    if (!appLocalStorage.get('isFirstORMACompletionLogTracked')) {
      void appLocalStorage.set('isFirstORMACompletionLogTracked', true);
      MobileLogger.logConversion('first-orma-completion');
    }
  }
  // Opening a demo account counts as a log-in too, but starts no analytics session below.
  if (isNewRealAccount || isReturn || type === 'create-demo-account') {
    logFirebaseEvent('user_login');
    AppsFlyer.logEvent('user_login');
    logGtmEvent('user_login', gtmProps);
  }
  if (isNewRealAccount || isReturn) void logAnalyticsSessionStart();
  // Depends on the account and not on the type of log-in, so switching to a live account sends it
  // as well.
  if (currentAccount.type === 'LIVE') logFirebaseEvent('real_account_login');

  // Must come before the update. Read afterwards, it could be the time of this very log-in, and
  // the gap would come out as nothing.
  const previousLogInAt = appLocalStorage.get('lastLogInDateByCustomerId')[uuid];
  // Stored for every type, so a switch of account also moves the point from which the next gap is
  // measured.
  void appLocalStorage.update('lastLogInDateByCustomerId', ({ value }) => void (value[uuid] = ServerTime.now()));
  if (isReturn) {
    maybeLogUserNextDayLoginEvent(customer);
    maybeLogUserMultipleLoginEvent(customer, previousLogInAt);
    maybeLogReadyToTradeEvent(customer);
    maybeLogFinanceAdsEvent('signup', uuid);
  }
}

type Marks = 'isFirebaseAnalyticsOnDeviceConversionMeasuredByCustomerUuId' | 'nextDayLoginEventStateByCustomerId';
/**
 * Sets a customer's entry to true without waiting for the write; nothing in this module takes a
 * mark back.
 */
const mark = (marks: Marks, uuid: string) => void appLocalStorage.update(marks, ({ value }) => void (value[uuid] = true));

/**
 * Written as "not at or after" because a date that can't be read and becomes NaN fails every
 * comparison. It then counts as long ago and sends nothing, whereas a plain < would let it
 * through.
 */
const isRegisteredLongAgo = ({ registerDate }: LoggedInCustomerState) => !(Number(readMoment(registerDate)) >= FIRST_REGISTRATION);

/**
 * Fires on the first return on any later day, not just the day after registration.
 */
function maybeLogUserNextDayLoginEvent(customer: LoggedInCustomerState): void {
  const { customerUuid: uuid, email, registerDate } = customer;
  const registeredAt = Number(readMoment(registerDate));
  if (isRegisteredLongAgo(customer) || appLocalStorage.get('nextDayLoginEventStateByCustomerId')[uuid]) return;
  // Both conditions are needed. Someone who registers at 23:30 and comes back at 00:10 is on a new
  // date but still in the same sitting; from 07:30 on it counts.
  if (toCalendarDate(registeredAt) === getToday() || ServerTime.now() - registeredAt < 8 * Time.HOUR) return;
  AmplitudeLogger.logEvent('user-next-day-login');
  MobileLogger.logConversion('user-next-day-login');
  logFirebaseEvent('user_next_day_login');
  AppsFlyer.logEvent('user_next_day_login');
  logGtmEvent('user_next_day_login', { user_id: uuid, customerEmail: email });
  // Set last, so if a channel throws on the way here, the next return tries again.
  mark('nextDayLoginEventStateByCustomerId', uuid);
}

function maybeLogUserMultipleLoginEvent(customer: LoggedInCustomerState, previousLogInAt: number | undefined): void {
  const { customerUuid: uuid, email } = customer;
  // The gap runs from the previous log-in, not from the last one that counted, so somebody who
  // logs in every seven hours never adds to the count.
  if (isRegisteredLongAgo(customer) || previousLogInAt === undefined || ServerTime.now() - previousLogInAt < SIGNIFICANT_GAP) return;
  const count = (appLocalStorage.get('countOfLoginsThatAreSignificantlyApartByCustomerId')[uuid] ?? 0) + 1;
  void appLocalStorage.update('countOfLoginsThatAreSignificantlyApartByCustomerId', ({ value }) => void (value[uuid] = count));
  // An exact match makes this a one-time event without a mark of its own: the count only grows,
  // and 6 or more passes by in silence.
  if (count !== LOG_INS_OF_A_REGULAR) return;
  AmplitudeLogger.logEvent('user-multiple-login');
  logFirebaseEvent('user_multiple_login');
  AppsFlyer.logEvent('user_multiple_login');
  MobileLogger.logConversion('customer-multiple-login');
  logGtmEvent('user_multiple_login', { user_id: uuid, customerEmail: email });
}

/** "ncisa" is every account that isn't a cash ISA. */
function maybeLogReadyToTradeEvent({ currentAccount, isReadyToTrade }: LoggedInCustomerState): void {
  // Checked at each return, since an account may become ready to trade long after it was opened.
  // Keeping the events to one time is left to the two functions called below.
  if (currentAccount.type !== 'LIVE' || currentAccount.tradingType === 'CASH_ISA' || !isReadyToTrade) return;
  void logOneTimeAppsFlyerEvent('real_account_ready_to_trade_mobile_ncisa');
  void logOneTimeFirebaseEvent('real_account_ready_to_trade_mobile_ncisa');
}

/** Joins what the channels know of the same visit. */
export async function logAnalyticsSessionStart(): Promise<void> {
  // Asked again because this function is exported and may be called with nobody logged in. The
  // customer is taken before the wait for the instance id, and both channels then get the same
  // props.
  const customer = getCustomerState();
  if (!customer.isLoggedIn) return;
  const props = {
    internal_app_instance_id: await getFirebaseAppInstanceId(),
    user_id: customer.customerUuid,
    appsflyer_id: AppsFlyer.getAppsFlyerUID(),
  };
  logFirebaseEvent('analytics_session_start', props);
  logGtmEvent('analytics_session_start', props);
}

/** Under which product analytics keeps the currency of an account of that kind. */
export function getAmplitudeCurrencyPropertyKey(tradingType: TradingType, subSystem: SubSystem): string | undefined {
  // The cast allows a look-up with kinds that have no entry. An ISA gives undefined, which the
  // next line passes on as it is, while EQUITY with DEMO becomes investDemoCurrency.
  const name = { CFD: 'cfd', EQUITY: 'invest', CRYPTO: 'crypto' }[tradingType as string];
  return name && `${name}${subSystem === 'DEMO' ? 'Demo' : ''}Currency`;
}

export async function getAmplitudeUserPropertiesOnLogin(customer: LoggedInCustomerState): Promise<UserProperties> {
  const { currentAccount, currencyCode, dealer } = customer;
  const { tradingType, type } = currentAccount;
  const currencyKey = getAmplitudeCurrencyPropertyKey(tradingType, type);
  const isAdvanced = appLocalStorage.get('homeAdvancedModeSelectedByTradingType')[tradingType];
  // Two keys are built from the account's kind, so values for different kinds stand side by side
  // in the profile. Where there is no currency key, as for an ISA, the spread adds nothing.
  return {
    appsFlyerAccountId: AppsFlyer.getAppsFlyerUID(),
    accountId: currentAccount.id,
    accountCurrency: currencyCode,
    tradingType,
    tradingMode: type,
    currentDealer: dealer,
    // So spelt wherever it is read.
    contactsPemissions: getReduxState((state: never) => getPermissionStatus(state, 'contacts')),
    [`homeMode-${tradingType}`]: isAdvanced ? 'advanced' : 'standard',
    app_instance_id: await getFirebaseAppInstanceId(),
    ...(currencyKey && { [currencyKey]: currencyCode }),
  };
}
