import { z } from 'zod';
import { AccountSetupCoolingOffVideoConfigurationsSchema, AccountSetupRejectReasonSchema } from '@/core/schemas/accountSetup';
import { businessException } from '@/core/schemas/exceptions';
import { ValidateTaxIdBodySchema } from '@/core/schemas/tax';
import { Time } from '@/core/util/time';
import { BaseUrlPresets } from './baseUrlPresets';
import { createUseEndpoint } from './createUseEndpoint';
import { createUseMutationEndpoint } from './createUseMutationEndpoint';
import { InvalidTaxException } from './useValidateTaxIdMutation';

// What several features call and none of them owns.

export const useConsentOmnibusBankAccount = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'consentOmnibusBankAccount', method: 'POST', path: '/rest/consents/v1/omnibus-bank-account' },
    options: { isIdempotent: true },
  },
});

export const useGetPrimaryNationality = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPrimaryNationality',
      method: 'GET',
      path: '/rest/customer-taxes/primary-nationality',
      payload: { query: { nationalityCountryCode: z.string(), secondaryNationalityCountryCode: z.string() } },
      response: z.object({ primaryNationalityCountryCode: z.string() }),
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
  options: { staleAfterMs: 2 * Time.MINUTE, garbageCollectAfterMs: 'never' },
});

export const useInitializeWebIdCheck = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'initializeWebIdCheck',
      method: 'POST',
      path: '/rest/v1/identity-verification/web-id/init',
      response: z.object({ url: z.string() }),
      errors: { InvalidPhoneNumberException: { schema: z.object({ code: z.literal('InvalidPhoneNumberException') }) } },
    },
    options: { isIdempotent: true },
  },
});

/** Succeeds when no cooling-off period keeps the customer from opening an account. */
export const useValidateCoolOffPeriod = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'validateCoolOffPeriod',
      method: 'POST',
      path: '/rest/v1/rejected-customers/validate',
      errors: {
        CoolingOffPeriodException: {
          schema: businessException('CoolingOffPeriodException', {
            coolingOffDeadline: z.string(),
            reason: AccountSetupRejectReasonSchema,
            // The deadline counts without them, too.
            videos: AccountSetupCoolingOffVideoConfigurationsSchema.nullish().catch(null),
          }),
        },
      },
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
});

export const useValidateExemptionTaxIdMutation = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'validateExemptionTaxId',
      method: 'POST',
      path: '/rest/customer-taxes/v1/customers/exemption/tax/validate',
      payload: { body: ValidateTaxIdBodySchema },
      errors: { InvalidTaxException },
    },
  },
});
