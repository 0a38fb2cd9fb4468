/*
 * Loads the figures of one group of statistics and shows them in the shared summary view, as bars
 * only. The selection made from the summary determines the second request, which brings the rows.
 */
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Retry } from '@/core/ui/Retry';
import { useGetCompanyMoreStatsForPeriod, useGetCompanyStatsSummary } from '../companyDetails';
import { CompanyDetailsSummaryContentWrapper } from './CompanyDetailsSummaryContentWrapper';
import { useSummarySelection } from './useSummarySelection';

/**
 * The chart type is fixed on this screen, so there is no change to handle.
 */
const doNothing = () => {};

/** How the figures of one group went over the years. */
export function InstrumentStatsSummaryScreenContent({ ticker, type }: { ticker: string; type: string }) {
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetCompanyStatsSummary({ path: { type }, query: { ticker } });
  const { interval, period, props } = useSummarySelection(data);
  // Only an interval is needed here; `period` may still be undefined, unlike on the financials
  // screen, which waits for both.
  const rows = useGetCompanyMoreStatsForPeriod(interval ? { path: { type, interval: interval.id }, query: { ticker, period } } : null);
  // Takes over the whole screen only if there is no summary. A failure of the rows is passed down
  // and retried in place.
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (data?.length === 0) return <EmptyState />;
  return (
    <CompanyDetailsSummaryContentWrapper
      {...props}
      summary={data}
      financialsType={type}
      ticker={ticker}
      supportsSankeyCharts={false}
      chartType="bar"
      onChartTypeChange={doNothing}
      isLoading={isLoadingWithNoData}
      moreData={rows.data}
      isMoreDataLoading={rows.isLoadingWithNoData}
      onMoreDataRetry={rows.error ? rows.refresh : undefined}
    />
  );
}
