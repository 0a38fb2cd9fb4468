import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { Loader } from '@/core/ui/Loader';
import { ensureCanCreatePriceAlerts } from '@/features/price-alerts/ensureCanCreatePriceAlerts';
import { useGetPriceAlertPreferences } from '@/features/price-alerts/priceAlertPreferences';
import { useAccountTradingType } from '@/store/customer/customer';
import { CfdAccountSettings } from './CfdAccountSettings';
import { CryptoAccountSettings, InvestAccountSettings } from './InvestAccountSettings';

/** What suits the current account. */
export function SettingsTradingPreferencesScreenContent() {
  const { bottom } = useContainerSafeAreaInsets();
  const tradingType = useAccountTradingType();
  // Who may have none would be offered to try again for ever.
  const preferences = useGetPriceAlertPreferences(ensureCanCreatePriceAlerts() ? {} : null);
  useEffect(() => AmplitudeLogger.logEvent('trading-preferences-opened', {}), []);
  if (preferences.isLoadingWithNoData) return <Loader indicatorSize="large" />;
  const Settings = tradingType === 'CFD' ? CfdAccountSettings : tradingType === 'CRYPTO' ? CryptoAccountSettings : InvestAccountSettings;
  return (
    <CoreScrollView contentContainerStyle={{ paddingBottom: bottom }} testID="settings-trading-preferences-screen">
      <Settings preferences={preferences.data} />
      {preferences.error && !preferences.data && <Missing of={[preferences]} flex="unset" paddingVertical={20} />}
    </CoreScrollView>
  );
}
