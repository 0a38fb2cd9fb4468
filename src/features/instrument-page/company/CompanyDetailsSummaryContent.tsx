/*
 * Draws the scrolling body of a company's figures: a header with segments and a bar or Sankey
 * chart, a strip of period tags, and the rows of the selected period. The outer component computes
 * the header state and hands it down through a context; only the chart type travels beside it as a
 * prop. The Sankey chart loads its own data for one period, while the rows, their loading state
 * and their retry come from the caller. Pressing a period tag only reports the period through
 * `onPeriodSelect`, and the new selection comes back as props.
 */
import { useContext, useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Tag, type TagProps } from '@/core/ui/Tag';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { type CompanyDetailsRow, extractHasSankeyChartData, useGetCompanySankeyChartForPeriod } from '../companyDetails';
import { CompanyDetailsBarChartItem } from './CompanyDetailsBarChartItem';
import { CompanyDetailsChartSwitch } from './CompanyDetailsChartSwitch';
import { CompanyDetailsRowItem } from './CompanyDetailsRowItem';
import {
  CompanyDetailsSummaryHeaderContext,
  type CompanyDetailsSummaryHeader,
  type CompanyDetailsSummaryProps,
  useCompanyDetailsSummaryHeaderContextValue,
} from './companySummary';
import { CompanyDetailsSankeyChartHeight, CompanyDetailsSummaryContentPresets } from './companySummaryPresets';
import { SankeyDiagram, SankeyDiagramSkeleton } from './SankeyDiagram';

/**
 * The loading skeletons in the wrapper read the same presets, so a size changed there moves both
 * the content and its placeholder.
 */
const { PeriodTagWidth, MarginBetweenPeriodTags, PeriodsVerticalPadding, SegmentTag } = CompanyDetailsSummaryContentPresets;

/** Figures of a company: a chart over the periods, and the rows of one of them. */
export function CompanyDetailsSummaryContent({
  onReadyForPresentation,
  ...props
}: CompanyDetailsSummaryProps & { onReadyForPresentation: () => void }) {
  const { summary, summarySelectedIndex, selectedPeriods, onPeriodSelect, chartType, onChartTypeChange } = props;
  // Undefined without a summary or when the index points past its end. The tag strip is then left
  // out, as it is for an interval without periods.
  const interval = summary?.[summarySelectedIndex];
  const header = useCompanyDetailsSummaryHeaderContextValue(props, chartType, onChartTypeChange, undefined, interval);
  // Tells the wrapper after the first commit that the content is mounted. It would run again if
  // the callback changed identity, so the callback should be a stable one.
  useEffect(onReadyForPresentation, [onReadyForPresentation]);
  return (
    <CoreScrollView>
      <CompanyDetailsSummaryHeaderContext value={header}>
        <Header chartType={chartType} />
      </CompanyDetailsSummaryHeaderContext>
      <CoreView alignSelf="flex-end" maxWidth="100%" marginVertical={PeriodsVerticalPadding}>
        {!!interval?.periods?.length && (
          <TagsHorizontalList
            // Starts at the selected one, also of another interval.
            key={interval.id}
            TagComponent={PeriodTag}
            tags={interval.periods.map((period) => ({ id: period, props: { text: period } }))}
            selectedTagId={selectedPeriods[summarySelectedIndex]}
            scrollToSelectedTag
            marginBetweenTags={MarginBetweenPeriodTags}
            onTagPress={({ id }) => onPeriodSelect(id)}
          />
        )}
      </CoreView>
      <Rows rows={props.moreData} isLoading={props.isMoreDataLoading} onRetry={props.onMoreDataRetry} />
    </CoreScrollView>
  );
}

/**
 * Defined at module level because a component created during rendering would be a new type each
 * time, and React would remount the tags. `style` comes after the spread and so replaces a style
 * passed in.
 */
const PeriodTag = (props: TagProps) => <Tag.Large {...props} style={{ minWidth: PeriodTagWidth }} />;

