/*
 * Builds the investment rows of the portfolio, positions and pies mixed in one sorted list. Each
 * holding is first turned into a sortable record with a name and figures; the comparer orders
 * these, and only the row items are kept. The hook watches short composition strings instead of
 * the stores' full content, so that a price tick alone doesn't reorder the list. It sorts first
 * and searches second, and so a new query filters the list already built.
 */
import { weakMapMemoize } from '@reduxjs/toolkit';
import { getReduxState } from '@/core/centralStore/centralStore';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { Pie } from '@/core/schemas/pies';
import type { PortfolioInvestmentsSorting } from '@/core/schemas/portfolioSettings';
import { readMoment } from '@/core/util/calendarDate';
import { EmptyArray } from '@/core/util/empty';
import { fold } from '@/core/util/text';
import { type ExchangesRoot, getExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import { getInstrument, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getInstrumentMatchesQuery } from '@/features/instruments/instrumentTexts';
import { extractPieTotalValue, extractPriceAvgResultForPie } from '@/features/pies/pieFacts';
import { getAllPies, usePiesStore } from '@/features/pies/pieStore';
import { getManualPositions, usePositionsStore } from '@/store/account/positions';
import { useEquityPortfolioFilters, useEquityPortfolioHasCustomerSetFilter, useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { getManualFigures } from './manualFigures';
import { type InvestmentItem, type PieItem, portfolioInvestmentItemsComparer } from './portfolioItems';
import { useRows } from './useRows';

type Item = InvestmentItem | PieItem;

/**
 * A missing or unreadable moment may come back as nothing and then counts as 0, which puts it
 * after all later dates when the latest come first.
 */
const toTime = (moment: string | undefined) => Number(readMoment(moment) ?? 0);

function toSortable(position: OpenPosition) {
  // An instrument that isn't known yet is undefined, and undefined !== false holds, so its figures
  // count as usual and its ticker serves as the name.
  const instrument = getInstrument(position.code);
  const { value = 0, ppl = 0, openTime } = getManualFigures(position);
  // What can't be traded any more shows no figures, and comes last.
  const hasFigures = instrument?.tradable !== false;
  // The lowest safe integer puts these rows last only when sorting by value or ppl; by date or
  // name they take their ordinary place. Two of them tie on the figure and are then ordered by
  // name.
  return {
    item: { type: 'investment', ticker: position.code } as Item,
    name: instrument?.fullName ?? position.code,
    value: hasFigures ? value : Number.MIN_SAFE_INTEGER,
    ppl: hasFigures ? ppl : Number.MIN_SAFE_INTEGER,
    investmentDate: toTime(openTime),
  };
}

const toSortablePie = (pie: Pie) => ({
  item: { type: 'pie', pie } as Item,
  name: pie.settings.name,
  value: extractPieTotalValue(pie),
  ppl: extractPriceAvgResultForPie(pie),
  investmentDate: toTime(pie.settings.creationDate),
});

/**
 * The spread makes a new array, so sorting in place leaves the callers' positions and pies as they
 * were.
 */
export const getInvestmentItems = (positions: readonly OpenPosition[], pies: readonly Pie[], option: PortfolioInvestmentsSorting): Item[] =>
  [...positions.map(toSortable), ...pies.map(toSortablePie)]
    .sort((a, b) => portfolioInvestmentItemsComparer(a, b, option))
    .map(({ item }) => item);

export function searchInvestmentsPredicate(item: Item, query: string | undefined): boolean {
  // A query of spaces only is the same as no query, and everything matches.
  const text = query?.trim();
  if (!text) return true;
  if (item.type === 'pie') return fold(item.pie.settings.name).includes(fold(text));
  const instrument = getInstrument(item.ticker);
  // Until the instrument is known there is only the ticker to search in.
  if (!instrument) return item.ticker.toLowerCase().includes(text.toLowerCase());
  // Read without a hook, because this predicate runs inside filter callbacks, where hooks may not
  // be called.
  const exchange = getReduxState((state: ExchangesRoot) => getExchangeForInstrument(state, instrument));
  return getInstrumentMatchesQuery(instrument, exchange, text);
}

/**
 * The last item is copied, not altered: the same objects also stand in the list that ignores the
 * query, where another row may be the last.
 */
const markLast = (items: readonly Item[]): Item[] =>
  items.map((item, index) => (index === items.length - 1 ? { ...item, isLast: true } : item));

// Both change with what is held and what was paid for it, not with its price.
const getComposition = weakMapMemoize((positions: ReturnType<typeof usePositionsStore.getState>['positionsById']): string =>
  [...positions.values()].map(({ positionId, manualInvestment, investment }) => `${positionId} ${manualInvestment ?? investment}`).join(),
);
/**
 * Of a pie's value only its being above zero counts. A move from 10 to 12 leaves the string as it
 * is, while one from 0 to 10 changes it and lets the rows be built again.
 */
const getPiesComposition = weakMapMemoize((pies: ReturnType<typeof usePiesStore.getState>['piesById']): string =>
  [...pies.values()].map((pie) => `${pie.id} ${extractPieTotalValue(pie) > 0} ${pie.settings.name}`).join(),
);

/** Rows in the customer's order. Holdings that move in price keep their places until something is bought or sold. */
export function useEquityPortfolioInvestmentItems(query?: string): {
  investments: readonly Item[];
  investmentsIgnoringQuery: readonly Item[];
  shouldShowClearFiltersIfNoResults: boolean;
} {
  // The string is cached by the identity of the map, so updates elsewhere in the store cost
  // nothing here. It relies on the map being replaced on a change: one altered in place would
  // yield the old string.
  const composition = usePositionsStore(({ positionsById }) => getComposition(positionsById));
  const instruments = useInstrumentsByTicker();
  const piesComposition = usePiesStore(({ piesById }) => getPiesComposition(piesById));
  const { manual, pies: withPies } = useEquityPortfolioFilters();
  const hasFilter = useEquityPortfolioHasCustomerSetFilter();
  const sorting = useEquityPortfolioTabStore((state) => state.selectedSortingOption);

  // Values and results are read at the time of the build and aren't dependencies. If A at 100
  // stands above B at 90 and B then rises to 120, B stays below until one of these dependencies
  // changes.
  const investmentsIgnoringQuery = useRows(
    () => getInvestmentItems(manual ? getManualPositions() : EmptyArray, withPies ? getAllPies() : EmptyArray, sorting),
    [composition, instruments, piesComposition, manual, withPies, sorting],
  );
  const search = (items: readonly Item[]) => items.filter((item) => searchInvestmentsPredicate(item, query));
  const investments = useRows(() => markLast(search(investmentsIgnoringQuery)), [investmentsIgnoringQuery, query]);
  // The second search runs only when a filter is set and nothing is shown. It goes through all
  // manual positions and pies with the same query, so the offer to clear the filters appears only
  // if clearing them would bring up a row.
  return {
    investments,
    investmentsIgnoringQuery,
    shouldShowClearFiltersIfNoResults:
      hasFilter && investments.length === 0 && search(getInvestmentItems(getManualPositions(), getAllPies(), sorting)).length > 0,
  };
}
/** The same rows: crypto accounts have neither pies nor filters. */
export const useCryptoPortfolioInvestmentItems = useEquityPortfolioInvestmentItems;
