/*
 * Brings together the state of the equity tab for whichever component draws it: hydration, layout,
 * columns, retry and the load measurement. The layout and the retry flag are computed once here,
 * passed to the column adjustment and returned, so the columns and the drawn list agree.
 */
import { useIsEquityPortfolioInitiallyLoading, useShouldDisplayEquityPortfolioRetry } from '../holdings/loading';
import { equityPortfolioLeftColumn, equityPortfolioRightColumn } from '../tab/portfolioColumns';
import { useAdjustPortfolioColumns } from '../tab/usePortfolioColumns';
import {
  useEquityPortfolioEmptyState,
  useEquityPortfolioLayout,
  useHydrateEquityPortfolioData,
  useUpdateHasInvestmentsAndPiesLS,
} from './equityPortfolioTab';
import { useFinishEquityPortfolioTabLoad } from './equityPortfolioTabLoad';

/** What stands in the tab of an Invest, ISA or pension account, whichever list it draws. */
export function useEquityPortfolioTab() {
  useHydrateEquityPortfolioData();
  useUpdateHasInvestmentsAndPiesLS();
  const layout = useEquityPortfolioLayout();
  const shouldRetry = useShouldDisplayEquityPortfolioRetry();
  useAdjustPortfolioColumns(layout, shouldRetry, equityPortfolioLeftColumn, equityPortfolioRightColumn);
  const isInitiallyLoading = useIsEquityPortfolioInitiallyLoading();
  const { isLoading: isEmptyStateLoading } = useEquityPortfolioEmptyState();
  // The measurement waits for the portfolio alone. The flag returned below also waits for the
  // suggested pies, so the tab may still show itself as loading after the trace has ended.
  useFinishEquityPortfolioTabLoad(isInitiallyLoading, shouldRetry);
  return { layout, shouldRetry, isInitiallyLoading: isInitiallyLoading || isEmptyStateLoading };
}