function Header({ chartType }: Pick<CompanyDetailsSummaryProps, 'chartType'>) {
  const header = useContext(CompanyDetailsSummaryHeaderContext);
  const height = useHeightWithText(SegmentTag.Height, 20);
  // Both hooks stand above this return, since React needs the same hooks in the same order on each
  // render.
  if (!header) return null;
  const { segments, segmentsSelectedIndex, onSegmentsIndexChange, onChangeChartType, chart } = header;
  // The control works with string ids, so numbers are converted on the way in and back on the way
  // out. The selected id is made from an index, so a segment is highlighted only if its `id`
  // equals that index: index 1 selects the segment with id "1".
  return (
    <>
      <CoreRow
        gap={10}
        paddingHorizontal={DefaultScrollViewPadding}
        paddingTop={SegmentTag.ContainerPaddingTop}
        paddingBottom={SegmentTag.ContainerPaddingBottom}
      >
        <CoreView flex={1}>
          {segments.length > 1 && (
            <TavoSegmentedControl
              segments={segments.map(({ id, title }) => ({ id: String(id), value: title }))}
              selectedSegmentId={String(segmentsSelectedIndex)}
              onValueChanged={(id) => onSegmentsIndexChange(Number(id))}
              style={{ height }}
            />
          )}
        </CoreView>
        {onChangeChartType && <CompanyDetailsChartSwitch chartType={chartType} onChartTypePress={onChangeChartType} />}
      </CoreRow>
      {chart?.type === 'bar' && <CompanyDetailsBarChartItem barChart={chart.data} onLayout={chart.onLayout} />}
      {chart?.type === 'sankey' && <SankeyChart {...chart} />}
    </>
  );
}

type SankeyChartProps = Extract<CompanyDetailsSummaryHeader['chart'], { type: 'sankey' }>;

function SankeyChart({ financialsType, interval, ticker, period, onLayout }: SankeyChartProps) {
  // Takes off the margin on both sides, because the diagram needs its width as a number. A
  // container of 390 with a padding of 20 would leave 350.
  const width = useContainerDimensions().width - 2 * DefaultScrollViewPadding;
  const { data, error, isLoading, refresh } = useGetCompanySankeyChartForPeriod({
    path: { type: financialsType, interval },
    query: { ticker, period },
  });
  // The order of the cases matters. A chart that can be drawn comes first and stays even if
  // `error` is set as well; data without a chart gives the empty state only when there is no
  // error, and the skeleton is left for having neither. The box has the same height in all four
  // cases, so the content below doesn't jump.
  return (
    <CoreView height={CompanyDetailsSankeyChartHeight} marginHorizontal={DefaultScrollViewPadding} onLayout={onLayout}>
      {extractHasSankeyChartData(data) ? (
        <SankeyDiagram chart={data} width={width} height={CompanyDetailsSankeyChartHeight} />
      ) : error ? (
        <Retry onRetry={refresh} isLoading={isLoading} />
      ) : data ? (
        <EmptyState />
      ) : (
        <SankeyDiagramSkeleton height={CompanyDetailsSankeyChartHeight} />
      )}
    </CoreView>
  );
}

type RowsProps = { rows: readonly CompanyDetailsRow[] | null | undefined; isLoading: boolean; onRetry?: () => void };

function Rows({ rows, isLoading, onRetry }: RowsProps) {
  const translate = useTranslate();
  // Another period mostly has the same rows: they keep their places while it loads.
  const latest = useRef<readonly CompanyDetailsRow[]>([]);
  // Written while rendering and not in an effect, so that the filter below already sees the rows
  // of this very render. Missing `rows` leave the earlier ones in place.
  if (rows) latest.current = rows;
  // Retry appears only when there are no rows to show. The callers pass `onRetry` just when their
  // request has an error, so its presence stands for the failure.
  if (onRetry && !rows) return <Retry onRetry={onRetry} isLoading={isLoading} flex="unset" paddingVertical={20} />;
  // An interval without periods has none.
  const shown = rows || isLoading ? latest.current.filter(({ title }) => translate(title)) : [];
  // Rows whose title has no translation are already filtered out, so the last one is found in
  // `shown` and not in `rows`: of 5 rows with 1 dropped, index 3 is the last. While new rows load,
  // the old ones are drawn with `loading` set; on the very first load there are none to draw.
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding}>
      {shown.map((row, index) => (
        <CompanyDetailsRowItem key={row.title} row={row} variant="compact" loading={!rows} isLast={index === shown.length - 1} />
      ))}
    </CoreView>
  );
}
