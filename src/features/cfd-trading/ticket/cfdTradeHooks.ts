/*
 * Connects React components to the open ticket: hooks take the ticker, position id or pending
 * order id from the ticket store and look up the matching instrument, position, order or service
 * answer. Several of them hold on to the last valid figure, so that a number on screen doesn't
 * vanish when its source falls silent for a moment. Realtime figures can be switched off by the
 * caller. The rest serves the ticket's surroundings: prices that are too old, a closed market, and
 * how far the amount's text shrinks in a narrow container.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { CfdInstrumentSettings } from '@/core/schemas/orders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote, usePricesAreOldSince } from '@/core/socket/quotes';
import { showAlert } from '@/core/ui/components/alerts';
import { useDebouncedValue, useGetLastValidValue } from '@/core/util/hooks';
import { useDerived } from '@/core/util/stores';
import type { ExchangesRoot } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { selectIsMarketKnownToBeClosed } from '@/features/instruments/marketStatus';
import { type CfdPendingOrder, useCfdPendingOrder, usePendingOrdersCountForInstrument } from '@/store/account/pendingOrders';
import { usePosition, usePositionPpl, usePositionValue, usePositionsStore } from '@/store/account/positions';
import { type InstrumentProfitLoss, useGetCfdInstrumentProfitLoss, useGetCfdInstrumentSettings } from '../cfdInstrumentEndpoints';
import { useCfdTradeExistingOpenPositionId, useCfdTradeLimitStopPrice, useCfdTradeStore, useCfdTradeTicker } from './cfdTradeStore';

// What the open ticket is about

export const useCfdTradeInstrument = (): Instrument | undefined => useInstrument(useCfdTradeTicker()) ?? undefined;

/** 0 while nobody knows it: then nothing can be traded. */
export function useInstrumentPriceForTradingDirection(
  instrument: Instrument | null | undefined,
  direction: TradingDirection | undefined,
): number {
  // Without an instrument the quote hook still runs, with an undefined ticker, because hooks have
  // to be called in the same order on each render.
  const quote = useInstrumentQuote(instrument?.ticker);
  return quote && direction ? getInstrumentPriceByTradingDirection(direction, quote) : 0;
}

/**
 * Says why nothing is opened now; nothing while prices are live. An old one may have moved far, and what closes the position again moves
 * along.
 */
export function useExplainOldPrice(): (() => void) | undefined {
  // Callers get a function or nothing, so the result serves both as the test for old prices and as
  // the handler that shows the alert.
  const translate = useTranslate();
  const isOld = usePricesAreOldSince() !== undefined;
  return isOld
    ? () => showAlert({ title: translate('cfd-trade.no-price.title'), message: translate('cfd-trade.no-price.description') })
    : undefined;
}

// The position that it changes

/** @public */
export const useHasCfdTradeExistingPosition = (): boolean => usePosition(useCfdTradeExistingOpenPositionId()) !== undefined;
/**
 * The value stays at its last known number when the position disappears, for instance because the
 * ticket's own order has just closed it.
 */
export const useCfdTradeExistingPositionValue = (): number | undefined =>
  useGetLastValidValue(usePositionValue(useCfdTradeExistingOpenPositionId()));

/** These fields alone. */
export function useCfdTradePartialExistingPosition<Name extends keyof OpenPosition>(
  names: readonly Name[],
): Pick<OpenPosition, Name> | undefined {
  const id = useCfdTradeExistingOpenPositionId();
  return useDerived(usePositionsStore, ({ positionsById }) => {
    // A position that isn't found gives undefined, not an object whose fields are undefined, so
    // callers can tell the two apart.
    const position = positionsById.get(id ?? '');
    return position && (Object.fromEntries(names.map((name) => [name, position[name]])) as Pick<OpenPosition, Name>);
  });
}

type LiveOptions = { disableRealtimeUpdate?: boolean };

/**
 * With realtime updates off, the position hook gets no id, and the result rests on the last valid
 * number seen while they were on. If they were off from the start there is none, and the result is
 * undefined.
 */
