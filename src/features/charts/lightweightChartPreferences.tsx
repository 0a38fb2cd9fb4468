/*
 * Keeps how each ticker's chart is drawn (period, interval and type) and, for each mounted page,
 * how far its chart is scrolled and what is selected in it. One store holds all of it, and of that
 * store `defaultPrefs` is tied to the device's storage. A choice goes through `choose`, which
 * writes it for the ticker and into the defaults that other tickers fall back on. The provider
 * gives a page its id, fixes the ticker's preferences when it mounts, and removes the page's
 * entries when it unmounts. The hooks at the end find their page by that id through the context.
 */
import { type ReactNode, createContext, useContext, useEffect, useId, useLayoutEffect, useMemo } from 'react';
import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { keepOnDevice } from '@/core/storage/keepOnDevice';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { useEventCallback } from '@/core/util/hooks';
import { createAppStore, createReader } from '@/core/util/stores';
import {
  type Candle,
  ChartIntervalByChartPeriod,
  ChartIntervalProperties,
  ChartIntervalSchema,
  type ChartInterval,
  type ChartPeriod,
  ChartPeriodSchema,
} from '@/features/instruments/candles';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import type { ChartScrollState } from './chartProtocol';

export const PeriodChartTypeSchema = z.enum(['AreaChart', 'CandleStick']);
export type PeriodChartType = z.infer<typeof PeriodChartTypeSchema>;

/** The periods that the customer can choose. */
export const InstrumentChartPeriods: readonly ChartPeriod[] = ChartPeriodSchema.options;

const LightweightChartPrefsSchema = z.object({
  period: ChartPeriodSchema,
  /** The shortest periods have none. */
  interval: ChartIntervalSchema.optional(),
  type: PeriodChartTypeSchema,
});
export type LightweightChartPrefs = z.infer<typeof LightweightChartPrefsSchema>;

/**
 * Until something is chosen, a chart shows areas with the interval `day`, over the period that the
 * table of intervals names for it, so that the two fit each other.
 */
const storage = new LocalStorageClient({
  lightweightChartPrefs: createLocalStorageEntry({
    location: 'document-dir',
    schema: LightweightChartPrefsSchema,
    defaultValue: { period: ChartIntervalProperties.day.defaultPeriod, interval: 'day', type: 'AreaChart' },
  }),
});

/** What the customer looks at in a chart: the candle under the finger, and from which price its change is counted. */
/** `reference`: what the price has moved from by then. A point from before the span that is on display has none. */
export type ChartSelection = { candle: Candle; candleIndex: number; reference: number | undefined };

type State = {
  /** The last choice made for any instrument. */
  defaultPrefs: LightweightChartPrefs;
  /**
   * A ticker has no entry until its page mounts or something is chosen for it. Until then
   * `selectChartState` answers with `defaultPrefs`.
   */
  prefsByTicker: Readonly<Record<string, LightweightChartPrefs>>;
  /**
   * The key is the page's id, not the ticker: two pages of one ticker scroll independently.
   */
  scrollStateByScreenId: Readonly<Record<string, ChartScrollState>>;
  selectionByScreenId: Readonly<Record<string, ChartSelection | undefined>>;
};

export const useLightweightChartStore = createAppStore<State>('How a chart is drawn says nothing about the customer', () => ({
  defaultPrefs: storage.get('lightweightChartPrefs'),
  prefsByTicker: {},
  scrollStateByScreenId: {},
  selectionByScreenId: {},
}));
keepOnDevice(useLightweightChartStore, 'defaultPrefs', storage, 'lightweightChartPrefs');

const { setState } = useLightweightChartStore;

export const selectChartState = ({ prefsByTicker, defaultPrefs }: State, ticker: string): LightweightChartPrefs =>
  prefsByTicker[ticker] ?? defaultPrefs;
export const selectScrollState = ({ scrollStateByScreenId }: State, id: string): ChartScrollState =>
  scrollStateByScreenId[id] ?? 'not-scrolled';

const read = createReader(useLightweightChartStore);
export const [getLightweightChartState, useLightweightChartState] = read(selectChartState);
/** @public */
export const [getLightweightChartPeriod, useLightweightChartPeriod] = read(
  (state, ticker: string) => selectChartState(state, ticker).period,
);
/** @public */
export const [getLightweightChartInterval, useLightweightChartInterval] = read(
  (state, ticker: string) => selectChartState(state, ticker).interval,
);
/** @public */
export const [getLightweightChartType, useLightweightChartType] = read((state, ticker: string) => selectChartState(state, ticker).type);

