import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { describeException } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { DealerSchema, EligibleTradingTypesSchema, TradingTypeSchema } from '@/core/schemas/accountKinds';
import { RegistrationDocumentItemSchema } from '@/core/schemas/registrationDocuments';
import { WaitlistTokenDataSchema } from '@/core/schemas/waitlist';
import { showAlert } from '@/core/ui/components/alerts';
import { describeVulnerablePasswordError } from '@/features/authentication/vulnerablePasswordCheck';
import { invalidateCustomerAccounts } from '@/store/customer/customerRecords';

const live = { baseUrl: BaseUrlPresets.getLiveBaseUrl };
const forEverybody = { ...live, isForEverybody: true };
const kept = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;

/** The invitation is good no more. */
const InvalidTokenError = describeException(['InvalidToken'], { handle: () => showAlert(translate('signup.invalid-invitation')) });
/** Also for whoever has come as far as the last step. */
const RegistrationsPaused = describeException(['RegistrationsPaused'], { handle: () => showAlert(translate('signup.unavailable')) });

/** Which kinds of account a country allows. */
export const useGetEligibleTradingTypesForCountryEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEligibleTradingTypesForCountry',
      method: 'GET',
      path: '/rest/v6/account-trading-types',
      payload: { query: { countryCode: z.string() } },
      response: EligibleTradingTypesSchema,
    },
    options: forEverybody,
  },
  options: kept,
});

/** Whether an invitation is good for that country. */
export const useValidateRegistrationToken = createUseEndpoint({
  endpoint: {
    route: {
      name: 'validateRegistrationToken',
      method: 'GET',
      path: '/rest/v2/account-registration/token/validate',
      payload: { query: { countryCode: z.string(), token: z.string() } },
      errors: { InvalidTokenError, RegistrationsPaused },
    },
    options: live,
  },
});

export const useGetSignUpWaitListData = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSignUpWaitListData',
      method: 'GET',
      path: '/rest/signup-waitlist/v2/waitlist/:token',
      payload: { path: { token: z.string() } },
      response: z.object({ data: WaitlistTokenDataSchema }),
      errors: { InvalidTokenError },
    },
    options: live,
  },
  options: kept,
});

export const useGetSignupDocuments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSignupDocuments',
      method: 'GET',
      path: '/rest/v1/customers/signup/documents/list-type/:listType',
      payload: {
        path: { listType: z.literal('signup-agreement-documents') },
        query: {
          language: z.string(),
          countryOfResidence: z.string().optional(),
          tradingType: TradingTypeSchema,
          dealer: DealerSchema,
        },
      },
      response: z.object({ documents: z.array(RegistrationDocumentItemSchema) }),
    },
    options: forEverybody,
  },
  options: kept,
});

export const SignUpRequestSchema = z.object({
  account: z.object({ tradingType: TradingTypeSchema.optional() }),
  language: z.string(),
  residenceCountryCode: z.string().optional(),
  waitlistToken: z.string(),
  providedConsents: z.object({ reverseSolicitation: z.boolean() }),
  marketingDetails: z.object({
    advertisingId: z.string().optional(),
    appsflyerId: z.string().optional(),
    inviterId: z.string().optional(),
    campaign: z.object({ name: z.string(), additionalInfo: z.string() }).optional(),
    everflowTransactionId: z.string().optional(),
    mediaSource: z.string().optional(),
  }),
  /** Of a new customer. */
  email: z.string().optional(),
  password: z.string().optional(),
});
export type SignUpRequest = z.infer<typeof SignUpRequestSchema>;

/** Opens an account, and for a new customer everything else. */
export const useRegisterAccount = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'registerAccount',
      method: 'POST',
      path: '/rest/v2/account-registration',
      payload: { body: SignUpRequestSchema },
      response: z.object({ loginToken: z.string(), accountId: z.number() }),
      errors: { VulnerablePasswordError: describeVulnerablePasswordError('signup'), InvalidTokenError, RegistrationsPaused },
    },
    options: live,
  },
  // Who had only practised has one more now.
  onDidExecute: invalidateCustomerAccounts,
});
