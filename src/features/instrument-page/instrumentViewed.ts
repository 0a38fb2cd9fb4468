import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { ensureCanCreatePriceAlerts } from '@/features/price-alerts/ensureCanCreatePriceAlerts';
import { useGetPriceAlertPreferences } from '@/features/price-alerts/priceAlertPreferences';
import { getPriceAlertsForTicker } from '@/features/price-alerts/priceAlertsStore';
import { addRecentlyViewedInstrument } from '@/features/search/recentlyViewedInstruments';
import { getPendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { getHasPositionsForInstrument } from '@/store/account/positions';
import { getAccountTradingType } from '@/store/customer/customer';

/** Whether the service would make an alert of its own: only for what the customer watches without having a stake in it. */
function mayTriggerSystemPriceAlert(ticker: string): boolean {
  const category = getInstrument(ticker)?.category;
  return (
    (category === 'CFD' || category === 'CRYPTO') &&
    category === getAccountTradingType() &&
    !getPriceAlertsForTicker(ticker)?.length &&
    ensureCanCreatePriceAlerts() &&
    useGetPriceAlertPreferences.getData({})?.volatilityAlertsEnabled === true &&
    !getHasPositionsForInstrument(ticker) &&
    getPendingOrdersForInstrument(ticker, { sorted: false }).length === 0
  );
}

const refuseUnnecessary: Interceptor = async ({ query }, context) =>
  mayTriggerSystemPriceAlert(String(query?.ticker))
    ? context.continue()
    : context.err({ type: 'fe-error', statusCode: 403, info: { code: 'UnnecessaryAction' } });

/** Tells the service that an instrument is being looked at. */
export const logInstrumentViewedEndpoint = createEndpoint({
  access: 'write',
  route: {
    name: 'logInstrumentViewed',
    method: 'POST',
    path: '/rest/v1/system-price-alerts/trigger/instrument-viewed',
    payload: { query: { ticker: z.string() } },
  },
  options: { isIdempotent: true },
  interceptors: [refuseUnnecessary],
});

/** From where a customer who looks for something comes. All others bring them back to what they know. */
export const AddInstrumentToRecentsBySourceUI: Readonly<Record<string, boolean>> = {
  'featured-list': true,
  'instrument-list-screen': true,
  'instrument-preview-list': true,
  'pie-instruments-bar': true,
  search: true,
};

/** Once for each opening of its page. */
export function noteInstrumentViewed(ticker: string, sourceUI: string): void {
  if (AddInstrumentToRecentsBySourceUI[sourceUI]) addRecentlyViewedInstrument(ticker);
  void logInstrumentViewedEndpoint.execute({ query: { ticker } });
}
