import { createContext, useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CoreViewProps } from '@/core/ui/CoreView';
import type {
  CompanyDetailsBarChart,
  CompanyDetailsBarChartForInterval,
  CompanyDetailsRow,
  CompanyDetailsSankeyChartForInterval,
} from '../companyDetails';
import type { CompanyDetailsChartType } from './CompanyDetailsChartSwitch';

type Interval = CompanyDetailsBarChartForInterval | CompanyDetailsSankeyChartForInterval;
type OnLayout = CoreViewProps['onLayout'];

export type CompanyDetailsSummaryProps = {
  /** Nothing until it is known. */
  summary: readonly Interval[] | null;
  summarySelectedIndex: number;
  onSummarySelectedIndexChange: (index: number) => void;
  /** One for each interval. */
  selectedPeriods: readonly (string | undefined)[];
  onPeriodSelect: (period: string) => void;
  financialsType: string;
  ticker: string;
  supportsSankeyCharts: boolean;
  chartType: CompanyDetailsChartType;
  onChartTypeChange: (type: CompanyDetailsChartType) => void;
  isLoading: boolean;
  /** The figures of the selected period. */
  moreData?: readonly CompanyDetailsRow[] | null;
  isMoreDataLoading: boolean;
  /** Present when these figures couldn't be had. */
  onMoreDataRetry?: () => void;
};

type Chart =
  | { type: 'bar'; data: CompanyDetailsBarChart; onLayout?: OnLayout }
  | { type: 'sankey'; financialsType: string; period: string; interval: string; ticker: string; onLayout?: OnLayout };

export type CompanyDetailsSummaryHeader = {
  segments: { id: number; title: string }[];
  segmentsSelectedIndex: number;
  onSegmentsIndexChange: (index: number) => void;
  /** Absent where there is only one kind of chart. */
  onChangeChartType?: (type: CompanyDetailsChartType) => void;
  chart?: Chart;
};

export const CompanyDetailsSummaryHeaderContext = createContext<CompanyDetailsSummaryHeader | undefined>(undefined);

export function useCompanyDetailsSummaryHeaderContextValue(
  {
    summary,
    summarySelectedIndex,
    onSummarySelectedIndexChange,
    selectedPeriods,
    financialsType,
    ticker,
    supportsSankeyCharts,
  }: CompanyDetailsSummaryProps,
  chartType: CompanyDetailsChartType,
  setChartType: (type: CompanyDetailsChartType) => void,
  onLayout: OnLayout,
  selectedInterval: Interval | undefined,
): CompanyDetailsSummaryHeader {
  const translate = useTranslate();
  const segments = useMemo(() => (summary ?? []).map(({ title }, id) => ({ id, title: translate(title) ?? '' })), [summary, translate]);
  const period = selectedPeriods[summarySelectedIndex];
  const chart = useMemo((): Chart | undefined => {
    if (!selectedInterval) return undefined;
    if (chartType === 'sankey') {
      return period === undefined ? undefined : { type: 'sankey', financialsType, period, interval: selectedInterval.id, ticker, onLayout };
    }
    const data = 'barChart' in selectedInterval ? selectedInterval.barChart : undefined;
    return data && { type: 'bar', data, onLayout };
  }, [chartType, selectedInterval, period, financialsType, ticker, onLayout]);
  return useMemo(
    () => ({
      segments,
      segmentsSelectedIndex: summarySelectedIndex,
      onSegmentsIndexChange: onSummarySelectedIndexChange,
      onChangeChartType: supportsSankeyCharts ? setChartType : undefined,
      chart,
    }),
    [segments, summarySelectedIndex, onSummarySelectedIndexChange, supportsSankeyCharts, setChartType, chart],
  );
}
