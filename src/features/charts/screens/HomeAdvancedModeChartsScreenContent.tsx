import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useOrientationLock } from '@/core/layout/orientation';
import { useIsFocused } from '@/core/layout/screenFocus';
import { CoreView } from '@/core/ui/CoreView';
import { HomeAdvancedModeChartsContainer } from '../HomeAdvancedModeChartsContainer';
import { useOpenAdvancedChartTabWithTicker } from '../useOpenAdvancedChartTabWithTicker';

export function HomeAdvancedModeChartsScreenContent({ ticker }: { ticker: string }) {
  useOpenAdvancedChartTabWithTicker(ticker);
  useOrientationLock(useIsFocused() ? 'UNLOCK' : undefined);
  const { left, right, bottom } = useContainerSafeAreaInsets();
  return (
    <CoreView flex={1} paddingLeft={left} paddingRight={right} paddingBottom={bottom}>
      <HomeAdvancedModeChartsContainer />
    </CoreView>
  );
}
