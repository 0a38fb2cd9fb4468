import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

export const instrumentPriceAlertsScreen = registerScreen<{ ticker: string; instrumentSourceUI: string }>({
  id: 'instrumentPriceAlerts',
  header: {
    getTitle(translate, { ticker }) {
      const instrument = getInstrument(ticker)?.shortName;
      return instrument ? translate('price-alerts-details.title', { instrument }) : translate('price-alerts.title');
    },
  },
  layouts: LayoutPresets.ShortModal(),
  persistableParams: ['ticker', 'instrumentSourceUI'],
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-price-alerts-screen-open', { ticker }),
  content: lazy(() => import('./InstrumentPriceAlertsScreenContent').then((module) => module.InstrumentPriceAlertsScreenContent)),
});
