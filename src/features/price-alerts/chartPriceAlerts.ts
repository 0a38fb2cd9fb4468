/*
 * Carries out what is done to alert lines on a chart: creating, opening, cancelling and dragging
 * them. The chart's handlers return at once, and requests run in the background with errors
 * handled there. Creating and dragging stop silently when the instrument isn't known.
 */
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { round } from '@/core/util/rounding';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getOppositeTradingDirection } from '@/core/util/tradingDirection';
import { getInstrument, getTickerForUppercaseTicker } from '@/features/instruments/instrumentsStore';
import { useCreatePriceAlert, useEditPriceAlert } from './priceAlertEndpoints';
import { priceAlertScreen } from './priceAlertScreen';
import { getPriceAlert } from './priceAlertsStore';
import { cancelPriceAlert } from './removePriceAlerts';

// What the customer does to the lines of a chart.

type NewAlert = {
  ticker: string;
  /**
   * With null nothing is created.
   */
  targetPrice: number | null;
  /** The side of the quote that the chart shows. */ direction: TradingDirection | null;
};

export function createPriceAlertFromChart({ ticker, targetPrice, direction }: NewAlert): void {
  // The chart's ticker may differ in case from the instrument's own, which is the one sent below.
  const instrument = getInstrument(getTickerForUppercaseTicker(ticker));
  if (targetPrice === null || !instrument) return;
  spawnSafe('A price alert from the chart', async () => {
    // The alert gets the direction opposite to the side shown, with "buy" assumed if the chart
    // names none. The price is cut to the instrument's digits: with two of them 1.23456 becomes
    // 1.23.
    const result = await useCreatePriceAlert.execute({
      body: {
        instrumentCode: instrument.ticker,
        rule: 'target',
        direction: getOppositeTradingDirection(direction ?? 'buy'),
        targetPrice: round(targetPrice, instrument.digitsPrecision),
        isRecurring: false,
        sourceUI: 'home-advanced-mode-chart-tradingview-context-menu',
      },
    });
    if (!result.ok) result.error.handle();
  });
}

export const editPriceAlertFromChart = (id: string): void => void priceAlertScreen.open({ mode: 'edit', id });

/**
 * The promise can be dropped, as the removal handles its own errors.
 */
export const cancelPriceAlertFromChart = (id: string): void => void cancelPriceAlert(id);

/** The line stays where it was let go while the service is asked; a refusal moves it back. */
export function changePriceAlertTargetPriceFromChart(id: string, targetPrice: number): void {
  const alert = getPriceAlert(id);
  const instrument = getInstrument(alert?.instrumentCode);
  // Only an alert with a target price has a line to move; percent alerts are left alone.
  if (alert?.rule !== 'target' || !instrument) return;
  // What a drag doesn't change is sent along with the new price, taken from the alert as it was
  // when the line was let go.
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
