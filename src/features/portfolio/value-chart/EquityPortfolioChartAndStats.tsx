/*
 * Combines the account's headline figures, its performance chart and the interval selector. The
 * interval lives in the portfolio tab store and decides which snapshots are read; a live point is
 * laid over them. A point held on the chart goes into local state, from which the header takes its
 * figures, and on to the parent. The setting for net deposits shapes both the snapshots and the
 * live point.
 */
import { useMemo, useRef, useState } from 'react';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { ChartSettingsButton, PerformanceChartIntervalSelector } from '@/features/charts/ChartIntervalSelector';
import { PerformanceChart } from '@/features/charts/PerformanceChart';
import { PerformanceChartHeaderStats } from '@/features/charts/PerformanceChartHeaderStats';
import { usePerformanceChartSettingState } from '@/features/charts/performanceChartSettings';
import { performanceChartSettingsFlyout } from '@/features/charts/performanceChartSettingsFlyout';
import { useFiguresAreOldSince } from '@/store/account/accountTradingData';
import { setAndStoreChartInterval, useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { useEquityPortfolioChartRealTimeSelection } from '../invest/equityPortfolioTab';
import { type EquityPortfolioChartSnapshot, EquityPortfolioChartHeight, EquityPortfolioChartId } from '../portfolioChartRecords';
import { convertPortfolioSnapshotToChartSnapshot, useEquityPortfolioChartEndpointResult } from '../portfolioChartSnapshots';

/**
 * Held as a minimum, so that shorter figures do not pull the chart up while taller ones can still
 * grow. The skeleton counts on the same 78.
 */
const STATS_HEIGHT = 78;
export type EquityPortfolioChartAndStatsProps = Pick<CoreViewProps, MarginKey> & {
  /** The list rests while the customer holds a point of the chart. */
  onChartSelectionChanged?: (selection: unknown) => void;
};

/** What the account is worth and how it got there. The figures follow a finger on the chart. */
export function EquityPortfolioChartAndStats({ onChartSelectionChanged, ...margins }: EquityPortfolioChartAndStatsProps) {
  const translate = useTranslate();
  const interval = useEquityPortfolioTabStore((state) => state.selectedChartInterval);
  const { data, isLoading, error, refresh } = useEquityPortfolioChartEndpointResult(interval);
  // Null is passed on until the data has arrived.
  const livePoint = useEquityPortfolioChartRealTimeSelection(data?.liveDataPointMWRR ?? null);
  const [selection, setSelection] = useState<Omit<EquityPortfolioChartSnapshot, 'time' | 'portfolioValue'>>();
  const [showNetDeposits] = usePerformanceChartSettingState(EquityPortfolioChartId, 'showNetDeposits');
  // Holding a point renders this component again with each move. The memo keeps the same converted
  // array meanwhile, and builds a new one only for new data or a changed setting.
  const snapshots = useMemo(
    () => data?.snapshots.map((snapshot) => convertPortfolioSnapshotToChartSnapshot(snapshot, showNetDeposits)),
    [data, showNetDeposits],
  );
  // Undefined while there is no data or the interval has no snapshots; the chart then gets no
  // reference. Otherwise the reference is the starting value moved by the deposits made since.
  // Starting at 1000 with 800 paid in, and with 900 paid in now, it is 1000 + 900 - 800 = 1100, so
  // a live value of 1150 stands 50 above it. A missing net deposit counts as 0.
  const first = data?.snapshots[0];
  // The same interval is read again all the time. One that is new has nothing at first, and only then begins to load.
  const readInterval = useRef(interval);
  // Remembers the last interval that was read to its end. The check for data covers the moment
  // before loading starts, when isLoading is still false and the new interval would be taken as
  // read. The assignment comes before the header is rendered, so the fade ends in the same render
  // in which the data is complete.
  if (data && !isLoading) readInterval.current = interval;
  // Skeletons and the loading state show only while there is no data, so a refresh leaves the old
  // figures and the chart in place. The useOpen calls among the props are hooks, so nothing above
  // may return early and they must not become conditional.
  return (
    <CoreView {...margins}>
      <CoreView minHeight={STATS_HEIGHT}>
        <PerformanceChartHeaderStats
          chartId={EquityPortfolioChartId}
          selectedInterval={interval}
          chartSelection={selection}
          realTimeSnapshot={livePoint}
          showSkeletons={!data && !error}
          fadeValues={!!data && readInterval.current !== interval}
          firstSnapshotResult={data?.snapshots[0]?.result}
          onInfoPress={infoFlyout.useOpen(() => ({ text: translate('portfolio.value.info') }))}
          valueTestId="portfolio-value"
          sourceUI="portfolio"
        />
        <Age />
      </CoreView>
      <PerformanceChart
        chartKey="portfolio"
        interval={interval}
        snapshots={snapshots}
        reference={first && livePoint && first.totalValue + (livePoint.netDeposit ?? 0) - (first.netDeposit ?? 0)}
        livePoint={
          livePoint && {
            value: livePoint.totalValue,
            secondValue: showNetDeposits ? livePoint.netDeposit : undefined,
            rawData: livePoint as EquityPortfolioChartSnapshot,
          }
        }
        height={EquityPortfolioChartHeight}
        isLoading={isLoading && !data}
        hasFailed={!!error}
        onRetry={refresh}
        onSelectionChanged={(point) => {
          // The state feeds the header and the callback lets the parent react; both get the same
          // point, so the two cannot disagree about whether one is held.
          setSelection(point);
          onChartSelectionChanged?.(point);
        }}
      />
      <CoreView marginHorizontal={20} marginTop={10} marginBottom={14}>
        <PerformanceChartIntervalSelector selectedIntervalId={interval} onIntervalPress={setAndStoreChartInterval}>
          <ChartSettingsButton
            onPress={performanceChartSettingsFlyout.useOpen(() => ({ chartId: EquityPortfolioChartId, sourceUI: 'portfolio' }))}
          />
        </PerformanceChartIntervalSelector>
      </CoreView>
    </CoreView>
  );
}

/** While nothing new comes in. */
function Age() {
  // An empty result renders no text. Being a component of its own, it can update its age without
  // rendering the chart again.
  const asOf = useAsOf(useFiguresAreOldSince());
  return (
    asOf && (
      <CoreText.DescriptionStrong lineHeight="compact" color="warning" marginHorizontal={20}>
        {asOf}
      </CoreText.DescriptionStrong>
    )
  );
}
