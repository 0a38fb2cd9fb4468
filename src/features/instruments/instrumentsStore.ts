import { useEffect } from 'react';
import { buildRemoteAvatarUrl } from '@/core/ui/RemoteAvatar';
import { createArch } from '@/core/util/arch';
import { uniq } from '@/core/util/collections';
import { createAppStore, createReader, waitForState } from '@/core/util/stores';
import type { Instrument, InstrumentsByTicker } from './instrument';
import { extractInstrumentBaseLoggingProps, isInstrumentVisible } from './instrumentFacts';

type Catalogue = {
  /** Replaced as a whole, never edited in place. */
  instrumentsByTicker: InstrumentsByTicker;
  /** Only where the two differ. */
  tickersByUppercaseTicker: Readonly<Record<string, string>>;
};
type Cashtags = { tickersByCashtag: Readonly<Record<string, string>>; cashtagsByTicker: Readonly<Record<string, string>> };
export type InstrumentsState = Catalogue &
  Cashtags & {
    /** Tickers that the service doesn't know: nobody asks for them again. */
    isInstrumentDisabledByTicker: Readonly<Record<string, boolean>>;
    /** The "now" of expiries: the last return to the app. */
    futuresExpiryReferenceMs: number;
    areCashtagsLoaded: boolean;
  };

type Key = string | null | undefined;

/** The catalogue of instruments. A row reads its one record with `useInstrument`. */
export const useInstrumentsStore = createAppStore<InstrumentsState>('The catalogue is the same for everybody', () => ({
  instrumentsByTicker: {},
  tickersByUppercaseTicker: {},
  isInstrumentDisabledByTicker: {},
  futuresExpiryReferenceMs: Date.now(),
  tickersByCashtag: {},
  cashtagsByTicker: {},
  areCashtagsLoaded: false,
}));
const { getState, setState } = useInstrumentsStore;

/** Keys come from links and posts too: "constructor" is no ticker. */
const find = <Value>(record: Readonly<Record<string, Value>>, key: Key): Value | undefined =>
  key && Object.hasOwn(record, key) ? record[key] : undefined;

const events = createArch<{
  'new-instruments-received': { instruments: InstrumentsByTicker };
  /** Something on display is about one that isn't there. */
  'instrument-missed': { ticker: string };
}>();

export const onInstrumentMissed = (listener: (payload: { ticker: string }) => unknown): (() => void) =>
  events.on('instrument-missed', listener);

/** Tells of every record that the catalogue gets. */
export const onNewInstrumentsReceived = (listener: (payload: { instruments: InstrumentsByTicker }) => unknown): (() => void) =>
  events.on('new-instruments-received', listener);

export function parseInstruments(records: readonly Instrument[]): Catalogue {
  const instrumentsByTicker: Record<string, Instrument> = {};
  const tickersByUppercaseTicker: Record<string, string> = {};
  for (const record of records) {
    const { ticker } = record;
    instrumentsByTicker[ticker] = record;
    const uppercase = ticker.toUpperCase();
    if (uppercase !== ticker) tickersByUppercaseTicker[uppercase] = ticker;
  }
  return { instrumentsByTicker: Object.freeze(instrumentsByTicker), tickersByUppercaseTicker };
}

const merge = <Value>(current: Readonly<Record<string, Value>>, incoming: Readonly<Record<string, Value>>) =>
  Object.keys(incoming).length > 0 ? { ...current, ...incoming } : current;

/** Replaces the catalogue. */
export function setInstruments(catalogue: Catalogue): void {
  setState({ ...catalogue, isInstrumentDisabledByTicker: getStillDisabled(catalogue) });
  events.emit('new-instruments-received', { instruments: catalogue.instrumentsByTicker });
}

/** Adds to it. */
export function updateInstruments(incoming: Catalogue): void {
  const { instrumentsByTicker, tickersByUppercaseTicker } = getState();
  setState({
    instrumentsByTicker: merge(instrumentsByTicker, incoming.instrumentsByTicker),
    tickersByUppercaseTicker: merge(tickersByUppercaseTicker, incoming.tickersByUppercaseTicker),
    isInstrumentDisabledByTicker: getStillDisabled(incoming),
  });
  events.emit('new-instruments-received', { instruments: incoming.instrumentsByTicker });
}

/** One whose record arrives after all is known from then on. */
function getStillDisabled({ instrumentsByTicker }: Catalogue): Readonly<Record<string, boolean>> {
  const { isInstrumentDisabledByTicker: disabled } = getState();
  const entries = Object.entries(disabled);
  const still = entries.filter(([ticker]) => !Object.hasOwn(instrumentsByTicker, ticker));
  return still.length === entries.length ? disabled : Object.fromEntries(still);
}

export function updateDisabledInstruments({ isInstrumentDisabledByTicker }: Pick<InstrumentsState, 'isInstrumentDisabledByTicker'>): void {
  setState({ isInstrumentDisabledByTicker: merge(getState().isInstrumentDisabledByTicker, isInstrumentDisabledByTicker) });
}

export const updateCashtagsConfig = (cashtags: Cashtags): void => setState({ ...cashtags, areCashtagsLoaded: true });
export const resetCashtagsConfig = (): void => setState({ tickersByCashtag: {}, cashtagsByTicker: {}, areCashtagsLoaded: false });
export const setFuturesExpiryReferenceMs = (futuresExpiryReferenceMs: number): void => setState({ futuresExpiryReferenceMs });

