/*
 * Shows a company's financial statements: a tag for each when there are several, and the charts
 * and rows of the chosen one below. The picked statement and chart type are matched against the
 * loaded data on each render, so a pick that isn't available falls back to the first one that is.
 * Data runs in one direction: statement, chart group, summary, then interval and period, which
 * finally determine the request for the rows.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { useGetCompanyFinancials, useGetCompanyFinancialsForPeriod } from '../companyDetails';
import type { CompanyDetailsChartType } from './CompanyDetailsChartSwitch';
import { CompanyDetailsSummaryContentWrapper } from './CompanyDetailsSummaryContentWrapper';
import type { InstrumentFinancialsParams } from './companyScreens';
import { getCompanyTitle } from './getCompanyTitle';
import { useSummarySelection } from './useSummarySelection';

/** What a company earned, owns and owes. */
export function InstrumentFinancialsScreenContent({
  ticker = '',
  selectedFinancialsType,
  selectedChartPeriodId,
}: InstrumentFinancialsParams) {
  const translate = useTranslate();
  // The parameter only sets the starting value; a change to it while the screen stays mounted has
  // no effect.
  const [pickedId, setPickedId] = useState(selectedFinancialsType);
  const [pickedChartType, setPickedChartType] = useState<CompanyDetailsChartType>('bar');
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetCompanyFinancials({ query: { ticker } });
  // Drops statements without a title to show or without a filled chart. The result is undefined
  // before the data arrives, and only an empty list leads to the empty state below.
  const statements = data?.filter(
    ({ title, charts }) => getCompanyTitle(translate, title) && charts.some((chart) => chart.data.length > 0),
  );
  const statement = statements?.find(({ id }) => id === pickedId) ?? statements?.[0];
  const charts = statement?.charts.filter((chart) => chart.data.length > 0);
  // The pick itself isn't changed by the fallback. With 'sankey' picked, a statement that only has
  // bars shows bars, and the next one with a Sankey chart shows that again.
  const group = charts?.find(({ type }) => type === pickedChartType) ?? charts?.[0];
  const summary = group?.data ?? null;
  const { interval, period, props } = useSummarySelection(summary, selectedChartPeriodId);
  // Interval and period are known only once the statements have loaded, so null is passed until
  // then.
  const rows = useGetCompanyFinancialsForPeriod(
    statement && interval && period !== undefined
      ? { path: { type: statement.id, interval: interval.id }, query: { ticker, period } }
      : null,
  );

  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (statements?.length === 0) return <EmptyState />;
  // The wrapper gets the type of the group that is really drawn, not the picked one, so the chart
  // switch agrees with the chart after a fallback.
  return (
    <CoreView flex={1}>
      {statements && statements.length > 1 && (
        <TagsHorizontalList
          tags={statements.map(({ id, title }) => ({ id, props: { text: getCompanyTitle(translate, title) } }))}
          selectedTagId={statement?.id}
          scrollToSelectedTag
          onTagPress={({ id }) => setPickedId(id)}
        />
      )}
      <CompanyDetailsSummaryContentWrapper
        {...props}
        summary={summary}
        financialsType={statement?.id ?? ''}
        ticker={ticker}
        supportsSankeyCharts={!!charts?.some(({ type }) => type === 'sankey')}
        chartType={group?.type ?? pickedChartType}
        onChartTypeChange={setPickedChartType}
        isLoading={isLoadingWithNoData}
        moreData={rows.data}
        isMoreDataLoading={rows.isLoadingWithNoData}
        onMoreDataRetry={rows.error ? rows.refresh : undefined}
      />
    </CoreView>
  );
}
