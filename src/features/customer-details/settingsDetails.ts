import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { refetchAll } from '@/core/api/queryCache';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { CustomerAddressSchema } from '@/core/schemas/customer';
import { AccountSetupTaxInfoSchema } from '@/core/schemas/tax';

/** Whether the customer may change a detail, has to, or has done so and waits. */
export const PersonalDetailsItemStatusSchema = z.enum(['editable', 'non-editable', 'warning', 'pending']);
export type PersonalDetailsItemStatus = z.infer<typeof PersonalDetailsItemStatusSchema>;

/** An empty value is a missing one. */
const PropertySchema = z.object({ key: z.string(), value: z.string(), status: PersonalDetailsItemStatusSchema });

export const SettingsPersonalDetailsSchema = z.object({
  properties: z.array(PropertySchema),
  countryCode: z.string().optional(),
  taxCountries: z.array(AccountSetupTaxInfoSchema.extend({ type: z.string(), status: PersonalDetailsItemStatusSchema })).optional(),
});
export type SettingsPersonalDetails = z.infer<typeof SettingsPersonalDetailsSchema>;

export const useGetSettingsPersonalDetailsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSettingsPersonalDetails',
      method: 'GET',
      path: '/rest/customers/v2/personal-details',
      response: SettingsPersonalDetailsSchema,
      errors: { TwoFactorAuthenticationRequired },
    },
  },
});

export const useGetSettingsAccountDetailsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSettingsAccountDetails',
      method: 'GET',
      path: '/rest/customers/v1/account-details',
      response: z.object({ properties: z.array(PropertySchema) }),
      errors: { TwoFactorAuthenticationRequired },
    },
  },
});

/** Only what is sent is changed. */
export const useSetPersonalDetails = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setPersonalDetails',
      method: 'PUT',
      path: '/rest/customers/v1/personal-details',
      payload: {
        body: z.object({
          phone: z.string().optional(),
          address: CustomerAddressSchema.optional(),
          isTaxConsentAccepted: z.boolean().optional(),
          taxCountries: z.array(AccountSetupTaxInfoSchema).optional(),
          taxesCountryCodes: z.object({ primary: z.string().optional(), secondary: z.string().optional() }).optional(),
        }),
      },
    },
    options: { isIdempotent: true },
  },
});

export const useGetUpdateAddressConfiguration = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getUpdateAddress',
      method: 'GET',
      path: '/rest/customers/v1/personal-details/update-address',
      response: z.object({
        currentResidencyCode: z.string(),
        countriesInfo: z.array(z.object({ countryCode: z.string(), supported: z.boolean(), priority: z.number() })),
      }),
    },
  },
});

export const useSetLanguage = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setLanguage',
      method: 'PUT',
      path: '/rest/customers/v1/language',
      payload: { body: z.object({ language: z.string() }) },
    },
    options: { isIdempotent: true },
  },
  // What the service has written so far is in the language before.
  onDidExecute: () => refetchAll(),
});

export const markPersonalDetailsStale = (): void => useGetSettingsPersonalDetailsEndpoint.invalidate({});
