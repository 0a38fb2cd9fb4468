import { useEffect } from 'react';
import { translate } from '@/core/l10n/translate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { showToast } from '@/core/ui/components/showToast';
import { round } from '@/core/util/rounding';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getOppositeTradingDirection } from '@/core/util/tradingDirection';
import type { ChartPriceAlertMessage } from '@/features/charts/chartPriceAlerts';
import type { AdvancedChartMessage, AdvancedChartPriceAlerts } from '@/features/charts/chartProtocol';
import { getInstrument, getTickerForUppercaseTicker } from '@/features/instruments/instrumentsStore';
import { useAccountTradingType } from '@/store/customer/customer';
import { shouldShowPriceAlertDirection } from '../alert-list/priceAlertRules';
import { cancelPriceAlert } from '../alert-list/removePriceAlerts';
import { useCreatePriceAlert, useEditPriceAlert, useGetAllPriceAlerts } from '../priceAlertEndpoints';
import { priceAlertScreen } from '../priceAlertScreen';
import { getPriceAlert } from '../priceAlertsStore';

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

// What the customer does to the lines of a chart.

type NewAlert = AdvancedChartMessage<'createPriceAlert'>['data'];

function createPriceAlertFromChart({ ticker, targetPrice, direction }: NewAlert): void {
  const instrument = getInstrument(getTickerForUppercaseTicker(ticker));
  if (targetPrice === null || !instrument) return;
  spawnSafe('A price alert from the chart', async () => {
    const body = {
      instrumentCode: instrument.ticker,
      rule: 'target',
      direction: getOppositeTradingDirection(direction ?? 'buy'),
      targetPrice: round(targetPrice, instrument.digitsPrecision),
      isRecurring: false,
      sourceUI: 'home-advanced-mode-chart-tradingview-context-menu',
    } as const;
    const result = await coverWhileSlow(useCreatePriceAlert.execute({ body }));
    if (!result.ok) return result.error.handle();
    // Its line may be switched off.
    showToast(translate('price-alert.created'));
  });
}

/** The line stays where it was let go while the service is asked; a refusal moves it back. */
export function changePriceAlertTargetPriceFromChart(id: string, targetPrice: number): void {
  const alert = getPriceAlert(id);
  const instrument = getInstrument(alert?.instrumentCode);
  if (alert?.rule !== 'target' || !instrument) return;
  const { instrumentCode, direction, isRecurring, rule, note } = alert;
  spawnSafe('Moving a price alert', async () => {
    const result = await useEditPriceAlert.execute({
      path: { id },
      body: {
        instrumentCode,
        direction,
        isRecurring,
        rule,
        targetPrice: round(targetPrice, instrument.digitsPrecision),
        alterRefPrice: false,
        note: note?.trim(),
      },
    });
    if (!result.ok) result.error.handle();
  });
}

export function onPriceAlertMessage({ type, data }: ChartPriceAlertMessage): void {
  switch (type) {
    case 'createPriceAlert':
      return createPriceAlertFromChart(data);
    case 'editPriceAlert':
      return void priceAlertScreen.open({ mode: 'edit', id: data.id });
    case 'cancelPriceAlert':
      return void coverWhileSlow(cancelPriceAlert(data.id));
    case 'changePriceAlertTargetPrice':
      return changePriceAlertTargetPriceFromChart(data.id, data.targetPrice);
  }
}
