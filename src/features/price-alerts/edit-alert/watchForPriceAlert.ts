import { useGetPriceAlertsEndpoint } from '../priceAlertEndpoints';
import type { PriceAlert } from '../priceAlertSchemas';
import { getAllPriceAlerts, getPriceAlert } from '../priceAlertsStore';

type Wanted = Pick<PriceAlert, 'instrumentCode' | 'rule' | 'direction' | 'isRecurring' | 'note'> & {
  targetPrice?: number;
  deviation?: number;
};

const fields = ['instrumentCode', 'rule', 'direction', 'isRecurring', 'note', 'targetPrice', 'deviation'] as const;
type Known = PriceAlert & Partial<Wanted> & { refPrice?: number };

/**
 * Call it before the write, and the result when no answer has come: whether the service has the alert all the same. Whoever was told
 * to try again would have it twice.
 */
export function watchForPriceAlert(wanted: Wanted, id?: string): () => Promise<boolean> {
  const known = new Set(getAllPriceAlerts().map((alert) => alert.id));
  const isAsWanted = (alert: Known) => fields.every((field) => (alert[field] || undefined) === (wanted[field] || undefined));
  const before: Known | undefined = getPriceAlert(id);
  // Then only the price that it measures from was to change.
  const oldRefPrice = before && isAsWanted(before) ? before.refPrice : undefined;
  return async () => {
    const served = await useGetPriceAlertsEndpoint.execute({ query: {} }, { staleAfterMs: 0 });
    const isIt = (alert: Known) =>
      (id === undefined ? !known.has(alert.id) : alert.id === id) &&
      isAsWanted(alert) &&
      (oldRefPrice === undefined || alert.refPrice !== oldRefPrice);
    return served.ok && served.data.some(isIt);
  };
}