export function useCfdTradeExistingPositionPpl({ disableRealtimeUpdate = false }: LiveOptions = {}): number | undefined {
  const id = useCfdTradeExistingOpenPositionId();
  return useGetLastValidValue(usePositionPpl(disableRealtimeUpdate ? undefined : id));
}

// The pending order that it changes

export const useCfdTradeExistingPendingOrder = (): CfdPendingOrder | undefined =>
  useCfdPendingOrder(useCfdTradeStore(({ screenState }) => screenState?.existingPendingOrderId));
export const useCfdTradeTickerPendingOrdersCount = (): number => usePendingOrdersCountForInstrument(useCfdTradeTicker() ?? '');

// What the service says of the instrument

export function useCfdTradeInstrumentProfitLoss({ disableRealtimeUpdate = false }: LiveOptions = {}): InstrumentProfitLoss | undefined {
  const ticker = useCfdTradeTicker();
  // Null stands in for the request when there is no ticker or updates are off, since the hook
  // itself can't be skipped. The body is a list of tickers; this one asks for a single ticker,
  // which is why the answer is the first entry.
  const { data } = useGetCfdInstrumentProfitLoss(ticker && !disableRealtimeUpdate ? { body: [ticker] } : null, { staleAfterMs: 'never' });
  return useGetLastValidValue(data?.data[0]);
}

/** For the price that a pending order waits for. */
export function useCfdTradeInstrumentSettings(): CfdInstrumentSettings | undefined {
  const ticker = useCfdTradeTicker();
  // Only the price is debounced: typing 1, 12 and 125 within 250 ms leads to one request for 125.
  // A new ticker takes effect at once.
  const targetPrice = useDebouncedValue(useCfdTradeLimitStopPrice(), 250);
  // Keeping the former answer while the next price is being asked for spares the limits from
  // blinking out between two prices.
  const options = { staleAfterMs: 'never', keepPreviousPayloadData: true } as const;
  return useGetCfdInstrumentSettings(ticker ? { body: { ticker, targetPrice } } : null, options).data ?? undefined;
}

// The amount

type Threshold = readonly [characters: number, scale: number];

/**
 * Ordered from narrow to wide, because the lookup takes the first entry that fits. Within an entry
 * the character counts rise and the scales fall. The last entry reaches to Infinity, so that a
 * width beyond the phone thresholds finds one too; without it the lookup below would fail.
 */
const scalings: readonly { upTo: number; thresholds: readonly Threshold[] }[] = [
  {
    upTo: SmallPhoneWidthThreshold,
    thresholds: [
      [9, 0.8],
      [12, 0.72],
      [14, 0.65],
      [16, 0.58],
      [18, 0.52],
      [19, 0.48],
      [21, 0.44],
      [23, 0.4],
      [25, 0.36],
    ],
  },
  {
    upTo: BigPhoneWidthThreshold,
    thresholds: [
      [8, 0.8],
      [10, 0.72],
      [12, 0.65],
      [13, 0.58],
      [15, 0.52],
      [18, 0.48],
      [19, 0.44],
      [20, 0.4],
      [22, 0.36],
      [24, 0.3],
      [25, 0.26],
    ],
  },
  {
    upTo: Infinity,
    thresholds: [
      [8, 0.85],
      [10, 0.8],
      [11, 0.75],
      [12, 0.7],
      [13, 0.65],
      [14, 0.6],
      [15, 0.55],
      [16, 0.5],
      [18, 0.43],
      [21, 0.4],
      [23, 0.36],
      [25, 0.3],
    ],
  },
];

export function useCfdTradeAmountInputScalingThresholds(): readonly Threshold[] {
  const { width } = useContainerDimensions();
  // A width equal to a threshold still belongs to the narrower entry. The returned list is the
  // constant from above, so its reference stays the same until the width crosses a threshold.
  return scalings.find(({ upTo }) => width <= upTo)!.thresholds;
}

export const useIsCfdMarketClosed = (instrument: Instrument | undefined): boolean =>
  useReduxState((state: ExchangesRoot) => selectIsMarketKnownToBeClosed(state, instrument));
