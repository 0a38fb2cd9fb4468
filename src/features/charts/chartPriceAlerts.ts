import type { ComponentType } from 'react';
import type { AdvancedChartMessage, AdvancedChartPriceAlerts } from './chartProtocol';

export type ChartPriceAlertMessage = AdvancedChartMessage<
  'createPriceAlert' | 'editPriceAlert' | 'cancelPriceAlert' | 'changePriceAlertTargetPrice'
>;

type ChartPriceAlerts = {
  /** Tells which lines to draw, whenever they change. */
  Listener: ComponentType<{ onPriceAlertsUpdated: (alerts: AdvancedChartPriceAlerts) => void }>;
  /** What the customer does to them. */
  onMessage: (message: ChartPriceAlertMessage) => unknown;
};

let priceAlerts: ChartPriceAlerts | undefined;

/** Called at start-up by the feature that the alerts belong to. */
export const setChartPriceAlerts = (next: ChartPriceAlerts): void => void (priceAlerts = next);
export const getChartPriceAlerts = (): ChartPriceAlerts | undefined => priceAlerts;
