import { useMemo, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { translate as translateNow } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import type { PieId } from '@/core/schemas/pies';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { settings } from '@/core/util/buildSettings';
import { useEventCallback } from '@/core/util/hooks';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { ChartSettingsButton, PerformanceChartIntervalSelector } from '@/features/charts/ChartIntervalSelector';
import { PerformanceChart } from '@/features/charts/PerformanceChart';
import type { PerformanceChartFigures } from '@/features/charts/performanceChartFigures';
import { PerformanceChartHeaderStats } from '@/features/charts/PerformanceChartHeaderStats';
import { usePerformanceChartSettingState } from '@/features/charts/performanceChartSettings';
import { performanceChartSettingsFlyout } from '@/features/charts/performanceChartSettingsFlyout';
import { convertIsoDateToPerformanceChartTime } from '@/features/charts/performanceChartTime';
import { PieAnalysis } from '../pieAnalysis';
import type { PiePerformanceChartData } from '../piePerformanceEndpoint';
import { usePie, usePieAppreciationResult, usePieNetDeposit, usePieTotalValue } from '../pieStore';
import { usePiePerformanceChartSnapshotsForInterval } from './usePiePerformanceChartSnapshotsForInterval';

type Snapshot = PiePerformanceChartData['snapshots'][number];
const CHART_HEIGHT = 240;

const toFigures = ({ totalValue, netDeposit, result, resultCoef }: Omit<Snapshot, 'time'>): PerformanceChartFigures => ({
  ...{ totalValue, netDeposit, result },
  mwrr: resultCoef ?? null,
});

type Props = {
  pieId: PieId;
  /** The page rests while the customer holds a point of the chart. */
  onChartSelectionChanged: (selection: unknown) => void;
};

/** What the pie was worth, and what has come of it. */
export function PiePerformanceTab({ pieId, onChartSelectionChanged }: Props) {
  const translate = useTranslate();
  const [interval, setSelectedInterval] = useState<PerformanceChartInterval>('ALL');
  const [selection, setSelection] = useState<Omit<Snapshot, 'time'>>();
  const { data, isLoading, error, refresh } = usePiePerformanceChartSnapshotsForInterval(pieId, interval);
  const live = useLiveFigures(pieId, data?.liveResultCoef);
  const [showNetDeposits] = usePerformanceChartSettingState(pieId, 'showNetDeposits');
  const snapshots = useMemo(
    () =>
      data?.snapshots.map((snapshot) => ({
        value: snapshot.totalValue,
        secondValue: showNetDeposits ? snapshot.netDeposit : undefined,
        time: convertIsoDateToPerformanceChartTime(snapshot.time, ''),
        rawData: snapshot as Omit<Snapshot, 'time'>,
      })),
    [data, showNetDeposits],
  );
  const first = data?.snapshots[0];
  return (
    <CoreView paddingTop={10}>
      <PieOverviewHeaderStats pieId={pieId} selectedInterval={interval} chartSelection={selection} />
      <PerformanceChart
        chartKey={`pie-${pieId}`}
        interval={interval}
        snapshots={snapshots}
        reference={first && live && first.totalValue + live.netDeposit - first.netDeposit}
        livePoint={
          live && {
            value: live.totalValue,
            secondValue: showNetDeposits ? live.netDeposit : undefined,
            rawData: { ...live, resultCoef: live.mwrr },
          }
        }
        height={CHART_HEIGHT}
        isLoading={isLoading && !data}
        hasFailed={!!error}
        onRetry={() => void refresh()}
        onSelectionChanged={(point) => {
          setSelection(point);
          onChartSelectionChanged(point);
        }}
        title={translate('pie-chart.title')}
      />
      <CoreView marginHorizontal={20} marginVertical={10}>
        <PerformanceChartIntervalSelector selectedIntervalId={interval} onIntervalPress={setSelectedInterval}>
          <ChartSettingsButton onPress={performanceChartSettingsFlyout.useOpen(() => ({ chartId: pieId, sourceUI: 'pie' }))} />
        </PerformanceChartIntervalSelector>
      </CoreView>
      <Facts pieId={pieId} />
      <PieAnalysis pieId={pieId} />
    </CoreView>
  );
}

/** The figures of now. */
function useLiveFigures(pieId: PieId, liveResultCoef: number | null | undefined): PerformanceChartFigures | undefined {
  const totalValue = usePieTotalValue(pieId);
  const netDeposit = usePieNetDeposit(pieId) ?? 0;
  const result = usePieAppreciationResult(pieId) ?? 0;
  return useMemo(
    () => (totalValue === undefined ? undefined : { totalValue, netDeposit, result, mwrr: liveResultCoef ?? null }),
    [totalValue, netDeposit, result, liveResultCoef],
  );
}

type HeaderProps = { pieId: PieId; selectedInterval: PerformanceChartInterval; chartSelection: Omit<Snapshot, 'time'> | undefined };

/** Value and result above the pie's chart; they follow a finger on it. */
export function PieOverviewHeaderStats({ pieId, selectedInterval, chartSelection }: HeaderProps) {
  const { data, error } = usePiePerformanceChartSnapshotsForInterval(pieId, selectedInterval);
  const live = useLiveFigures(pieId, data?.liveResultCoef);
  const openInfo = useOpenPieValuesLearnMoreFlyout({
    title: 'pie-chart.info.title',
    message: 'pie-chart.info.description.v3',
    onOpenEventName: 'pie-overview-chart-info-opened',
    onButtonPressEventName: 'pie-overview-chart-info-learn-more-tapped',
  });
  return (
    <PerformanceChartHeaderStats
      chartId={pieId}
      selectedInterval={selectedInterval}
      chartSelection={chartSelection && toFigures(chartSelection)}
      realTimeSnapshot={live}
      showSkeletons={!data && !error}
      fadeValues={false}
      firstSnapshotResult={data?.snapshots[0]?.result}
      onInfoPress={openInfo}
      valueTestId="pie-value-currency-amount"
      sourceUI="pie"
    />
  );
}

type InfoProps = { title: string; message: string; onOpenEventName: string; onButtonPressEventName: string };

/** Explains the figures, and leads to more of it in the help centre. */
export const useOpenPieValuesLearnMoreFlyout = ({ title, message, onOpenEventName, onButtonPressEventName }: InfoProps) =>
  useEventCallback(() => {
    AmplitudeLogger.logEvent(onOpenEventName);
    void informationFlyout.open({
      title: translateNow(title),
      message: translateNow(message),
      textAlign: 'left',
      button: translateNow('UIControls.learnMore'),
      buttonType: 'secondary',
      isButtonDocked: true,
      onButtonPress() {
        AmplitudeLogger.logEvent(onButtonPressEventName);
        void openUrlInBrowser(settings.pieValuesArticleUrl);
      },
    });
  });

function Facts({ pieId }: { pieId: PieId }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const pie = usePie(pieId);
  const netDeposit = usePieNetDeposit(pieId) ?? 0;
  if (!pie) return null;
  const { gained, reinvested, inCash } = pie.dividendDetails;
  return (
    <CoreView paddingHorizontal={20}>
      <KeyValueItem.HorizontalV2 keyText={translate('pie.facts.net-deposit')} valueText={format(netDeposit)} />
      <KeyValueItem.HorizontalV2 keyText={translate('pie.facts.dividends')} valueText={format(gained)} />
      {gained > 0 && (
        <>
          <KeyValueItem.HorizontalV2 keyText={translate('pie.facts.dividends.reinvested')} valueText={format(reinvested)} />
          <KeyValueItem.HorizontalV2 keyText={translate('pie.facts.dividends.in-cash')} valueText={format(inCash)} />
        </>
      )}
    </CoreView>
  );
}
