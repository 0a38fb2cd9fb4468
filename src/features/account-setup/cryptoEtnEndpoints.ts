import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';
import { Time } from '@/core/util/time';
import { getCustomerId } from '@/store/customer/customer';
import {
  ComplexInstrumentAppropriatenessTestTypeStatusSchema,
  useGetComplexInstrumentsPendingAppropriatenessTests,
} from './complexInstrumentsEndpoints';

const ConsentStatusSchema = z.object({ accepted: z.boolean() });
type ConsentStatus = z.infer<typeof ConsentStatusSchema>;

/** It may also be given on another device. */
const untilAccepted = (staleAfterMs: number | 'never') => ({
  staleAfterMs: ({ data }: { data: ConsentStatus | null }) => (data?.accepted ? staleAfterMs : 0),
  garbageCollectAfterMs: 'never' as const,
});

/** The last consent, without which no crypto ETN can be bought. */
export const useGetCryptoETNConsentStatus = createUseEndpoint({
  endpoint: {
    route: { name: 'getCryptoETNConsentStatus', method: 'GET', path: '/rest/consents/v1/crypto-etn/status', response: ConsentStatusSchema },
  },
  persistence: { key: getCustomerId },
  options: untilAccepted('never'),
});

export const useGetRestrictedInvestorConsentStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRestrictedInvestorConsentStatus',
      method: 'GET',
      path: '/rest/consents/v1/restricted-investor/status',
      response: ConsentStatusSchema,
    },
  },
  options: untilAccepted(5 * Time.HOUR),
});

export const useGetCryptoETNComplexInstrumentsStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCryptoETNComplexInstrumentsStatus',
      method: 'GET',
      path: '/rest/v1/crypto-etn',
      response: ComplexInstrumentAppropriatenessTestTypeStatusSchema,
    },
    interceptors: [LiveOnlyInterceptor],
  },
  options: { staleAfterMs: 0 },
});

export const useAcceptRestrictedInvestorConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acceptRestrictedInvestorConsent', method: 'POST', path: '/rest/consents/v1/restricted-investor' },
    options: { isIdempotent: true },
  },
  onDidExecute: () => useGetRestrictedInvestorConsentStatus.setData({}, { accepted: true }),
});

export const useAcceptCryptoETNConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acceptCryptoETNConsent', method: 'POST', path: '/rest/consents/v1/crypto-etn' },
    options: { isIdempotent: true },
  },
  onDidExecute() {
    useGetCryptoETNConsentStatus.setData({}, { accepted: true });
    // Nobody is reminded of what they have done.
    useGetComplexInstrumentsPendingAppropriatenessTests.invalidate({});
  },
});
