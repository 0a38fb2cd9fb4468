import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export const HomeAdvancedModeChartsScreenId = 'homeAdvancedModeCharts';
export const HomeAdvancedModeChartsScreenLayoutId = 'default';

/** Charts to work with: drawings, indicators, several instruments. */
export const homeAdvancedModeChartsScreen = registerScreen<{ ticker: string }>({
  id: HomeAdvancedModeChartsScreenId,
  header: { getTitle: (translate) => translate('advanced-chart.title') },
  layouts: LayoutPresets.SingleColumn([HomeAdvancedModeChartsScreenId]),
  content: lazy(() => import('./screens/HomeAdvancedModeChartsScreenContent').then((module) => module.HomeAdvancedModeChartsScreenContent)),
});
