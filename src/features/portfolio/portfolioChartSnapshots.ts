import { useEffect } from 'react';
import { z } from 'zod';
import { type QueryResult, createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { NotReadyToTradeAccountCash, allowWhen, createReadyToTradeOnlyInterceptor } from '@/core/api/interceptors';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { TradingType } from '@/core/schemas/accountKinds';
import { type Cash, CashSchema } from '@/core/schemas/accountSummaries';
import { type PerformanceChartInterval, PerformanceChartIntervalSchema } from '@/core/schemas/performanceChart';
import { EmptyArray } from '@/core/util/empty';
import { createAccountStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import type { PerformanceChartPoint } from '@/features/charts/performanceChartSnapshots';
import { convertIsoDateToPerformanceChartTime, isPerformanceChartSnapshotsOutdated } from '@/features/charts/performanceChartTime';
import { getCurrentResult } from '@/store/account/accountFigures';
import { getAccountCash, useCash } from '@/store/account/cash';
import { getAccountTradingType, useAccountTradingType } from '@/store/customer/customer';
import {
  type EquityPortfolioChartSnapshot,
  type EquityPortfolioChartSnapshots,
  EquityPortfolioChartSnapshotsSchema,
} from './portfolioChartRecords';

/** The present, for which the service works out the rate of return. */
export const PortfolioChartLivePointDataSchema = CashSchema.nullable();

/** What the service was last told of the present, by interval: null where nothing was known yet. */
const useToldCash = createAccountStore<Partial<Record<PerformanceChartInterval, Cash | null>>>(() => ({}));
const toLivePoint = (cash: Cash | undefined) => (cash === NotReadyToTradeAccountCash ? undefined : cash);

/** The cash changes with every price: each request takes that of its own moment, and the answers stay those of one interval. */
const tellPresent: Interceptor = async (request, context) => {
  const cash = toLivePoint(getAccountCash()) ?? null;
  request.body = { livePointData: cash };
  useToldCash.setState({ [request.query?.period as PerformanceChartInterval]: cash });
  return context.continue();
};

const declare = (name: string, path: string, interceptor = createReadyToTradeOnlyInterceptor()) =>
  createUseEndpoint({
    endpoint: {
      route: {
        name,
        method: 'POST',
        path,
        payload: {
          query: { period: PerformanceChartIntervalSchema },
          body: z.object({ livePointData: PortfolioChartLivePointDataSchema }),
        },
        response: EquityPortfolioChartSnapshotsSchema,
      },
      interceptors: [interceptor, tellPresent],
      logging: { debugVerbosity: 'basic' },
    },
  });

export const useGetEquityPortfolioChartSnapshots = declare('getEquityPortfolioChartSnapshots', '/rest/v2/portfolio/value-chart');
export const useGetCryptoPortfolioChartSnapshots = declare('getCryptoPortfolioChartSnapshots', '/rest/crypto/v2/portfolio/value-chart');
/** Accounts without a value chart ask nobody. */
export const useGetDummyPortfolioChartSnapshots = declare(
  'getDummyPortfolioChartSnapshots',
  'dummy',
  allowWhen(() => false, { type: 'unknown', statusCode: null, info: {} }),
);
type Endpoint = typeof useGetEquityPortfolioChartSnapshots;

const endpoints: Partial<Record<TradingType, Endpoint>> = {
  EQUITY: useGetEquityPortfolioChartSnapshots,
  ISA: useGetEquityPortfolioChartSnapshots,
  SIPP: useGetEquityPortfolioChartSnapshots,
  CRYPTO: useGetCryptoPortfolioChartSnapshots,
};
export const getPortfolioChartEndpoint = (tradingType: TradingType | undefined): Endpoint =>
  endpoints[tradingType ?? 'UNKNOWN'] ?? useGetDummyPortfolioChartSnapshots;

export const getPortfolioChartSnapshotsEndpoint = (): Endpoint => getPortfolioChartEndpoint(getAccountTradingType());
export const useGetPortfolioChartSnapshotsEndpoint = (): Endpoint => getPortfolioChartEndpoint(useAccountTradingType());
export const getIsEligibleForPortfolioChart = (): boolean => getPortfolioChartSnapshotsEndpoint() !== useGetDummyPortfolioChartSnapshots;

const getPayload = (period: PerformanceChartInterval) => ({ query: { period }, body: { livePointData: null } });

const LEAST_PAUSE = 5 * Time.SECOND;
/** By which the rate of return, written with one decimal, is another one. */
const LEAST_MOVE = 0.001;

/** The result on display follows every price: its percentage mustn't say the opposite. */
function hasRateMoved(period: PerformanceChartInterval): boolean {
  const [told, cash] = [useToldCash.getState()[period], toLivePoint(getAccountCash())];
  if (!told || !cash) return false;
  return Math.abs((getCurrentResult(cash) ?? 0) - (getCurrentResult(told) ?? 0)) >= LEAST_MOVE * Math.abs(cash.total);
}

type PortfolioChartResult = QueryResult<EquityPortfolioChartSnapshots, unknown> & {
  /** The service hasn't been heard about the present yet. */
  isLiveRateComing: boolean;
};

/** What the current account was worth, and its rate of return up to now. While newer snapshots load, the last ones stay. */
export function useEquityPortfolioChartEndpointResult(period: PerformanceChartInterval): PortfolioChartResult {
  const useSnapshots = useGetPortfolioChartSnapshotsEndpoint();
  const isEligible = useSnapshots !== useGetDummyPortfolioChartSnapshots;
  const told = useToldCash((store) => store[period]);
  const cash = toLivePoint(useCash());
  const result = useSnapshots(isEligible && (cash || told !== undefined) ? getPayload(period) : null, { keepPreviousPayloadData: true });
  // A rate of return for money that has gone, or without what has come, would be another account's.
  const isToldOther = !!cash && told !== undefined && (!told || told.netDeposit !== cash.netDeposit);
  useEffect(() => {
    if (isToldOther) useSnapshots.invalidate(getPayload(period));
  }, [isToldOther, useSnapshots, period]);
  // Mostly the rate that comes with the next answer is soon enough.
  useExecuteOnInterval(LEAST_PAUSE, () => hasRateMoved(period) && useSnapshots.invalidate(getPayload(period)));
  useFocusEffect(invalidatePortfolioChartOutdatedSnapshots);
  useExecuteOnInterval(Time.MINUTE, invalidatePortfolioChartOutdatedSnapshots);
  return { ...result, isLiveRateComing: isEligible && result.data?.liveDataPointMWRR == null && (result.isLoading || !told) };
}

/** For the tab that shows them first. It may have asked already. */
export async function prefetchEquityPortfolioChartSnapshots(period: PerformanceChartInterval): Promise<void> {
  if (getIsEligibleForPortfolioChart()) await getPortfolioChartSnapshotsEndpoint().execute(getPayload(period));
}

/** Asks again wherever the service must have a new snapshot. */
export function invalidatePortfolioChartOutdatedSnapshots(): void {
  const endpoint = getPortfolioChartSnapshotsEndpoint();
  endpoint.invalidate((payload) =>
    isPerformanceChartSnapshotsOutdated(endpoint.getData(payload)?.snapshots ?? EmptyArray, payload.query.period),
  );
}

/** When the account's figures are worked out from other prices. */
export const invalidatePortfolioChartSnapshots = (): void => getPortfolioChartSnapshotsEndpoint().invalidate(() => true);

export const convertPortfolioSnapshotToChartSnapshot = (
  snapshot: EquityPortfolioChartSnapshot,
  withSecondValue = false,
): PerformanceChartPoint<EquityPortfolioChartSnapshot> => ({
  value: snapshot.totalValue,
  secondValue: withSecondValue ? snapshot.netDeposit : undefined,
  time: convertIsoDateToPerformanceChartTime(snapshot.time, ''),
  rawData: snapshot,
});
