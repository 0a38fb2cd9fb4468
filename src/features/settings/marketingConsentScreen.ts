import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { MarketingConsentResponseSchema } from './marketingConsent';

const path = '/rest/customers/v1/marketing-consent';

/** "undetermined" until the customer has been asked. */
export const useGetMarketingConsent = createUseEndpoint({
  endpoint: {
    route: { name: 'getMarketingConsent', method: 'GET', path, response: MarketingConsentResponseSchema },
    interceptors: [LiveOnlyInterceptor],
  },
  globalCacheResetLevel: 1,
});

/** What the service may send that isn't about the customer's account. */
export const useSubmitMarketingConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitMarketingConsent',
      method: 'PUT',
      path,
      payload: { body: z.object({ notificationSettings: z.object({ email: z.boolean(), push: z.boolean().optional() }) }) },
      response: MarketingConsentResponseSchema,
    },
    options: { isIdempotent: true },
  },
  /** On record is whether, not by which of two ways: who had allowed one of them can't be told that the other is on. */
  async isDone({ body: { notificationSettings } }) {
    const before = useGetMarketingConsent.getData({})?.status;
    const now = await useGetMarketingConsent.execute({}, { staleAfterMs: 0 });
    if (!now.ok) return false;
    const isAllowed = Object.values(notificationSettings).includes(true);
    return isAllowed ? before !== 'positive' && now.data.status === 'positive' : now.data.status === 'negative';
  },
  // Without an answer, only the service knows what holds now.
  onWillExecute: () => ({ undo() {}, refetch: () => useGetMarketingConsent.execute({}, { staleAfterMs: 0 }) }),
  onDidExecute: (answer?: z.output<typeof MarketingConsentResponseSchema>) => answer && useGetMarketingConsent.setData({}, answer),
});

export const marketingConsentScreen = registerScreen({
  id: 'marketingConsent',
  header: { getLabel: (translate) => translate('create-customer.notifications-consent.title') },
  layouts: LayoutPresets.ShortModal(),
  onDidOpen: () => AmplitudeLogger.logEvent('marketing-consent-permissions-open'),
  content: lazy(() => import('./consents/MarketingConsentScreenContent').then((module) => module.MarketingConsentScreenContent)),
});
