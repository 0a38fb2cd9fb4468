import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { getWebSocketOutageDuration, socketLayerEvents } from '@/core/socket/connection';
import { type Quote, getQuote, subscribeForQuotes, useUsesExtendedQuotesRoom } from '@/core/socket/quotes';
import { type GetElapsed, startTiming } from '@/core/util/elapsed';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useIsInstrumentEligibleForExtendedHoursPrices } from '@/features/instruments/marketStatus';
import { workingSchedulesWsClient } from '@/features/instruments/workingSchedules';

export const HighLowPeriodSchema = z.enum(['1d', '52w']);
export type HighLowPeriod = z.infer<typeof HighLowPeriodSchema>;
export const HighLowValuesSchema = z.object({ open: z.number(), high: z.number(), low: z.number() });
export type HighLowValues = z.infer<typeof HighLowValuesSchema>;

export const HighLowResponseSchema = z
  .object({ '1d': HighLowValuesSchema.optional(), '52w': HighLowValuesSchema.optional(), fetchedAt: z.number().optional() })
  .transform(({ fetchedAt = ServerTime.now(), ...ranges }) => ({ ...ranges, fetchedAt, receivedAt: Date.now() }));
export type HighLowResponse = z.output<typeof HighLowResponseSchema>;

const QUARTER = 15 * Time.MINUTE;
const SHORTEST_PAUSE = 30 * Time.SECOND;
/** So that not everybody asks in the same moment. */
const jitter = Math.max(250, Math.round(Math.random() * 10_000));

/** Coins never close: the service renews their ranges each quarter of an hour. Those of others follow the quotes. All in server time. */
export function getHighLowStaleTime(category: string | undefined, data: HighLowResponse | null, dataUpdatedAt: number): number {
  if (category !== 'CRYPTO') return Infinity;
  if (!data) return QUARTER;
  const { fetchedAt, receivedAt } = data;
  const clockDifference = ServerTime.now() - Date.now();
  const nextQuarter = fetchedAt + QUARTER - (fetchedAt % QUARTER) + jitter;
  return Math.max(nextQuarter, receivedAt + clockDifference + SHORTEST_PAUSE, dataUpdatedAt + 16) - dataUpdatedAt;
}

export const _useGetInstrumentHighLow = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentHighLow',
      method: 'GET',
      path: '/charting/v1/hl-batch',
      payload: { query: { ticker: z.string(), extHours: z.boolean() } },
      response: HighLowResponseSchema,
    },
    options: { retryAttempts: 2 },
  },
  options: {
    staleAfterMs: ({ data, payload, dataUpdatedAt }) =>
      getHighLowStaleTime(getInstrument(payload.query.ticker)?.category, data, dataUpdatedAt),
  },
});

function widen(values: HighLowValues | undefined, { buy, sell }: Quote): void {
  if (!values) return;
  if (buy < values.low) values.low = buy;
  if (sell > values.high) values.high = sell;
}

export function maybeUpdateInstrumentHighLow({ ticker }: Pick<Instrument, 'ticker'>, extHours: boolean, quote: Quote): void {
  const payload = { query: { ticker, extHours } };
  const data = _useGetInstrumentHighLow.getData(payload);
  // An older quote is in the range already, or belongs to another day.
  if (!data || quote.timestamp < data.fetchedAt) return;
  const isWider = ([data['1d'], data['52w']] as const).some((values) => values && (quote.buy < values.low || quote.sell > values.high));
  if (!isWider) return;
  _useGetInstrumentHighLow.updateData(payload, (draft) => {
    widen(draft['1d'], quote);
    widen(draft['52w'], quote);
  });
}

type Listening = { users: number; stop: () => void };
const listening = new Map<string, Listening>();
const sinceStop = new Map<string, GetElapsed>();
/** What quotes said in a longer pause, nobody has heard. */
const LONGEST_GAP = Time.MINUTE;

/** One listener for each ticker, however many show its ranges. */
export const HighLowQuoteManager = {
  subscribe(ticker: string, extended: boolean, callback: (quote: Quote) => void): void {
    const current = listening.get(ticker);
    if (current) {
      current.users++;
      return;
    }
    const quote = getQuote(ticker);
    if (quote) callback(quote);
    listening.set(ticker, { users: 1, stop: subscribeForQuotes(ticker, callback, extended) });
    if ((sinceStop.get(ticker)?.() ?? 0) > LONGEST_GAP) refreshHighLow((shown) => shown === ticker);
  },
  unsubscribe(ticker: string): void {
    const current = listening.get(ticker);
    if (!current || --current.users > 0) return;
    current.stop();
    listening.delete(ticker);
    sinceStop.set(ticker, startTiming());
  },
};

/** The old ranges stay on display meanwhile. */
export const refreshHighLow = (isMeant: (ticker: string) => boolean): void =>
  _useGetInstrumentHighLow.invalidate(({ query }) => isMeant(query.ticker));

let sinceLoss: GetElapsed | undefined;
socketLayerEvents.on('statusChanged', (status) => {
  // A computer that slept notices only when it wakes: the connection knows since when it has had none.
  if (status !== 'connected') sinceLoss ??= getWebSocketOutageDuration() ?? startTiming();
  else if (sinceLoss) {
    if (sinceLoss() > LONGEST_GAP) refreshHighLow(() => true);
    sinceLoss = undefined;
  }
});
// A new day has its own range, and begins before the regular hours for some. The service needs a moment to know it.
workingSchedulesWsClient.subscribe('working-schedule', ({ payload: { id, status, previousStatus } }) => {
  if (previousStatus && status !== 'CLOSED')
    setTimeout(() => refreshHighLow((ticker) => getInstrument(ticker)?.exchangeId === id), 10 * Time.SECOND);
});

export function useGetInstrumentHighLow(instrument: Instrument | null | undefined) {
  const extHours = useIsInstrumentEligibleForExtendedHoursPrices(instrument) ?? false;
  const usesExtendedRoom = useUsesExtendedQuotesRoom();
  const ticker = instrument?.ticker;
  const state = _useGetInstrumentHighLow(ticker ? { query: { ticker, extHours } } : null);
  const hasData = !!state.data;
  useFocusEffect(() => {
    if (!ticker || !hasData) return;
    HighLowQuoteManager.subscribe(ticker, usesExtendedRoom, (quote) => maybeUpdateInstrumentHighLow({ ticker }, extHours, quote));
    return () => HighLowQuoteManager.unsubscribe(ticker);
  }, [ticker, hasData, extHours, usesExtendedRoom]);
  return state;
}

/** Between 0 and 100, where the price lies within the range. */
export function getValuePercentInRange(value: number | undefined, low: number, high: number): number | undefined {
  if (value === undefined || !(high > low)) return undefined;
  return Math.min(100, Math.max(0, ((value - low) / (high - low)) * 100));
}

/** The part of the range between the opening and the price. */
export function getDeviationLineInfo(
  open: number | undefined,
  price: number | undefined,
): { colorName: 'positive' | 'negative'; percent: number; offset: number } | undefined {
  if (open === undefined || price === undefined) return undefined;
  return { colorName: price < open ? 'negative' : 'positive', percent: Math.abs(price - open), offset: Math.min(open, price) };
}

export const getTitleKeyForPeriod = (period: HighLowPeriod): 'instrument.stats.range.day' | 'instrument.stats.range.year' =>
  period === '1d' ? 'instrument.stats.range.day' : 'instrument.stats.range.year';
