import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

// Both stand among the settings

export const settingsTradingPreferencesScreen = registerScreen({
  id: 'settingsTradingPreferences',
  header: { getTitle: (translate) => translate('settings.item.trading-preferences') },
  content: lazy(() => import('./SettingsTradingPreferencesScreenContent').then((module) => module.SettingsTradingPreferencesScreenContent)),
});

/** Which positions are closed first when a CFD account's margin runs out. */
export const cfdStopOutStrategyScreen = registerScreen({
  id: 'cfdStopOutStrategy',
  header: { getTitle: (translate) => translate('settings.stop-out-strategy.title') },
  onDidOpen: () => AmplitudeLogger.logEvent('stop-out-strategy-open'),
  content: lazy(() => import('./CfdSettingsStopOutStrategyContent').then((module) => module.CfdSettingsStopOutStrategyContent)),
});
