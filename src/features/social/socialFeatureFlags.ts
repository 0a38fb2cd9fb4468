/*
 * Fetches the customer's feature flags, keeps them on the device by customer, and offers them to
 * the app through a store. The answer of the service goes to the storage alone, and the store is
 * filled from the storage by loadSocialFeatureFlags.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { createAppStore } from '@/core/util/stores';
import { getCustomerUuid } from '@/store/customer/customer';

const FlagsSchema = z.object({ isGeneralNewsSummaryVisible: z.boolean() });

/** Beyond log-outs, after which each customer's next log-in reads it. */
const storage = new LocalStorageClient({
  socialFeatureFlagsByCustomer: createLocalStorageMap('document-dir', FlagsSchema),
});

export const useGetSocialFeatureFlags = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSocialFeatureFlags',
      method: 'GET',
      path: '/rest/social/v1/feature-flags',
      response: z.object({ data: FlagsSchema }),
    },
    options: { retryAttempts: 2 },
  },
  // Without a customer there is no key to file the answer under, and it is dropped.
  writeTo({ data }) {
    const uuid = getCustomerUuid();
    if (uuid) void storage.update('socialFeatureFlagsByCustomer', ({ value }) => void (value[uuid] = data));
  },
  options: { staleAfterMs: Infinity, garbageCollectAfterMs: Infinity },
});

/**
 * Used until an answer has been stored for this customer, so the summary is visible at a first
 * log-in.
 */
const unknown: z.infer<typeof FlagsSchema> = { isGeneralNewsSummaryVisible: true };
export const useSocialFeatureFlagsStore = createAppStore('Each log-in puts the customer’s own into it', () => unknown);

/** What the service says now counts from the next log-in on: nothing appears or goes while somebody reads. */
export async function loadSocialFeatureFlags(): Promise<void> {
  // Has to come before the request: afterwards the storage could already hold the new answer, and
  // the store would change at once.
  useSocialFeatureFlagsStore.setState(storage.get('socialFeatureFlagsByCustomer')[getCustomerUuid() ?? ''] ?? unknown);
  // Overrides the endpoint's endless staleness, under which an answer already held would do.
  await useGetSocialFeatureFlags.execute({}, { staleAfterMs: 0 });
}
