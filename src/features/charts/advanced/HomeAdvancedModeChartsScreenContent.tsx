import { useEffect, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { runAfterInteractions } from '@/core/layout/interactions';
import { useBoundScreenOpener, useIsDetached, useLayoutRoute } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { HomeAdvancedModeChartsContainer } from '../HomeAdvancedModeChartsContainer';
import { homeAdvancedModeChartsInstrumentColumn } from '../homeAdvancedModeChartsScreen';
import { AdvancedChartOrientationLocker, type AdvancedChartOrientationLockerHandle } from './AdvancedChartOrientationLocker';
import { useOpenAdvancedChartTabWithTicker } from './useOpenAdvancedChartTabWithTicker';

const LEAST_TOP = 4;

export function HomeAdvancedModeChartsScreenContent({ ticker, navigation }: ScreenProps<{ ticker: string }>) {
  useOpenAdvancedChartTabWithTicker(ticker);
  useInstrumentBesideCharts(ticker, () => navigation?.goBack('max'));
  useValueDidUpdate(homeAdvancedModeChartsInstrumentColumn.useIsCollapsed(), (isCollapsed) =>
    AmplitudeLogger.logEvent(`modal-advanced-chart-instrument-details-${isCollapsed ? 'closed' : 'opened'}`),
  );
  const orientationLocker = useRef<AdvancedChartOrientationLockerHandle>(null);
  const ownLayerId = useLayoutRoute()?.place.layerId;
  useArchListener(appArch, 'closeAdvancedChartModalScreen', ({ layerId }) => {
    if (layerId === ownLayerId) orientationLocker.current?.close();
  });
  const { top, left, right, bottom } = useContainerSafeAreaInsets();
  return (
    <CoreView flex={1} paddingTop={top || LEAST_TOP} paddingLeft={left} paddingRight={right} paddingBottom={bottom}>
      <AdvancedChartOrientationLocker ref={orientationLocker} />
      <HomeAdvancedModeChartsContainer />
    </CoreView>
  );
}

/** Its page stands in the column beside the charts; where there is none, it doesn't cover them. */
function useInstrumentBesideCharts(ticker: string, leaveInstrument: () => void): void {
  const hasColumn = useIsDetached();
  const isOpened = useRef(false);
  const openInstrument = useBoundScreenOpener(instrumentScreen.open);
  const leave = useEventCallback(leaveInstrument);
  useEffect(() => {
    if (!hasColumn) {
      if (isOpened.current) leave();
      isOpened.current = false;
      return;
    }
    const params = { ticker, mode: 'trading', sourceUI: 'advanced-chart', shouldShowEnjoyingTheApp: false } as const;
    const opening = runAfterInteractions(async () => {
      isOpened.current = (await openInstrument(params, { behaviour: 'reset' })).ok;
    });
    return opening.cancel;
    // oxlint-disable-next-line react/exhaustive-deps -- of the instrument that the charts were opened for
  }, [hasColumn]);
}
