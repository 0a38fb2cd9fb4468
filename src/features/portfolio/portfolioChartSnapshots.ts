import { useEffect } from 'react';
import { z } from 'zod';
import { type QueryResult, createUseEndpoint } from '@/core/api/createUseEndpoint';
import { NotReadyToTradeAccountCash, allowWhen, createReadyToTradeOnlyInterceptor } from '@/core/api/interceptors';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { TradingType } from '@/core/schemas/accountKinds';
import { type Cash, CashSchema } from '@/core/schemas/accountSummaries';
import { type PerformanceChartInterval, PerformanceChartIntervalSchema } from '@/core/schemas/performanceChart';
import { createAccountStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import type { PerformanceChartPoint } from '@/features/charts/performanceChartSnapshots';
import { convertIsoDateToPerformanceChartTime, isPerformanceChartSnapshotsOutdated } from '@/features/charts/performanceChartTime';
import { getAccountCash, useCash, useEquityNetDeposit } from '@/store/account/cash';
import { getAccountTradingType, useAccountTradingType } from '@/store/customer/customer';
import {
  type EquityPortfolioChartSnapshot,
  type EquityPortfolioChartSnapshots,
  EquityPortfolioChartSnapshotsSchema,
} from './portfolioChartRecords';

/** The present, for which the service works out the rate of return. */
export const PortfolioChartLivePointDataSchema = CashSchema.nullable();

/** Each interval's last answer. It stays when a later one, asked for with other cash, can't be had. */
const useLastSnapshots = createAccountStore<Partial<Record<PerformanceChartInterval, EquityPortfolioChartSnapshots>>>(() => ({}));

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
      interceptors: [interceptor],
      logging: { debugVerbosity: 'basic' },
    },
    writeTo: (snapshots, { query: { period } }) => useLastSnapshots.setState({ [period]: snapshots }),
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

/**
 * The cash that each interval was last asked with, null for none. Prices change the cash all the time: it is sent anew only when the
 * service must have another snapshot.
 */
const useLastCash = createAccountStore<Partial<Record<PerformanceChartInterval, Cash | null>>>(() => ({}));
const setLastCash = (period: PerformanceChartInterval, cash: Cash | null) => useLastCash.setState({ [period]: cash });
export const clearPortfolioChartLastCashPayloadByInterval = (): void => useLastCash.setState({}, true);

const getPayload = (period: PerformanceChartInterval, livePointData: Cash | null) => ({ query: { period }, body: { livePointData } });

const toLivePoint = (cash: Cash | undefined) => (cash === NotReadyToTradeAccountCash ? undefined : cash);

type PortfolioChartResult = QueryResult<EquityPortfolioChartSnapshots, unknown> & {
  /** The service hasn't been heard about the present yet. */
  isLiveRateComing: boolean;
};

/** What the current account was worth. While newer snapshots load, the last ones stay. */
export function useEquityPortfolioChartEndpointResult(period: PerformanceChartInterval): PortfolioChartResult {
  const useSnapshots = useGetPortfolioChartSnapshotsEndpoint();
  const isEligible = useSnapshots !== useGetDummyPortfolioChartSnapshots;
  const lastCash = useLastCash((store) => store[period]);
  const result = useSnapshots(isEligible && lastCash !== undefined ? getPayload(period, lastCash) : null, {
    keepPreviousPayloadData: true,
  });
  const lastSnapshots = useLastSnapshots((store) => store[period]);
  const data = result.data ?? (result.error && lastSnapshots) ?? null;
  // Those that were fetched ahead of the cash know no rate of return up to now.
  const isWaiting = isEligible && (lastCash === undefined || (lastCash === null && result.data !== null));
  const cash = toLivePoint(useCash({ forceUndefined: !isWaiting }));
  useEffect(() => {
    if (cash) setLastCash(period, cash);
  }, [cash, period]);
  // A rate of return for money that has gone, or without what has come, would be another account's.
  const netDeposit = useEquityNetDeposit();
  useEffect(() => {
    const present = toLivePoint(getAccountCash());
    if (lastCash && present && present.netDeposit !== lastCash.netDeposit) setLastCash(period, present);
  }, [lastCash, netDeposit, period]);
  useFocusEffect(invalidatePortfolioChartOutdatedSnapshots);
  useExecuteOnInterval(Time.MINUTE, invalidatePortfolioChartOutdatedSnapshots);
  return { ...result, data, isLiveRateComing: isWaiting || (result.isLoading && data?.liveDataPointMWRR == null) };
}

/** For the tab that shows them first. It may have asked already. */
export async function prefetchEquityPortfolioChartSnapshots(period: PerformanceChartInterval): Promise<void> {
  if (!getIsEligibleForPortfolioChart() || period in useLastCash.getState()) return;
  setLastCash(period, null);
  await getPortfolioChartSnapshotsEndpoint().execute(getPayload(period, null));
}

function renew(isConcerned: (snapshots: EquityPortfolioChartSnapshots, period: PerformanceChartInterval) => boolean): void {
  const endpoint = getPortfolioChartSnapshotsEndpoint();
  for (const [key, cash] of Object.entries(useLastCash.getState())) {
    const period = key as PerformanceChartInterval;
    const payload = getPayload(period, cash);
    const snapshots = endpoint.getData(payload);
    if (!snapshots || !isConcerned(snapshots, period)) continue;
    const present = toLivePoint(getAccountCash()) ?? cash;
    // Another cash is another question already: what was invalid as well would be asked a second time.
    if (JSON.stringify(present) === JSON.stringify(cash)) endpoint.invalidate(payload);
    else setLastCash(period, present);
  }
}

/** Asks again, with the cash of now, wherever the service must have a new snapshot. */
export const invalidatePortfolioChartOutdatedSnapshots = (): void =>
  renew(({ snapshots }, period) => isPerformanceChartSnapshotsOutdated(snapshots, period));

/** When the account's figures are worked out from other prices. */
export const invalidatePortfolioChartSnapshots = (): void => renew(() => true);

export const convertPortfolioSnapshotToChartSnapshot = (
  snapshot: EquityPortfolioChartSnapshot,
  withSecondValue = false,
): PerformanceChartPoint<EquityPortfolioChartSnapshot> => ({
  value: snapshot.totalValue,
  secondValue: withSecondValue ? snapshot.netDeposit : undefined,
  time: convertIsoDateToPerformanceChartTime(snapshot.time, ''),
  rawData: snapshot,
});
