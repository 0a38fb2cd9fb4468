import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { LocalError } from '@/core/api/endpointTypes';
import { NotLoggedInError, createLoggedInOnlyInterceptor } from '@/core/api/interceptors';
import { DealerSchema } from '@/core/schemas/accountKinds';
import { InviteAFriendInfoSchema } from '@/core/schemas/promotions';
import { type ContactUsOption, ContactUsOptionSchema } from '@/core/schemas/support';
import { settings } from '@/core/util/buildSettings';
import { type CustomerFacts, getCustomerFacts, useCustomerFact } from '@/core/util/customerFacts';
import { type Result, err } from '@/core/util/result';
import { Time } from '@/core/util/time';

const NewChatOption: ContactUsOption = { action: 'NEW_CHAT', translationKey: 'support-chat.actions.start-new-conversation' };
const EmailUsOption: ContactUsOption = {
  action: 'EMAIL_US',
  translationKey: 'support-chat.actions.email-us',
  link: settings.helpCentreRequestUrl,
};

export const BonusProgramsSchema = z.object({ inviteAFriend: InviteAFriendInfoSchema, promoCodeEnabled: z.boolean().default(false) });

/** A flag that the service leaves out takes its default, so an empty record reads as all defaults. */
export const FeaturesEdgeSchema = z.object({
  portfolioAnalysesDisabled: z.boolean().default(true),
  personalPieAnalysesDisabled: z.boolean().default(true),
  socialPieAnalysesDisabled: z.boolean().default(true),
  portfolioTransfersEnabled: z.boolean().default(false),
  twoFactorResetReauthEnabled: z.boolean().default(true),
  mandatoryPasscodeConfig: z
    .object({
      enabledForRegisteredAfterDate: z.string().nullable().default(null),
      enabledForExistingCustomers: z.boolean(),
      migrationMaxDelayHours: z.number(),
      migrationPromptCooldownHours: z.number(),
    })
    .default({
      enabledForRegisteredAfterDate: null,
      enabledForExistingCustomers: false,
      migrationMaxDelayHours: 14 * 24,
      migrationPromptCooldownHours: 24,
    }),
  cryptoLimitOrdersEnabled: z.boolean().default(false),
  /** Its default depends on the account, and several may share an answer: see `complete`. */
  contactUsConfig: z.object({ options: z.array(ContactUsOptionSchema) }).optional(),
  interestOnCash: z.object({ eligible: z.boolean() }).default({ eligible: false }),
  bonusPrograms: BonusProgramsSchema.default({ inviteAFriend: { eligible: false }, promoCodeEnabled: false }),
  bavFlowConfig: z
    .object({ amplitudeABTestingEnabled: z.boolean(), internalBavPrioritized: z.boolean() })
    .default({ amplitudeABTestingEnabled: false, internalBavPrioritized: false }),
});
type Answer = z.infer<typeof FeaturesEdgeSchema>;
export type FeaturesEdge = Answer & { contactUsConfig: NonNullable<Answer['contactUsConfig']> };

const liveContactUsConfig = { options: [NewChatOption, EmailUsOption] };
const practiceContactUsConfig = { options: [EmailUsOption] };

const complete = (flags: Answer): FeaturesEdge => ({
  ...flags,
  contactUsConfig: flags.contactUsConfig ?? (getCustomerFacts().accountType === 'LIVE' ? liveContactUsConfig : practiceContactUsConfig),
});

/** The service's switches and small configurations of features. */
export const useGetFeaturesEdge = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getFeaturesEdge',
      method: 'GET',
      path: '/rest/features-edge/v2/accounts/features',
      payload: { query: { currency: z.string(), dealer: DealerSchema, countryOfResidence: z.string() } },
      response: FeaturesEdgeSchema,
    },
    interceptors: [createLoggedInOnlyInterceptor()],
  },
  // Another account of the same customer, currency and country has the same flags.
  globalCacheResetLevel: 1,
  options: { staleAfterMs: 30 * Time.MINUTE, garbageCollectAfterMs: 'never' },
});

const toScope = ({ currencyCode: currency, dealer, countryCode: countryOfResidence }: Partial<CustomerFacts>) =>
  currency && dealer && countryOfResidence ? { query: { currency, dealer, countryOfResidence } } : null;

/** Also the key of the cached answer; null while it isn't known whose flags they are. */
export const getFeaturesEdgeOptions = () => toScope(getCustomerFacts());

export const useFeaturesEdgeOptions = () =>
  toScope({
    currencyCode: useCustomerFact('currencyCode'),
    dealer: useCustomerFact('dealer'),
    countryCode: useCustomerFact('countryCode'),
  });

type FlagName = keyof FeaturesEdge;
type Selector<Selected> = FlagName | ((flags: FeaturesEdge) => Selected);

const selectFeaturesEdgeData = (selector: Selector<unknown>, flags: Answer): unknown =>
  typeof selector === 'function' ? selector(complete(flags)) : complete(flags)[selector];

let defaults: Answer | undefined;
const getDefaultFlagValue = (selector: Selector<unknown>): unknown =>
  selectFeaturesEdgeData(selector, (defaults ??= FeaturesEdgeSchema.parse({})));

/** The current customer's flag, or what a function makes of all flags. The defaults count until an answer is there. */
export function getFeaturesEdgeFlag<Name extends FlagName>(name: Name): FeaturesEdge[Name];
export function getFeaturesEdgeFlag<Selected>(select: (flags: FeaturesEdge) => Selected): Selected;
export function getFeaturesEdgeFlag(selector: Selector<unknown>): unknown {
  const scope = getFeaturesEdgeOptions();
  const flags = scope && useGetFeaturesEdge.getData(scope);
  return (flags && selectFeaturesEdgeData(selector, flags)) ?? getDefaultFlagValue(selector);
}

/** As `getFeaturesEdgeFlag`, and follows it. */
export function useFeaturesEdgeFlag<Name extends FlagName>(name: Name): FeaturesEdge[Name];
export function useFeaturesEdgeFlag<Selected>(select: (flags: FeaturesEdge) => Selected): Selected;
export function useFeaturesEdgeFlag(selector: Selector<unknown>): unknown {
  const { data } = useGetFeaturesEdge(useFeaturesEdgeOptions(), { select: (flags) => selectFeaturesEdgeData(selector, flags) });
  return data ?? getDefaultFlagValue(selector);
}

/** After each log-in, change of account and return to the app. */
export async function fetchFeaturesEdge({ ignoreCache = false } = {}): Promise<Result<Answer, LocalError>> {
  const scope = getFeaturesEdgeOptions();
  return scope ? useGetFeaturesEdge.execute(scope, ignoreCache ? { staleAfterMs: 0 } : {}) : err(NotLoggedInError);
}

/** @public */
export const onFeaturesEdgeDataUpdated = (listener: (flags: FeaturesEdge) => void): (() => void) =>
  useGetFeaturesEdge.onDataUpdated((flags) => listener(complete(flags)));
