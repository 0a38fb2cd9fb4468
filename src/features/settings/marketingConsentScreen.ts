import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { MarketingConsentResponseSchema } from '@/core/schemas/marketingConsent';

/** What the service may send that isn't about the customer's account. */
export const useSubmitMarketingConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitMarketingConsent',
      method: 'PUT',
      path: '/rest/customers/v1/marketing-consent',
      payload: { body: z.object({ notificationSettings: z.object({ email: z.boolean(), push: z.boolean().optional() }) }) },
      response: MarketingConsentResponseSchema,
    },
  },
});

export const marketingConsentScreen = registerScreen({
  id: 'marketingConsent',
  header: { getLabel: (translate) => translate('marketing-consent.title') },
  layouts: LayoutPresets.ShortModal(),
  onDidOpen: () => AmplitudeLogger.logEvent('marketing-consent-permissions-open'),
  content: lazy(() => import('./screens/MarketingConsentScreen').then((module) => module.MarketingConsentScreen)),
});
