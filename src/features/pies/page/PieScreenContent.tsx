import { useEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { equityPortfolioWsClient, getEquityPortfolioWsPieDetailsId } from '@/core/socket/portfolioRooms';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { ScrollMask, ScrollMaskDefaultScrollContentContainerStyle } from '@/core/ui/ScrollMask';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useColors } from '@/core/ui/theme';
import { useArchListener } from '@/core/util/arch';
import { useOnce } from '@/core/util/hooks';
import { usePerformanceChartSelection } from '@/features/charts/usePerformanceChartSelection';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { useFetchPie } from '../fetchPies';
import { pieArch } from '../pieArch';
import type { PieScreenParams } from '../pieScreen';
import { usePieSlicesWithPercentsOnly, useHasPie } from '../pieStore';
import { PieHoldingsList } from './PieHoldingsList';
import { type PieHoldingsTabHandle, PieHoldingsTab, PieHoldingsTabHeader } from './PieHoldingsTab';
import { PieInvestWithdrawButtons } from './PieInvestWithdrawButtons';
import { PiePerformanceTab } from './PiePerformanceTab';
import { PieScreenSkeleton } from './PieScreenSkeleton';

type Tab = 'holdings' | 'performance';
type Props = ScreenProps<PieScreenParams>;

/** From there on the pie and its holdings stand side by side. */
const TWO_COLUMNS = 700;

export function PieScreenContent(props: Props) {
  const { pieId, navigation } = props;
  const hasPie = useHasPie(pieId);
  // Also where all pies are known: this one may have been made on another device since.
  const { error, isLoading, refresh } = useFetchPie(pieId, useOnce(!hasPie));
  const wasThere = useRef(hasPie);
  wasThere.current ||= hasPie;
  const isGone = !hasPie && (wasThere.current || error?.type === 'PieNotFound');
  useEffect(() => {
    if (!isGone) return;
    // Who has just deleted it knows.
    if (!wasThere.current) error?.handle();
    navigation?.leave();
    // oxlint-disable-next-line react/exhaustive-deps -- once it is known
  }, [isGone]);
  if (hasPie) return <PiePage key={pieId} {...props} />;
  return error && !isGone ? <Retry isLoading={isLoading} onRetry={refresh} /> : <PieScreenSkeleton />;
}

function PiePage({ pieId, sourceUI, shouldOpenLinkInfo }: Props) {
  useJoinPieDetailsRoom(pieId);
  useFetchInstruments(pieId);
  const { width } = useContainerDimensions();
  const [tab, setTab] = useState<Tab>('holdings');
  const holdings = useRef<PieHoldingsTabHandle>(null);
  const holdingsBeside = useRef<ScrollViewInstance>(null);
  useArchListener(pieArch, 'switchPieTab', (event) => {
    if (event.pieId !== pieId) return;
    setTab(event.tab);
    if (!event.options?.scrollToInstrumentSectionInHoldingsTab) return;
    setTimeout(() => holdings.current?.scrollToInstrumentSection());
    holdingsBeside.current?.scrollTo({ y: 0, animated: !isMotionReduced() });
  });
  const { areContainerGesturesEnabled, onChartSelectionChanged } = usePerformanceChartSelection();
  const tabs = <Tabs tab={tab} onChange={setTab} />;
  const isWide = width >= TWO_COLUMNS;
  return (
    <CoreView flex={1} alignSelf="center" width="100%" maxWidth={800}>
      {isWide ? (
        <CoreView flex={1} flexDirection="row">
          <CoreScrollView
            flex={37}
            scrollEnabled={areContainerGesturesEnabled}
            contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle}
          >
            {tabs}
            {tab === 'performance' ? (
              <PiePerformanceTab {...{ pieId, onChartSelectionChanged }} />
            ) : (
              <PieHoldingsTabHeader {...{ pieId, sourceUI, shouldOpenLinkInfo }} marginBottom={20} />
            )}
          </CoreScrollView>
          <CoreScrollView ref={holdingsBeside} flex={43} contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle}>
            <PieHoldingsList pieId={pieId} />
          </CoreScrollView>
        </CoreView>
      ) : (
        <>
          {tabs}
          {tab === 'performance' ? (
            <CoreScrollView
              scrollEnabled={areContainerGesturesEnabled}
              contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle}
            >
              <PiePerformanceTab {...{ pieId, onChartSelectionChanged }} />
            </CoreScrollView>
          ) : (
            <PieHoldingsTab ref={holdings} {...{ pieId, sourceUI, shouldOpenLinkInfo }} />
          )}
        </>
      )}
      <ScrollMask paddingBottom={10}>
        <CoreView alignItems="center">
          <PieInvestWithdrawButtons pieId={pieId} sourceUI={sourceUI} containerWidth={Math.min(width, 520)} />
        </CoreView>
      </ScrollMask>
    </CoreView>
  );
}

/** Keeps all of the pie's figures current while mounted. */
export function useJoinPieDetailsRoom(pieId: number | undefined): void {
  equityPortfolioWsClient.useJoinRoom(pieId === undefined ? null : [getEquityPortfolioWsPieDetailsId(pieId)]);
}

function useFetchInstruments(pieId: number): void {
  const tickers = usePieSlicesWithPercentsOnly(pieId)
    .map(({ ticker }) => ticker)
    .join();
  useEffect(() => {
    if (tickers) void fetchInstrumentsByTickers(tickers.split(','));
  }, [tickers]);
}

function Tabs({ tab, onChange }: { tab: Tab; onChange: (tab: Tab) => void }) {
  const translate = useTranslate();
  const { text1, text2, widgetBackground } = useColors();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={10}>
      <TavoSegmentedControl
        segments={[
          { id: 'holdings', value: translate('pie.tab.holdings') },
          { id: 'performance', value: translate('pie.tab.performance') },
        ]}
        selectedSegmentId={tab}
        onValueChanged={onChange}
        activeTextColor={text1}
        inactiveTextColor={text2}
        segmentedControlProps={{ tintColor: widgetBackground }}
      />
    </CoreView>
  );
}
