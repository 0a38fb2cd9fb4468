import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** How an instrument's chart is drawn: as a line or as candles, and how much time each covers. */
export const instrumentLightweightChartSettingsFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentLightweightChartSettings',
  header: { getTitle: (translate, _props, presentation) => (presentation === 'modal' ? translate('label.chart-settings') : undefined) },
  getLabel: (translate) => translate('label.chart-settings'),
  content: lazy(() =>
    import('./InstrumentLightweightChartSettingsFlyoutContent').then((module) => module.InstrumentLightweightChartSettingsFlyoutContent),
  ),
});