/** Only for this ticker. */
export const updatePrefs = (ticker: string, partial: Partial<LightweightChartPrefs>): void =>
  setState((state) => ({ prefsByTicker: { ...state.prefsByTicker, [ticker]: { ...selectChartState(state, ticker), ...partial } } }));

/** For this ticker, and for all that are opened later. */
function choose(ticker: string, partial: Partial<LightweightChartPrefs>): void {
  updatePrefs(ticker, partial);
  // Just the chosen fields reach the defaults. If this ticker shows candles while the default is
  // areas, choosing a period here leaves the default type at areas.
  setState(({ defaultPrefs }) => ({ defaultPrefs: { ...defaultPrefs, ...partial } }));
}

/**
 * The interval follows from the period. Where the table has none, `undefined` is still written
 * over the interval before, since a spread copies it; leaving the key out would keep an interval
 * that belongs to another period.
 */
export const setLightweightChartPeriod = (ticker: string, period: ChartPeriod): void =>
  choose(ticker, { period, interval: ChartIntervalByChartPeriod[period] });

/**
 * The other way round: the period becomes the interval's default one, whatever period was chosen
 * before.
 */
export const setLightweightChartInterval = (ticker: string, interval: ChartInterval): void =>
  choose(ticker, { interval, period: ChartIntervalProperties[interval].defaultPeriod });

/**
 * Period and interval stay as they are. The event is logged at each call, also if the type is the
 * one already shown.
 */
export function setLightweightChartType(ticker: string, type: PeriodChartType): void {
  choose(ticker, { type });
  AmplitudeLogger.logEvent('instrument-mini-chart-type-changed', { ...getInstrumentBaseLoggingPropsForTicker(ticker), type });
}

/**
 * Null outside a provider: readers then get 'not-scrolled' or no selection, and setters do
 * nothing.
 */
const LightweightChartContext = createContext<{ id: string } | null>(null);

/** Around an instrument's page: its parts follow the page's own chart. */
export function LightweightChartContextProvider({ ticker, children }: { ticker: string; children?: ReactNode }) {
  const id = useId();
  // The empty update copies the defaults of this moment into an entry for the ticker. An entry
  // that exists is left alone, so a page opened again finds its earlier choices.
  useLayoutEffect(() => {
    // What others choose later doesn't change a page that has been seen.
    if (!useLightweightChartStore.getState().prefsByTicker[ticker]) updatePrefs(ticker, {});
  }, [ticker]);
  // Each mounted page has an id of its own, so entries left behind would pile up in the store.
  useEffect(
    () => () =>
      setState((state) => {
        // Takes the page's key out by copying the rest; the objects in the store are never changed
        // in place.
        const { [id]: _scroll, ...scrollStateByScreenId } = state.scrollStateByScreenId;
        const { [id]: _selection, ...selectionByScreenId } = state.selectionByScreenId;
        return { scrollStateByScreenId, selectionByScreenId };
      }),
    [id],
  );
  // The same object as long as the id is the same, so that a new render of the provider alone
  // doesn't render all readers of the context.
  return <LightweightChartContext.Provider value={useMemo(() => ({ id }), [id])}>{children}</LightweightChartContext.Provider>;
}

const useScreenId = () => useContext(LightweightChartContext)?.id;

/** @public */
export function useLightweightScrollState(): ChartScrollState {
  const id = useScreenId();
  return useLightweightChartStore((state) => (id ? selectScrollState(state, id) : 'not-scrolled'));
}

export function useSetLightweightScrollState(): (state: ChartScrollState) => void {
  const id = useScreenId();
  return useEventCallback((scroll) => {
    if (id) setState(({ scrollStateByScreenId }) => ({ scrollStateByScreenId: { ...scrollStateByScreenId, [id]: scroll } }));
  });
}

/** What the finger on the page's chart points at; nothing while none is there. */
export function useLightweightChartSelection(): ChartSelection | undefined {
  const id = useScreenId();
  return useLightweightChartStore((state) => (id ? state.selectionByScreenId[id] : undefined));
}

export function useSetLightweightChartSelection(): (selection: ChartSelection | undefined) => void {
  const id = useScreenId();
  // `undefined` clears the selection but leaves the key, which goes when the page unmounts.
  return useEventCallback((selection) => {
    if (id) setState(({ selectionByScreenId }) => ({ selectionByScreenId: { ...selectionByScreenId, [id]: selection } }));
  });
}
