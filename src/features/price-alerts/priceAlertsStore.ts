import { weakMapMemoize } from '@reduxjs/toolkit';
import { createAccountStore, createReader } from '@/core/util/stores';
import type { PriceAlert } from './priceAlertSchemas';

type ById = ReadonlyMap<string, PriceAlert>;

/** The price alerts of the account. The map and its records are replaced, never changed in place. */
export const usePriceAlertsStore = createAccountStore<{ byId: ById }>(() => ({ byId: new Map() }));

const change = (recipe: (byId: Map<string, PriceAlert>) => void): void =>
  usePriceAlertsStore.setState(({ byId }) => {
    const next = new Map(byId);
    recipe(next);
    return { byId: next };
  });

const toEntries = (alerts: readonly PriceAlert[]) => alerts.map((alert) => [alert.id, alert] as const);

export const replaceAllPriceAlerts = (alerts: readonly PriceAlert[]): void =>
  usePriceAlertsStore.setState({ byId: new Map(toEntries(alerts)) });

export const replacePriceAlertsForTicker = (ticker: string, alerts: readonly PriceAlert[]): void =>
  usePriceAlertsStore.setState(({ byId }) => ({
    byId: new Map([...[...byId].filter(([, alert]) => alert.instrumentCode !== ticker), ...toEntries(alerts)]),
  }));

export const addPriceAlert = (alert: PriceAlert): void => change((byId) => void byId.set(alert.id, alert));

/** Nothing happens to one that is gone: it may have fired meanwhile. */
export function updatePriceAlert(id: string, update: (alert: PriceAlert) => PriceAlert): void {
  const alert = getPriceAlert(id);
  if (alert) addPriceAlert(update(alert));
}

export const updatePriceAlertRefPrice = (id: string, refPrice: number): void =>
  updatePriceAlert(id, (alert) => (alert.rule === 'target' ? alert : { ...alert, refPrice }));

export const removePriceAlertById = (id: string): void => change((byId) => void byId.delete(id));

/** The newest first. */
export const comparePriceAlertsByTimeCreated = (a: PriceAlert, b: PriceAlert): number =>
  a.timeCreated === b.timeCreated ? 0 : b.timeCreated > a.timeCreated ? 1 : -1;

const listAll = weakMapMemoize((byId: ById): readonly PriceAlert[] => [...byId.values()].sort(comparePriceAlertsByTimeCreated));
const listForTicker = weakMapMemoize((byId: ById, ticker: string): readonly PriceAlert[] =>
  [...byId.values()].filter(({ instrumentCode }) => instrumentCode === ticker),
);

const read = createReader(usePriceAlertsStore);
/** All of the account, the newest first. */
export const [getAllPriceAlerts, useAllPriceAlerts] = read(({ byId }) => listAll(byId));
/** As far as they have been loaded. */
export const [getPriceAlertsForTicker, usePriceAlertsForTicker] = read(({ byId }, ticker: string) => listForTicker(byId, ticker));
export const [getPriceAlert, usePriceAlert] = read(({ byId }, id: string | undefined) => (id ? byId.get(id) : undefined));
