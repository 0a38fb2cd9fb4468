import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { uniq } from '@/core/util/collections';
import { createMovingAccountStore, createReader, useDerived } from '@/core/util/stores';
import {
  type Allocation,
  type AllocationItem,
  type CfdTotal,
  calculateCfdGrossPpl,
  extractIsPieOnlyPosition,
  extractPositionManualQuantity,
  getAllocations,
  getCfdAllocationItems,
  getCfdResultBreakdownTotal,
  getCfdTotal,
  getEquityAllocationItems,
  getLockedQuantity,
  getSellableQuantity,
  getTotalQuantity,
} from './accountFigures';
import { type Records, createListSelector, getOfTicker, sortNewestFirst, updateRecords } from './tradingRecords';

type Positions = Records<OpenPosition>;
type State = { positionsById: Positions };
/** Newest first, or as the service lists them. */
type Order = { sorted: boolean };
/** What is asked of a catalogue record. */
type Instrument = { ticker: string; category: InstrumentCategory };

/** The current account's open positions: one for each instrument, in a CFD account any number, long and short. */
export const usePositionsStore = createMovingAccountStore<State>(() => ({ positionsById: new Map() }));

/** With tickers, only the positions of these instruments are brought in line. */
export function setPositions(positions: readonly OpenPosition[], tickers?: readonly string[], unreadable?: readonly string[]): void {
  const { positionsById } = usePositionsStore.getState();
  const next = updateRecords(positionsById, positions, ({ positionId }) => positionId, tickers, unreadable);
  if (next !== positionsById) usePositionsStore.setState({ positionsById: next });
}

const selectPositions = createListSelector((positions: Positions, sorted: boolean) =>
  sorted ? sortNewestFirst([...positions.values()]) : [...positions.values()],
);
const selectManualPositions = createListSelector((positions: Positions, sorted: boolean) =>
  selectPositions(positions, sorted).filter((position) => !extractIsPieOnlyPosition(position)),
);
const selectIds = createListSelector((positions: Positions) => [...positions.keys()]);
const selectTickers = createListSelector((positions: Positions) => uniq([...positions.values()].map(({ code }) => code)));
const selectForInstrument = createListSelector((positions: Positions, sorted: boolean, ticker: string | undefined) =>
  getOfTicker(selectPositions(positions, sorted), ticker),
);

const readState = createReader(usePositionsStore);
const read = <Args extends unknown[], Value>(select: (positions: Positions, ...args: Args) => Value) =>
  readState(({ positionsById }, ...args: Args) => select(positionsById, ...args));

export const [getPositions, usePositions] = read((positions, { sorted }: Order) => selectPositions(positions, sorted));
/** @public */
export const [getManualPositions, useManualPositions] = read((positions, { sorted }: Order = { sorted: false }) =>
  selectManualPositions(positions, sorted),
);
export const [, useManualPositionsCount] = read((positions) => selectManualPositions(positions, false).length);
export const [, useHasManualPositions] = read((positions) => selectManualPositions(positions, false).length > 0);
export const [, useHasPositions] = read((positions) => selectPositions(positions, false).length > 0);
export const [, usePositionsIds] = read((positions) => selectIds(positions));
export const [getPositionsTickers, usePositionsTickers] = read((positions) => selectTickers(positions));

// One position

type Id = string | undefined;
const readPosition = <Value>(select: (position: OpenPosition) => Value | null | undefined) =>
  read((positions, positionId: Id): Value | undefined => {
    const position = positions.get(positionId ?? '');
    return position && (select(position) ?? undefined);
  });

export const [getPosition, usePosition] = readPosition((position) => position);
export const [getPositionTicker, usePositionTicker] = readPosition((position) => position.code);
export const [getPositionQuantity, usePositionQuantity] = readPosition((position) => position.quantity);
export const [, usePositionPpl] = readPosition((position) => position.ppl);
export const [, usePositionAveragePrice] = readPosition((position) => position.averagePrice);
export const [, usePositionValue] = readPosition((position) => position.value);
/** @public */
export const [, usePositionDateCreated] = readPosition((position) => position.created);
export const [, useCfdPositionGrossPpl] = readPosition(calculateCfdGrossPpl);
export const [, useCfdPositionResultBreakdownTotal] = readPosition((position) => getCfdResultBreakdownTotal(position));

// The positions of an instrument

export const [, usePositionsForInstrument] = read((positions, ticker: string | undefined, { sorted }: Order) =>
  selectForInstrument(positions, sorted, ticker),
);
export const [, usePositionsCountForInstrument] = read((positions, ticker: string) => selectForInstrument(positions, false, ticker).length);
export const [getHasPositionsForInstrument, useHasPositionsForInstrument] = read(
  (positions, ticker: string | undefined) => selectForInstrument(positions, false, ticker).length > 0,
);

// The single position of an invest or crypto instrument

const readEquityPosition = <Value>(select: (position: OpenPosition) => Value | null | undefined) =>
  read((positions, ticker: string | undefined): Value | undefined => {
    const [position] = selectForInstrument(positions, false, ticker);
    return position && (select(position) ?? undefined);
  });

export const [getEquityPositionForInstrument, useEquityPositionForInstrument] = readEquityPosition((position) => position);
export const [, useEquityPositionValueForInstrument] = readEquityPosition((position) => position.value);
/** @public */
export const [, useEquityPositionManualValueForInstrument] = readEquityPosition((position) => position.manualValue);
export const [getEquityPositionManualQuantityForInstrument, useEquityPositionManualQuantityForInstrument] =
  readEquityPosition(extractPositionManualQuantity);
