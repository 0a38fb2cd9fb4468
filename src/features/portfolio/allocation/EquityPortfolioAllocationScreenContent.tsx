/*
 * Shows the list of holdings with a header to switch the figures and the sorting. The order is
 * kept apart from the figures: the allocations are reduced to a set of tickers, the tickers are
 * sorted once per set and sorting option, and the current shares are then laid over that order.
 * New shares therefore change the rows' rings and texts without moving the rows. The same tickers
 * are handed to useAllocationPrices, and the mode is held here because both the header and the
 * rows need it.
 */
import { useMemo, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { PortfolioInvestmentsSorting } from '@/core/schemas/portfolioSettings';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Loader } from '@/core/ui/Loader';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { readMoment } from '@/core/util/calendarDate';
import { getInstrument, useHasInstruments, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import type { Allocation } from '@/store/account/accountFigures';
import { useCashPpl, useEquityStockInvestment } from '@/store/account/cash';
import { getEquityPositionForInstrument, usePortfolioAllocations } from '@/store/account/positions';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { EquityPortfolioNoResults } from '../EquityPortfolioNoResults';
import { useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { portfolioInvestmentItemsComparer } from '../holdings/portfolioItems';
import { type AllocationMode, EquityPortfolioAllocationDetailsItem } from './EquityPortfolioAllocationDetailsItem';
import { useAllocationPrices } from './EquityPortfolioAllocationSection';
import { SortingOptionsButton } from './SortingOptionsButton';
import { UnrealisedResultKVI } from './UnrealisedResultKVI';

/**
 * The starting percent is the sum of the shares above the row, so it depends on the order shown
 * and must be worked out anew after sorting.
 */
type AllocationRow = Allocation & { startingPercent: number };

/**
 * Positions and instruments are read through plain getters, not hooks, so this is a snapshot:
 * later changes of value or result don't bring about a new sorting.
 */
function sortTickers(tickers: readonly string[], option: PortfolioInvestmentsSorting): string[] {
  const sortable = tickers.map((ticker) => {
    // A ticker without a position is still sorted, with a value and result of 0. A missing date
    // becomes 0 as well, which is earlier than any date after 1970.
    const { value, ppl = 0, created } = getEquityPositionForInstrument(ticker) ?? {};
    const name = getInstrument(ticker)?.fullName ?? ticker;
    return { ticker, name, value: value ?? 0, ppl, investmentDate: Number(readMoment(created) ?? 0) };
  });
  return sortable.sort((a, b) => portfolioInvestmentItemsComparer(a, b, option)).map(({ ticker }) => ticker);
}

/** Each slice of the ring begins where the one before it ends. */
export function toAllocationRows(order: readonly string[], allocations: readonly Allocation[]): AllocationRow[] {
  // Shares of 40, 35 and 25 in this order start at 0, 40 and 75. A ticker that has no allocation
  // gets 0 percent and leaves the start of the next row where it was.
  const percents = new Map(allocations.map(({ ticker, percent }) => [ticker, percent]));
  let startingPercent = 0;
  return order.map((ticker) => {
    const row = { ticker, percent: percents.get(ticker) ?? 0, startingPercent };
    startingPercent += row.percent;
    return row;
  });
}

const getKey = ({ ticker }: AllocationRow) => ticker;

/** Every holding by its share. The order is made when it is asked for, and holds while prices move. */
export function EquityPortfolioAllocationScreenContent() {
  const insets = useContainerSafeAreaInsets();
  const [mode, setMode] = useState<AllocationMode>('value');
  const allocations = usePortfolioAllocations(useInstrumentsByTicker());
  const sorting = useEquityPortfolioTabStore((state) => state.selectedAllocationSortingOption);
  // Sorting before joining gives the same string for the same set of tickers, in whatever order
  // the allocations arrive, so the memo below returns the same array until a holding is added or
  // removed.
  const key = allocations
    .map(({ ticker }) => ticker)
    .toSorted()
    .join(' ');
  // An empty key is handled apart because splitting an empty string gives one empty ticker, not
  // none. Splitting at blanks needs tickers that hold none themselves.
  const tickers = useMemo(() => (key ? key.split(' ') : []), [key]);
  useAllocationPrices(tickers);
  const order = useMemo(() => sortTickers(tickers, sorting), [tickers, sorting]);
  const rows = useMemo(() => toAllocationRows(order, allocations), [order, allocations]);
  // The mode is passed as extraData because switching it leaves the rows' array as it is, and the
  // list would otherwise see no reason to draw them again. An empty list shows the loader until
  // there are instruments, and after that the note that there are no results.
  return (
    <CoreFlatList
      data={rows}
      extraData={mode}
      searchedBy={sorting}
      keyExtractor={getKey}
      renderItem={({ item }) => <EquityPortfolioAllocationDetailsItem {...item} mode={mode} />}
      ListHeaderComponent={<Header mode={mode} onModeChanged={setMode} />}
      ListEmptyComponent={useHasInstruments() ? EquityPortfolioNoResults : Loader}
      contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}
    />
  );
}

/**
 * The cost and result at the bottom come from account hooks, not from the rows, so neither the
 * mode nor the sorting changes them.
 */
function Header({ mode, onModeChanged }: { mode: AllocationMode; onModeChanged: (mode: AllocationMode) => void }) {
  const translate = useTranslate();
  return (
    <CoreView paddingHorizontal={20} paddingTop={10} paddingBottom={5}>
      <CoreRow gap={10}>
        <CoreView flex={1}>
          <TavoSegmentedControl
            segments={[
              { id: 'value', value: translate('UIControls.value') },
              { id: 'marketPrice', value: translate('portfolio.allocation.market-price') },
            ]}
            selectedSegmentId={mode}
            onValueChanged={onModeChanged}
          />
        </CoreView>
        <SortingOptionsButton />
      </CoreRow>
      <UnrealisedResultKVI
        currencyCode={useAccountCurrencyCode()}
        costBasis={useEquityStockInvestment()}
        unrealisedResult={useCashPpl()}
        onUnrealizedResultInfoPress={() =>
          void infoFlyout.open({ title: translate('ppl.info.title'), text: translate('ppl.info.message') })
        }
      />
    </CoreView>
  );
}
