import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createLimit } from '@/core/util/createLimit';
import { ensureCanCreatePriceAlerts } from './ensureCanCreatePriceAlerts';
import { type PriceAlertsPreferences, PriceAlertsPreferencesSchema } from './priceAlertSchemas';

const path = '/rest/v1/price-alerts/preferences';

/** Whether, and from which change on, the service makes alerts by itself. */
export const useGetPriceAlertPreferences = createUseEndpoint({
  endpoint: {
    route: { name: 'getPriceAlertPreferences', method: 'GET', path, response: PriceAlertsPreferencesSchema },
    interceptors: [
      async (_, context) =>
        ensureCanCreatePriceAlerts()
          ? context.continue()
          : context.err({ type: 'fe-error', statusCode: 403, info: { code: 'WrongReadyToTradeStatus' } }),
    ],
  },
  // Read without a hook for as long as the customer is logged in.
  options: { garbageCollectAfterMs: 'never' },
});

export const setPriceAlertPreferences = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setPriceAlertPreferences',
      method: 'PUT',
      path,
      payload: { body: PriceAlertsPreferencesSchema.pick({ threshold: true, volatilityAlertsEnabled: true }).partial() },
    },
    // The last choice is the one that holds.
    options: { isIdempotent: true, limit: createLimit(1) },
  },
  /** Told to try again, the customer would press a switch that has turned, and turn it back. */
  async isDone({ body }) {
    const now = await useGetPriceAlertPreferences.execute({}, { staleAfterMs: 0 });
    return now.ok && Object.entries(body).every(([name, value]) => now.data[name as keyof typeof body] === value);
  },
  // Shown at once; a refusal turns it back.
  onWillExecute: ({ body }) => useGetPriceAlertPreferences.updateData({}, (preferences) => void Object.assign(preferences, body)),
});

async function setPreference<Name extends 'threshold' | 'volatilityAlertsEnabled'>(
  name: Name,
  value: PriceAlertsPreferences[Name],
  eventProperty: string,
): Promise<void> {
  if (!ensureCanCreatePriceAlerts({ showAccountProgressIfNecessary: true })) return;
  if (useGetPriceAlertPreferences.getData({})?.[name] === value) return;
  const result = await setPriceAlertPreferences.execute({ body: { [name]: value } });
  if (!result.ok) return result.error.handle();
  AmplitudeLogger.logEvent('volatility-price-alerts-preferences-changed', { [eventProperty]: value });
}

export const setPriceAlertThreshold = (threshold: number): Promise<void> => setPreference('threshold', threshold, 'threshold');
export const setVolatilityPriceAlertsEnabled = (enabled: boolean): Promise<void> =>
  setPreference('volatilityAlertsEnabled', enabled, 'enabled');

/** Whether this customer may see the preferences at all. */
export const extractArePriceAlertPreferencesVisible = (preferences: PriceAlertsPreferences | null | undefined): boolean =>
  preferences?.showPreferences === true;
