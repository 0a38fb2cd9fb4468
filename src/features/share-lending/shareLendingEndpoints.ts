import { z } from 'zod';
import { Amplitude } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { InstrumentsListResponseSchema } from '@/core/schemas/instrumentLists';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { Time } from '@/core/util/time';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import {
  InstrumentShareLendingInfoResponseSchema,
  ShareLendingAccountOverviewResponseSchema,
  ShareLendingApyResponseSchema,
  ShareLendingProjectionLimitsResponseSchema,
} from './shareLendingSchemas';

/** "EMPTY" is who hasn't decided yet; "NOT_INTERESTED" who looked at it and left; "REJECTED" who lent once and has stopped. */
export const ShareLendingStatusSchema = safeStringUnion(['ACCEPTED', 'REJECTED', 'NOT_INTERESTED', 'NOT_ELIGIBLE', 'EMPTY']);
export type ShareLendingStatus = z.infer<typeof ShareLendingStatusSchema>;

const base = '/rest/trading/v1/share-lending';
const path = `${base}/account`;
const status = z.object({ status: ShareLendingStatusSchema });

export const useGetShareLendingStatus = createUseEndpoint({
  endpoint: { route: { name: 'getShareLendingStatus', method: 'GET', path: `${path}/status`, response: status } },
  /** What is lent changes with it, also when that was done on another device. */
  writeTo({ status: next }) {
    const known = useGetShareLendingStatus.getData({})?.status;
    if (known !== undefined && known !== next) useGetInstrumentShareLendingInfo.invalidate(() => true);
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const useSetShareLendingStatus = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setShareLendingStatus', method: 'PUT', path: `${path}/status`, payload: { body: status } },
    options: { isIdempotent: true },
  },
  onDidExecute: (_answer, { body }) => Amplitude.setUserProperties({ shareLendingStatus: body.status }),
});

/** What lending an instrument means for the customer. Rates are fractions, amounts in the account's currency. */
export const useGetInstrumentShareLendingInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentShareLendingInfo',
      method: 'GET',
      path: '/rest/trading/v2/share-lending/account/instruments',
      payload: { query: { ticker: z.string() } },
      response: InstrumentShareLendingInfoResponseSchema,
    },
  },
  options: { staleAfterMs: Time.HOUR, garbageCollectAfterMs: Time.HOUR },
});

/** What is lent, and what it has earned. Whatever else is shown of an instrument that it names is no newer. */
export const useGetShareLendingOverview = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getShareLendingOverview',
      method: 'GET',
      path: `${base}/dashboard`,
      response: ShareLendingAccountOverviewResponseSchema,
    },
  },
  writeTo({ investments = [] }) {
    const tickers = new Set(investments.map(({ ticker }) => ticker));
    if (tickers.size > 0) useGetInstrumentShareLendingInfo.invalidate(({ query }) => tickers.has(query.ticker));
  },
  options: { garbageCollectAfterMs: 0 },
});

/** By ticker, what lending all that the customer holds of it would bring in a year, in the account's currency. */
export const useGetShareLendingEstimatedIncome = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getShareLendingEstimatedIncome',
      method: 'GET',
      path: `${path}/instruments/projected-earnings`,
      response: z.object({ earningsByTicker: z.record(z.string(), z.number().nullish()) }),
    },
  },
  options: { staleAfterMs: 4 * Time.HOUR, garbageCollectAfterMs: 'never' },
});

// Both tell of what is held.
oldAfterMovedMoney(useGetInstrumentShareLendingInfo, useGetShareLendingEstimatedIncome);

/** Of "amount", the value of the shares, and "interestRate". */
export const useGetShareLendingProjectionLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getShareLendingProjectionLimits',
      method: 'GET',
      path: `${base}/projection-limits`,
      response: ShareLendingProjectionLimitsResponseSchema,
    },
  },
});

export const ShareLendingListTypes = ['most-borrowed', 'most-yielding'] as const;
export type ShareLendingListType = (typeof ShareLendingListTypes)[number];

/** Tickers, in the list's order. */
export const useGetInstrumentsList = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsList',
      method: 'GET',
      path: `${base}/lists/:name`,
      payload: { path: { name: z.enum(ShareLendingListTypes) } },
      response: InstrumentsListResponseSchema,
    },
  },
});

/** What lending brings in a year, as a fraction. */
export const useGetInstrumentsShareLendingAnnualPercentageYield = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsShareLendingAnnualPercentageYield',
      method: 'POST',
      path: `${base}/yields`,
      payload: { body: z.array(z.string()) },
      response: ShareLendingApyResponseSchema,
    },
  },
});