export const [getEquityPositionSellableQuantityForInstrument, useEquityPositionSellableQuantityForInstrument] =
  readEquityPosition(getSellableQuantity);

const [getCanSell, useCanSell] = readEquityPosition((position) => getSellableQuantity(position) > 0);
export const getCanSellEquityPositionForInstrument = (ticker: string): boolean => getCanSell(ticker) ?? false;
/** @public */
export const useCanSellEquityPositionForInstrument = (ticker: string | undefined): boolean => useCanSell(ticker) ?? false;

export const [, useEquityPositionQuantityInPies] = readEquityPosition((position) => position.autoInvestQuantity);

const [, useLockedQuantity] = readEquityPosition(getLockedQuantity);
export const useEquityPositionLockedQuantityForInstrument = (instrument: Instrument | undefined): number | undefined =>
  useLockedQuantity(instrument?.ticker);

const [, useEquityQuantity] = readEquityPosition((position) => position.quantity);
/** Nothing for a CFD: it may have several. */
export const usePositionQuantityForInstrument = (instrument: Instrument | undefined): number | undefined =>
  useEquityQuantity(instrument?.category === 'CFD' ? undefined : instrument?.ticker);

// The CFD positions of an instrument, taken together

/** Also of an instrument that the catalogue lacks: its positions have their results. */
const selectCfdPositions = (positions: Positions, ticker: string, instrument: Instrument | undefined) =>
  selectForInstrument(positions, false, (instrument?.category ?? 'CFD') === 'CFD' ? ticker : undefined);

const readCfdPositions = <Value>(select: (positions: readonly OpenPosition[]) => Value) =>
  read((positions, ticker: string, instrument: Instrument | undefined) => select(selectCfdPositions(positions, ticker, instrument)));

const getDirection = (quantity: number): TradingDirection | undefined => (quantity > 0 ? 'buy' : quantity < 0 ? 'sell' : undefined);

export const [getTotalCfdPositionsQuantityForInstrument, useTotalCfdPositionsQuantityForInstrument] = readCfdPositions(getTotalQuantity);
export const [getTotalCfdPositionsPplForInstrument, useTotalCfdPositionsPplForInstrument] = readCfdPositions((positions) =>
  getCfdTotal(positions, 'totalPpl'),
);
export const [, useCfdAggregatedPositionsDirectionForInstrument] = readCfdPositions((positions) =>
  getDirection(getTotalQuantity(positions)),
);
export const [, useAreAllCfdPositionsForInstrumentInTheSameDirection] = readCfdPositions(
  ([first, ...others]) => !!first && others.every(({ quantity }) => getDirection(quantity) === getDirection(first.quantity)),
);

/** A total that no position has a figure for is absent. */
export const useCfdAggregatedPositionsPartialDataForInstrument = <Total extends CfdTotal>(
  ticker: string,
  instrument: Instrument | undefined,
  fields: readonly Total[],
): { [Name in Total]: number | undefined } =>
  useDerived(usePositionsStore, ({ positionsById }) => {
    const positions = selectCfdPositions(positionsById, ticker, instrument);
    return Object.fromEntries(fields.map((field) => [field, getCfdTotal(positions, field)])) as { [Name in Total]: number | undefined };
  });

// Closing many at once

type CloseAllGroup = { result: number; positionsIds: string[] };
export type CfdCloseAllPositionItems = Record<'all' | 'profitable' | 'losing', CloseAllGroup> & {
  /** Once for each position that can't be closed now. */
  closedMarketPositions: string[];
};

const toCloseAllGroup = (positions: readonly OpenPosition[]): CloseAllGroup => ({
  result: getCfdTotal(positions, 'totalPpl') ?? 0,
  positionsIds: positions.map(({ positionId }) => positionId),
});

/** `tickers` are those whose market is open. */
export const useCfdCloseAllPositionItems = (tickers: readonly string[]): CfdCloseAllPositionItems =>
  useDerived(usePositionsStore, ({ positionsById }) => {
    const positions = selectPositions(positionsById, false);
    const open = positions.filter(({ code }) => tickers.includes(code));
    return {
      all: toCloseAllGroup(open),
      profitable: toCloseAllGroup(open.filter(({ ppl }) => ppl > 0)),
      losing: toCloseAllGroup(open.filter(({ ppl }) => ppl < 0)),
      closedMarketPositions: positions.filter(({ code }) => !tickers.includes(code)).map(({ code }) => code),
    };
  });

// How the account is spread

type Instruments = Readonly<Record<string, unknown>>;

export const usePortfolioAllocations = (instrumentsByTicker: Instruments): Allocation[] =>
  useDerived(usePositionsStore, ({ positionsById }) => getAllocations(selectPositions(positionsById, false), instrumentsByTicker));
export const [getPortfolioAllocationsCount, usePortfolioAllocationsCount] = read(
  (positions, instrumentsByTicker: Instruments) => getAllocations(selectPositions(positions, false), instrumentsByTicker).length,
);
export const useEquityPortfolioAllocationItems = (instrumentsByTicker: Instruments, minOthersPercent?: number): AllocationItem[] =>
  useDerived(usePositionsStore, ({ positionsById }) =>
    getEquityAllocationItems(selectPositions(positionsById, false), instrumentsByTicker, minOthersPercent),
  );
/** Without both of the account's figures there is no share of free funds. */
export const useCfdPortfolioAllocationItems = (instrumentsByTicker: Instruments, total?: number, freeFunds?: number): AllocationItem[] =>
  useDerived(usePositionsStore, ({ positionsById }) =>
    getCfdAllocationItems(selectPositions(positionsById, false), instrumentsByTicker, total, freeFunds),
  );
