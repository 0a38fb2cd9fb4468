import type { TradingType } from '@/core/schemas/accountKinds';
import { getCustomerFacts, useCustomerFact } from '@/core/util/customerFacts';
import type { Interceptor, LocalError } from './endpointTypes';

export const createRefusal = (statusCode: number, code: string): LocalError => ({ type: 'unknown', statusCode, info: { code } });

export const WrongReadyToTradeState = 'WrongReadyToTradeState';
export const NotLoggedInError = createRefusal(401, 'NotLoggedIn');

/** Stands for the cash of an account that isn't ready to trade, and is known by its identity. */
export const NotReadyToTradeAccountCash = Object.freeze({
  indicator: 100,
  ppl: 0,
  result: 0,
  total: 0,
  investPot: 0,
  spendingPot: 0,
  dividend: 0,
  interest: 0,
});

export const createGenericInterceptor = (interceptor: Interceptor): Interceptor => interceptor;

/** A refusal may name what the account is at the time of the request. */
export const allowWhen =
  (isAllowed: () => boolean, refusal: LocalError | (() => LocalError)): Interceptor =>
  async (_, context) =>
    isAllowed() ? context.continue() : context.err(typeof refusal === 'function' ? refusal() : refusal);

export const createLoggedInOnlyInterceptor = (): Interceptor => allowWhen(() => getCustomerFacts().isLoggedIn, NotLoggedInError);

/** Lets requests pass while nobody is logged in. */
export const createLiveOnlyInterceptor = (): Interceptor =>
  allowWhen(() => getCustomerFacts().accountType !== 'DEMO', createRefusal(403, 'LiveOnlyEndpoint'));
export const LiveOnlyInterceptor = createLiveOnlyInterceptor();

export const createReadyToTradeOnlyInterceptor = (): Interceptor =>
  allowWhen(() => getCustomerFacts().isReadyToTrade === true, createRefusal(403, WrongReadyToTradeState));

/** Answers with the placeholder cash in the service's place. */
export const NotReadyToTradeInterceptor: Interceptor = async (_, context) =>
  getCustomerFacts().isReadyToTrade ? context.continue() : context.ok({ cash: NotReadyToTradeAccountCash });

const eligibleTradingTypes: readonly unknown[] = ['CFD', 'EQUITY', 'ISA', 'SIPP', 'CRYPTO'] satisfies TradingType[];

export const getIsTradingTypeEligibleToTrade = (tradingType: TradingType | undefined): boolean =>
  eligibleTradingTypes.includes(tradingType);

export const getIsAccountEligibleToTrade = (): boolean => getIsTradingTypeEligibleToTrade(getCustomerFacts().tradingType);

export const useIsAccountEligibleToTrade = (): boolean => getIsTradingTypeEligibleToTrade(useCustomerFact('tradingType'));

export const NotEligibleToTradeInterceptor = allowWhen(getIsAccountEligibleToTrade, createRefusal(403, 'NotEligibleToTrade'));
