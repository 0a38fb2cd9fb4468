import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { ChartCandlesResponseSchema } from '@/core/schemas/chartCandles';
import { orEmptyText } from '@/core/schemas/tolerant';
import { createRoomClient } from '@/core/socket/createRoomClient';
import { emitPrefixedLists } from '@/core/socket/joinProtocols';
import { createLimit } from '@/core/util/createLimit';
import { Time } from '@/core/util/time';
import { extractDeviationPointFromPreviewChartResponse } from './candles';
import type { Instrument } from './instrument';
import { extractInstrumentUsesWebSocketDeviation } from './instrumentFacts';
import { getInstrument } from './instrumentsStore';
import { useIsInstrumentEligibleForExtendedHoursPrices } from './marketStatus';
import { workingSchedulesWsClient } from './workingSchedules';

// The reference price, from which an instrument's change of the day is measured.

type MaybeInstrument = Instrument | null | undefined;

const payload = { path: { session: z.enum(['regular', 'extended']) }, query: { ticker: z.string() } };
// Each row of a list asks for its own, all of them at an opening of the market.
const options = { limit: createLimit(6), retryAttempts: 2 };

/** The reference price, or null, and after it the day so far. */
export const useGetPreviewChartEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPreviewChart',
      method: 'GET',
      path: '/charting/v2/json/preview/:session',
      payload,
      response: ChartCandlesResponseSchema,
    },
    options,
  },
});

/** An empty text where there is none. */
export const useGetDeviationEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDeviation',
      method: 'GET',
      path: '/charting/v2/json/preview/:session/deviation',
      payload,
      response: orEmptyText(z.object({ close: z.number() })),
    },
    options,
  },
});

/** Reads "ticker|price|timestamp". */
export function parseDeviation(text: string): { ticker: string; price: number; timestamp: number } {
  const fields = text.split('|');
  const read = (field = '') => {
    const number = Number.parseFloat(field);
    if (!Number.isFinite(number)) throw new Error(`Could not parse deviation: ${text}. [${field}] is not a number.`);
    return number;
  };
  return { ticker: fields[0]!, price: read(fields[1]), timestamp: read(fields[2]) };
}

export const deviationsWsClient = createRoomClient({
  events: { incoming: { dvn: { schema: z.string().transform(parseDeviation) } } },
  room: { prefix: 'dvn', emitJoinOrLeave: emitPrefixedLists, extractSuffixFromEventData: ({ payload: { ticker } }) => ticker },
});

const getPrice = ({ price }: { price: number }) => price;

export const useWebSocketDeviation = (ticker: string | null | undefined): number | undefined =>
  deviationsWsClient.useEventDataSelector(ticker ? 'dvn' : null, getPrice, ticker ?? '')?.payload;

/** For who shows many at once and reads none. @public */
export const useMaybeJoinWebSocketDeviationsRoom = (instrument: MaybeInstrument): void =>
  deviationsWsClient.useJoinRoom(instrument && extractInstrumentUsesWebSocketDeviation(instrument) ? [instrument.ticker] : null);

export function useEndpointDeviation(instrument: MaybeInstrument): number | undefined {
  const session = useIsInstrumentEligibleForExtendedHoursPrices(instrument) ? 'extended' : 'regular';
  const { data } = useGetDeviationEndpoint(instrument ? { path: { session }, query: { ticker: instrument.ticker } } : null);
  return data ? data.close : undefined;
}

/** From where the instrument's comes. */
export function useInstrumentDailyDeviation(instrument: MaybeInstrument): number | undefined {
  const usesRoom = extractInstrumentUsesWebSocketDeviation(instrument);
  const fromRoom = useWebSocketDeviation(usesRoom ? instrument?.ticker : undefined);
  const fromEndpoint = useEndpointDeviation(usesRoom ? undefined : instrument);
  return usesRoom ? fromRoom : fromEndpoint;
}

/** Whether one may still come. An instrument without any shows no change. */
export function useIsInstrumentDailyDeviationAwaited(instrument: MaybeInstrument): boolean {
  const session = useIsInstrumentEligibleForExtendedHoursPrices(instrument) ? 'extended' : 'regular';
  const usesRoom = extractInstrumentUsesWebSocketDeviation(instrument);
  const { isLoadingWithNoData } = useGetDeviationEndpoint(
    instrument && !usesRoom ? { path: { session }, query: { ticker: instrument.ticker } } : null,
  );
  return usesRoom || isLoadingWithNoData;
}

/** The service needs a moment to know the new reference price. */
const OPENING_DELAY = 10 * Time.SECOND;

type Request = Parameters<Parameters<typeof useGetDeviationEndpoint.onDataUpdated>[0]>[1];

/** The small charts begin with it. */
function refreshReferences(isMeant: (request: Request) => boolean): void {
  useGetDeviationEndpoint.invalidate(isMeant);
  useGetPreviewChartEndpoint.invalidate(isMeant);
}

/** Called once at start-up. */
export function startRefreshingDeviations(): void {
  useGetPreviewChartEndpoint.onDataUpdated((response, request) => {
    const point = extractDeviationPointFromPreviewChartResponse(response);
    if (point && !extractInstrumentUsesWebSocketDeviation(getInstrument(request.query.ticker))) {
      useGetDeviationEndpoint.setData(request, point);
    }
  });
  workingSchedulesWsClient.subscribe('working-schedule', ({ payload: { id, status, previousStatus } }) => {
    if (!previousStatus || (status !== 'OPEN' && status !== 'AFTER_HOURS')) return;
    const session = status === 'OPEN' ? 'regular' : 'extended';
    setTimeout(() => {
      refreshReferences(({ path, query }) => path.session === session && getInstrument(query.ticker)?.exchangeId === id);
    }, OPENING_DELAY);
  });
  workingSchedulesWsClient.subscribe('working-schedule-sync', () => refreshReferences(() => true));
}