export const selectInstrument = (state: InstrumentsState, ticker: Key) => find(state.instrumentsByTicker, ticker);
/** Counted once for each catalogue: every row asks. */
let counted: { map?: InstrumentsByTicker; hasAny: boolean } = { hasAny: false };
export const selectHasInstruments = ({ instrumentsByTicker: map }: InstrumentsState): boolean => {
  if (counted.map !== map) counted = { map, hasAny: Object.keys(map).length > 0 };
  return counted.hasAny;
};
export const selectTickerFromUppercaseTicker = (state: InstrumentsState, text: string): string =>
  find(state.tickersByUppercaseTicker, text) ?? text;
export const selectIsInstrumentDisabledByTicker = (state: InstrumentsState, ticker: Key): boolean =>
  find(state.isInstrumentDisabledByTicker, ticker) ?? false;
export const selectIsInstrumentVisibleByTicker = (state: InstrumentsState, ticker: Key): boolean =>
  isInstrumentVisible(selectInstrument(state, ticker));
/** While the catalogue is empty nothing is missing, so that nobody asks for what it is about to bring. */
export const selectIsInstrumentMissingByTicker = (state: InstrumentsState, ticker: Key): boolean =>
  !!ticker && !selectInstrument(state, ticker) && !selectIsInstrumentDisabledByTicker(state, ticker) && selectHasInstruments(state);
export const selectFuturesExpiryReferenceMs = (state: InstrumentsState): number => state.futuresExpiryReferenceMs;
export const selectInstrumentCashtag = (state: InstrumentsState, ticker: Key) => find(state.cashtagsByTicker, ticker);
export const selectTickerForCashtag = (state: InstrumentsState, cashtag: Key) => find(state.tickersByCashtag, cashtag);

const read = createReader(useInstrumentsStore);

const [getInstrument, useKnownInstrument] = read(selectInstrument);
/** Nothing for a ticker that the catalogue lacks. */
export { getInstrument };
/** The same, until the service has told what the catalogue lacks. */
export function useInstrument(ticker: Key): ReturnType<typeof useKnownInstrument> {
  const instrument = useKnownInstrument(ticker);
  const missed = instrument ? undefined : ticker;
  useEffect(() => {
    if (missed) events.emit('instrument-missed', { ticker: missed });
  }, [missed]);
  return instrument;
}
/** The whole map. The hook draws again at every merge: for lists that filter or sort, not for rows. */
export const [getInstrumentsByTicker, useInstrumentsByTicker] = read((state) => state.instrumentsByTicker);
export const [getHasInstruments, useHasInstruments] = read(selectHasInstruments);
export const [getTickerForUppercaseTicker] = read(selectTickerFromUppercaseTicker);
export const [getIsInstrumentDisabledByTicker, useIsInstrumentDisabledByTicker] = read(selectIsInstrumentDisabledByTicker);
export const [getIsInstrumentVisibleByTicker] = read(selectIsInstrumentVisibleByTicker);
export const [getIsInstrumentMissingByTicker, useIsInstrumentMissingByTicker] = read(selectIsInstrumentMissingByTicker);
export const [, useFuturesExpiryReferenceMs] = read(selectFuturesExpiryReferenceMs);
export const [, useInstrumentCashtag] = read(selectInstrumentCashtag);
export const [getTickerForCashtag, useTickerForCashtag] = read(selectTickerForCashtag);
export const [, useTickersByCashtag] = read((state) => state.tickersByCashtag);

/** Each once, as they first come. */
export const getMissingTickers = (tickers: readonly string[]): string[] => uniq(tickers).filter(getIsInstrumentMissingByTicker);

/** Of a change to a watchlist, what can be listed. */
export const getTickersForVisibleInstrumentsFromWatchlistUpdate = ({ instrumentCodes }: { instrumentCodes: readonly string[] }): string[] =>
  instrumentCodes.filter(getIsInstrumentVisibleByTicker);

export const ensureHasInstruments = (): Promise<unknown> => waitForState(useInstrumentsStore, selectHasInstruments);

/** For events about an instrument, known or not. */
export const getInstrumentBaseLoggingPropsForTicker = (ticker: string): Partial<ReturnType<typeof extractInstrumentBaseLoggingProps>> => {
  const instrument = getInstrument(ticker);
  return instrument ? extractInstrumentBaseLoggingProps(instrument) : { instrumentCode: ticker };
};

/** The decimals that an order's quantity may have. */
export const getSignificantQuantityPrecisionForTicker = (ticker: Key): number | undefined => getInstrument(ticker)?.quantityPrecision;

/** More would push what follows out of sight. */
const MOST_NAMES = 5;

export function listInstrumentNames(tickers: readonly string[]): string {
  const all = uniq(tickers);
  const names = all.slice(0, MOST_NAMES).map((ticker) => getInstrument(ticker)?.fullName ?? ticker);
  return [...names, ...(all.length > MOST_NAMES ? ['…'] : [])].join(', ');
}

/** Its logo; empty when there is no host of pictures. */
export const getInstrumentAvatarUrl = (ticker: string): string => buildRemoteAvatarUrl(ticker);
