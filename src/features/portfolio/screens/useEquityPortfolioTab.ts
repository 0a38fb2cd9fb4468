import { useIsEquityPortfolioInitiallyLoading, useShouldDisplayEquityPortfolioRetry } from '../list/loading';
import { equityPortfolioLeftColumn, equityPortfolioRightColumn } from '../list/portfolioColumns';
import {
  useEquityPortfolioEmptyState,
  useEquityPortfolioLayout,
  useHydrateEquityPortfolioData,
  useUpdateHasInvestmentsAndPiesLS,
} from './equityPortfolioTab';
import { useFinishEquityPortfolioTabLoad } from './equityPortfolioTabLoad';
import { useAdjustPortfolioColumns } from './usePortfolioColumns';

/** What stands in the tab of an Invest, ISA or pension account, whichever list it draws. */
export function useEquityPortfolioTab() {
  useHydrateEquityPortfolioData();
  useUpdateHasInvestmentsAndPiesLS();
  const layout = useEquityPortfolioLayout();
  const shouldRetry = useShouldDisplayEquityPortfolioRetry();
  useAdjustPortfolioColumns(layout, shouldRetry, equityPortfolioLeftColumn, equityPortfolioRightColumn);
  const isInitiallyLoading = useIsEquityPortfolioInitiallyLoading();
  const { isLoading: isEmptyStateLoading } = useEquityPortfolioEmptyState();
  useFinishEquityPortfolioTabLoad(isInitiallyLoading, shouldRetry);
  return { layout, shouldRetry, isInitiallyLoading: isInitiallyLoading || isEmptyStateLoading };
}
