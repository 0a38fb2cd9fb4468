import { useEffect } from 'react';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useGetAllPriceAlerts } from '@/features/price-alerts/priceAlertEndpoints';
import { shouldShowPriceAlertDirection } from '@/features/price-alerts/priceAlertRules';
import { useAccountTradingType } from '@/store/customer/customer';
import type { AdvancedChartPriceAlerts } from './chartProtocol';

/** Tells which prices the customer is told of, by instrument: none while they don't want to see them here. */
export function AdvancedChartPriceAlertUpdatesListener({
  onPriceAlertsUpdated,
}: {
  onPriceAlertsUpdated: (alerts: AdvancedChartPriceAlerts) => void;
}) {
  const isOn = useLocalStorageValue(appLocalStorage, 'shouldShowPriceAlertsOnAdvancedViewCharts');
  const tradingType = useAccountTradingType();
  const { data } = useGetAllPriceAlerts(isOn ? {} : null);
  useEffect(() => {
    const alerts: AdvancedChartPriceAlerts = {};
    for (const alert of data ?? []) {
      if (alert.rule !== 'target') continue;
      const { id, instrumentCode, targetPrice, note = null } = alert;
      const direction = shouldShowPriceAlertDirection(getInstrument(instrumentCode), tradingType) ? alert.direction : null;
      (alerts[instrumentCode] ??= []).push({ id, targetPrice, direction, note });
    }
    onPriceAlertsUpdated(alerts);
  }, [data, tradingType, onPriceAlertsUpdated]);
  return null;
}
