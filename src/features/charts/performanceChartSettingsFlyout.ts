import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What a value chart shows besides the value. `chartId` is a pie's id, or that of the account's own chart. */
export const performanceChartSettingsFlyout = registerFlyout<{ chartId: string | number; sourceUI: string }>({
  id: 'performanceChartSettings',
  getLabel: (translate) => translate('label.chart-settings'),
  content: lazy(() =>
    import('./performance-chart/PerformanceChartSettingsFlyoutContent').then((module) => module.PerformanceChartSettingsFlyoutContent),
  ),
});
