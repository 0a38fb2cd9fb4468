import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createAppStore } from '@/core/util/stores';
import { getCustomerUuid } from '@/store/customer/customer';

const FlagsSchema = z.object({ isGeneralNewsSummaryVisible: z.boolean() });

export const useGetSocialFeatureFlags = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSocialFeatureFlags',
      method: 'GET',
      path: '/rest/social/v1/feature-flags',
      payload: {},
      response: z.object({ data: FlagsSchema }),
    },
    options: { retryAttempts: 2 },
  },
  persistence: { key: getCustomerUuid },
  options: { staleAfterMs: Infinity, garbageCollectAfterMs: Infinity },
});

export const useSocialFeatureFlagsStore = createAppStore<z.infer<typeof FlagsSchema>>(
  'Each log-in puts the customer’s own into it',
  () => ({
    isGeneralNewsSummaryVisible: true,
  }),
);

/** What the service says now counts from the next log-in on: nothing appears or goes while somebody reads. */
export async function loadSocialFeatureFlags(): Promise<void> {
  const known = useGetSocialFeatureFlags.getData({})?.data;
  if (known) useSocialFeatureFlagsStore.setState(known);
  await useGetSocialFeatureFlags.execute({}, { staleAfterMs: 0 });
}
