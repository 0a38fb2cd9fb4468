import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { describeException } from '@/core/api/endpointErrors';
import { CustomerBankAccountVerificationProviderSchema } from '@/core/schemas/activationState';
import { AutofillDataSchema, OnfidoInitDataSchema } from '@/core/schemas/identityVerification';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

// Prepares the checks of the outside providers.

export const useInitializeOnfidoCheck = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeOnfido',
      method: 'POST',
      path: '/rest/v1/identity-verification/onfido/init',
      payload: { query: { destinationCustomerId: z.number().optional() }, body: z.object({ applicationId: z.string() }) },
      response: OnfidoInitDataSchema,
      errors: {
        /** The provider checks no face of this customer. */
        SelfieCheckInitialization: describeException(['SelfieCheckInitialization', 'InitializingException']),
        /** The documents of the last check are still being read. */
        AutofillInProgressException: describeException(['AutofillInProgressException']),
      },
    },
    options: { isIdempotent: true },
  },
});

/** What the service has read in the customer's documents after a check. */
export const useGetAutofillData = createUseEndpoint({
  endpoint: {
    route: { name: 'getAutofillData', method: 'GET', path: '/rest/v1/identity-verification/autofill', response: AutofillDataSchema },
  },
});

export const useInitializeFourthlineIdvCheck = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeFourthlineIdvCheck',
      method: 'POST',
      path: '/rest/v1/identity-verification/fourthline/init',
      response: z.object({ validationCode: z.string() }),
    },
    options: { isIdempotent: true },
  },
});

/** By whom the customer has their bank account verified. */
export const useUpdateBavVerificationProvider = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updateIdVerificationProvider',
      method: 'PUT',
      path: '/rest/v1/verifications/bav-verification-provider',
      payload: { body: z.object({ provider: CustomerBankAccountVerificationProviderSchema }) },
    },
    options: { isIdempotent: true },
  },
  // Without an answer, only the service knows who verifies it now.
  onWillExecute: () => ({ undo() {}, refetch: () => useGetCustomerActivationState.execute({}, { staleAfterMs: 0 }) }),
  onDidExecute(_answer, { body: { provider } }) {
    // Who changes their mind at once chooses between what holds now.
    useGetCustomerActivationState.updateData({}, ({ activeIdVerifications }) => {
      for (const active of activeIdVerifications ?? []) if (active.type === 'BANK_ACCOUNT_VERIFICATION') active.provider = provider;
    });
    useGetCustomerActivationState.invalidate({});
  },
});
