import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayout } from '@/core/layout/windowThresholds';
import { isTablet } from '@/platform/device';

/** What there is room for. In a wide window, as on a tablet, people have a keyboard of their own. */
export function usePriceAlertScreenLayout() {
  const window = useWindowDimensions();
  return {
    showCompactContent: window.height < 690,
    showSuggestions: window.height >= 610,
    showNativeKeyboard: isTablet() || getWindowSupportsTabletLayout(window) || window.height < 568,
  };
}
