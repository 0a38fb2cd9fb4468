/*
 * Assembles the crypto portfolio tab: it works out the layout, adjusts the columns to it, and
 * shows either the empty state or a frame around the list. CryptoPortfolio takes the list as a
 * component, so the same frame can hold different lists. CryptoPortfolioTabScreenList passes the
 * search query to the investments and turns the outcome into rows.
 */
import type { ComponentType } from 'react';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { useHasManualPositions, usePortfolioAllocationsCount } from '@/store/account/positions';
import { useIsAccountReadyToTrade } from '@/store/customer/customer';
import { useCryptoPortfolioInvestmentItems } from '../holdings/investmentItems';
import { useHasNothingToList, useIsCryptoPortfolioInitiallyLoading } from '../holdings/loading';
import { PortfolioList } from '../holdings/PortfolioList';
import { EquityPortfolioListHeader } from '../invest/EquityPortfolioListHeader';
import { useHydrateEquityPortfolioData, usePortfolioLayout } from '../invest/equityPortfolioTab';
import { useInvestmentsQuery } from '../sorting-and-filters/search';
import { CryptoPortfolioDetachedScreenOpener } from '../tab/DetachedOpeners';
import { cryptoPortfolioLeftColumn, cryptoPortfolioRightColumn } from '../tab/portfolioColumns';
import { PortfolioFrame } from '../tab/PortfolioFrame';
import { EquityPortfolioTabSkeleton } from '../tab/PortfolioSkeletons';
import { useAdjustPortfolioColumns } from '../tab/usePortfolioColumns';
import { useCryptoPortfolioItems } from './cryptoItems';
import { CryptoPortfolioTabEmptyState } from './CryptoPortfolioTabEmptyState';

/**
 * The layout rests on two facts, whether there is nothing to list and whether the account is ready
 * to trade. usePortfolioLayout weighs them.
 */
export const useCryptoPortfolioLayout = () =>
  usePortfolioLayout({ isEmpty: useHasNothingToList(), isReadyToTrade: useIsAccountReadyToTrade() });

type Props = { List: ComponentType; ListBesideDetails?: ComponentType };

/**
 * ListBesideDetails is drawn only in the 'multi-column' layout and falls back to List, so a caller
 * with one list for both cases can leave it out. The hooks run before the early return for
 * 'empty', which keeps their order the same when the layout changes.
 */
export function CryptoPortfolio({ List, ListBesideDetails = List }: Props) {
  useHydrateEquityPortfolioData();
  const layout = useCryptoPortfolioLayout();
  useAdjustPortfolioColumns(layout, false, cryptoPortfolioLeftColumn, cryptoPortfolioRightColumn);
  const isInitiallyLoading = useIsCryptoPortfolioInitiallyLoading();
  if (layout === 'empty') return <CryptoPortfolioTabEmptyState />;
  return (
    <PortfolioFrame
      isInitiallyLoading={isInitiallyLoading}
      layout={layout}
      Skeleton={EquityPortfolioTabSkeleton}
      DetachedOpener={CryptoPortfolioDetachedScreenOpener}
    >
      {layout === 'multi-column' ? <ListBesideDetails /> : <List />}
    </PortfolioFrame>
  );
}

/** What a crypto account holds. */
export const CryptoPortfolioTabScreenContent = () => <CryptoPortfolio List={CryptoPortfolioTabScreenList} />;

/**
 * Investments that the query hides and investments that don't exist are kept apart. If
 * investmentsIgnoringQuery has three entries and investments none, the toolbar stays and a
 * 'no-results' row stands below it, so the customer can still change the query.
 */
function CryptoPortfolioTabScreenList() {
  const [query, setQuery] = useInvestmentsQuery(useHasManualPositions());
  const { investments, investmentsIgnoringQuery } = useCryptoPortfolioInvestmentItems(query);
  const items = useCryptoPortfolioItems({
    hasInvestmentsUnfiltered: investmentsIgnoringQuery.length > 0,
    investments,
    shouldShowAllocationSection: usePortfolioAllocationsCount(useInstrumentsByTicker()) > 0,
  });
  // The header's chart reports its selection through the callback, and the flag that comes back
  // switches the list's scrolling.
  const { areContainerGesturesEnabled, onChartSelectionChanged } = usePerformanceChartSelection();
  return (
    <PortfolioList
      items={items}
      query={query}
      onQueryChanged={setQuery}
      header={<EquityPortfolioListHeader onChartSelectionChanged={onChartSelectionChanged} />}
      scrollEnabled={areContainerGesturesEnabled}
    />
  );
}
