/*
 * Chooses between the empty state, a retry view and the list of holdings, and records visits to
 * the screen. The layout, the retry and the loading state come from one hook, and the frame
 * receives the skeleton and the detached opener to go with them. The list part joins the search
 * query, the investments found by it and the state of loading into the rows that PortfolioList
 * draws.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useFocusEffect, useMeasureFocusedTimeEffect } from '@/core/layout/screenFocus';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { useFetchAllPies } from '@/features/pies/fetchPies';
import { usePiesCount } from '@/features/pies/pieStore';
import { useAccountTradingDataFailedWithNoData } from '@/store/account/accountTradingData';
import { useHasManualPositions, usePortfolioAllocationsCount } from '@/store/account/positions';
import { useEquityPortfolioInvestmentItems } from '../holdings/investmentItems';
import { useIsEquityPortfolioInitiallyLoading } from '../holdings/loading';
import { PortfolioList } from '../holdings/PortfolioList';
import { useInvestmentsQuery } from '../sorting-and-filters/search';
import { EquityPortfolioTabScreenDetachedOpener } from '../tab/DetachedOpeners';
import { PortfolioFrame } from '../tab/PortfolioFrame';
import { EquityPortfolioTabSkeleton } from '../tab/PortfolioSkeletons';
import { useEquityPortfolioItems } from './equityItems';
import { EquityPortfolioListHeader } from './EquityPortfolioListHeader';
import { EquityPortfolioTabEmptyState } from './EquityPortfolioTabEmptyState';
import { RetryComponent } from './RetryComponent';
import { useEquityPortfolioTab } from './useEquityPortfolioTab';

/** What an Invest, ISA or pension account holds. */
export function EquityPortfolioTabScreenContent() {
  const { layout, shouldRetry, isInitiallyLoading } = useEquityPortfolioTab();
  // Both logging hooks stand above the early return. Hooks must run in the same order at each
  // render, and this way visits to the empty state are counted too.
  useFocusEffect(() => AmplitudeLogger.logEvent('invest-portfolio-opened'));
  useMeasureFocusedTimeEffect((timeSpentInSeconds) => AmplitudeLogger.logEvent('portfolio-screen-unfocused', { timeSpentInSeconds }), []);
  // Returned outside the frame, so neither the skeleton nor the detached opener applies to it.
  if (layout === 'empty') return <EquityPortfolioTabEmptyState />;
  return (
    <PortfolioFrame
      isInitiallyLoading={isInitiallyLoading}
      layout={layout}
      Skeleton={EquityPortfolioTabSkeleton}
      DetachedOpener={EquityPortfolioTabScreenDetachedOpener}
    >
      {shouldRetry ? <RetryComponent /> : <EquityPortfolioTabScreenList />}
    </PortfolioFrame>
  );
}

/**
 * A component of its own, so that its hooks for search and rows don't run in the empty or the
 * retry state.
 */
function EquityPortfolioTabScreenList() {
  const hasPositions = useHasManualPositions();
  const hasPies = usePiesCount() > 0;
  // The query is needed first, as the investments are searched with it. The hook is told whether
  // there is any position or pie to search in.
  const [searchQuery, setSearchQuery] = useInvestmentsQuery(hasPositions || hasPies);
  const { investments, shouldShowClearFiltersIfNoResults } = useEquityPortfolioInvestmentItems(searchQuery);
  const { error: piesError } = useFetchAllPies();
  // The hooks in this literal run at each render in the order written, so none of them may move
  // behind a condition. The retry row for pies needs both an error and no pies: after a failed
  // refresh, pies already loaded stay listed without it.
  const items = useEquityPortfolioItems({
    searchQuery,
    investments,
    shouldShowClearFiltersIfNoResults,
    shouldShowInvestmentsRetryItem: useAccountTradingDataFailedWithNoData(),
    shouldShowPiesRetryItem: !!piesError && !hasPies,
    shouldShowAllocationSection: usePortfolioAllocationsCount(useInstrumentsByTicker()) > 0,
    isPortfolioLoading: useIsEquityPortfolioInitiallyLoading(),
  });
  // Ties the chart in the header to the list around it: the header reports selections, and the
  // flag from the same hook turns the list's scrolling on or off.
  const { areContainerGesturesEnabled, onChartSelectionChanged } = usePerformanceChartSelection();
  return (
    <PortfolioList
      items={items}
      query={searchQuery}
      onQueryChanged={setSearchQuery}
      header={<EquityPortfolioListHeader onChartSelectionChanged={onChartSelectionChanged} />}
      scrollEnabled={areContainerGesturesEnabled}
    />
  );
}
