/*
 * Defines with zod what the account setup's payloads look like, and infers the types from the
 * schemas so that the two can't drift apart. The appropriateness test builds on the CFD answers
 * and the retest reuses the test; the other phases stand alone. An optional answer may be left
 * out, but null isn't accepted for it. Unless told otherwise, zod drops unknown keys when it
 * parses an object, so a new answer has to be added here to get through.
 */
import { z } from 'zod';
import { DealerSchema, TradingTypeSchema } from '@/core/schemas/accountKinds';
import { CustomerAddressSchema } from '@/core/schemas/customer';
import { AccountSetupTaxInfoSchema } from '@/core/schemas/tax';

/** What each phase of the account setup sends. Numbers are ids of the chosen answers, texts are free answers or country codes. */

const CountryCodesSchema = z.object({ primary: z.string(), secondary: z.string().optional() });

/**
 * Both may be missing, so an empty object passes.
 */
export const AccountSetupSippDetailsSchema = z.object({ titleId: z.number().optional(), gender: z.string().optional() });
export type AccountSetupSippDetails = z.infer<typeof AccountSetupSippDetailsSchema>;

/**
 * Addresses and bought citizenships must be there, though an empty list will do. Each pair of
 * country codes needs its primary: { primary: 'DE' } passes, { secondary: 'FR' } alone doesn't.
 * Names and phone are required but may be empty texts as far as this schema goes, so their content
 * has to be judged before, as a form does.
 */
export const AccountSetupPersonalDetailsPhaseSchema = z.object({
  addresses: z.array(CustomerAddressSchema),
  identifiers: z.object({
    missingNationalityDocuments: z.boolean(),
    nationality: z.array(AccountSetupTaxInfoSchema).optional(),
    taxCountry: z.array(AccountSetupTaxInfoSchema).optional(),
  }),
  nationalitiesCountryCodes: CountryCodesSchema,
  taxesCountryCodes: CountryCodesSchema,
  personalDetails: z.object({
    firstName: z.string(),
    lastName: z.string(),
    birthday: z.string().optional(),
    phone: z.string(),
  }),
  boughtCitizenshipCountryCodes: z.array(z.string()),
  isTaxConsentAccepted: z.boolean(),
  sippDetails: AccountSetupSippDetailsSchema.optional(),
});
export type AccountSetupPersonalDetailsPhase = z.infer<typeof AccountSetupPersonalDetailsPhaseSchema>;

/**
 * Both groups are required, even if each is just {}. Some answers have an id and a text, such as
 * `sourceOfFundsId` and `sourceOfFunds`; the schema neither demands one of them nor forbids both.
 */
export const AccountSetupFinancialDetailsPhaseSchema = z.object({
  financialDetails: z.object({
    incomeId: z.number().optional(),
    savingsId: z.number().optional(),
    depositsFlowCardIssuingCountryCode: z.string().optional(),
    yearlyTurnoverId: z.number().optional(),
    losingMoneyImpactId: z.number().optional(),
    sourceOfFundsId: z.number().optional(),
    sourceOfFunds: z.string().optional(),
    depositsFlowCountryReasonId: z.number().optional(),
  }),
  employmentDetails: z.object({
    employmentStatusId: z.number().optional(),
    employmentStatusOwnerId: z.number().optional(),
    industryOrNatureOfBusinessId: z.number().optional(),
    industryOrNatureOfBusiness: z.string().optional(),
  }),
});
export type AccountSetupFinancialDetailsPhase = z.infer<typeof AccountSetupFinancialDetailsPhaseSchema>;

/**
 * Takes any text, not only known currency codes.
 */
export const AccountSetupAccountDetailsPhaseSchema = z.object({ currencyCode: z.string() });
export type AccountSetupAccountDetailsPhase = z.infer<typeof AccountSetupAccountDetailsPhaseSchema>;

/**
 * `agreedWith` has to be sent even when it is empty, while `consents` can be left out.
 */
export const AccountSetupTermsAndPoliciesPhaseSchema = z.object({
  agreedWith: z.array(z.string()),
  consents: z.array(z.string()).optional(),
});

export const AccountSetupProductRelevancePhaseSchema = z.object({
  riskToleranceId: z.number().optional(),
  purposeOfAccountId: z.number().optional(),
});
export type AccountSetupProductRelevancePhase = z.infer<typeof AccountSetupProductRelevancePhaseSchema>;

/**
 * Apart from the phase that extends it, so these two answers can be used alone. What is added here
 * also joins the test and the retest.
 */
export const AccountSetupCfdAppropriatenessAnswersSchema = z.object({
  cfdTradingDepositLossId: z.number().optional(),
  shouldNotInvestWithoutMonitoringAdviceId: z.number().optional(),
});

/**
 * The CFD answers and these lie side by side in one flat object. An account may lack its score,
 * but not its currency or trading type. `losingMoneyImpactId` is also in the financial phase; the
 * schemas don't tie the two together.
 */
export const AccountSetupAppropriatenessTestPhaseSchema = AccountSetupCfdAppropriatenessAnswersSchema.extend({
  accounts: z.array(z.object({ currency: z.string(), tradingType: TradingTypeSchema, score: z.number().optional() })),
  dealer: DealerSchema,
  familiarFinancialProductsId: z.number().optional(),
  losingMoneyImpactId: z.number().optional(),
});
export type AccountSetupAppropriatenessTestPhase = z.infer<typeof AccountSetupAppropriatenessTestPhaseSchema>;

/** A retest sends what the test does. */
export const AppropriatenessRetestFinalRequestPayloadSchema = AccountSetupAppropriatenessTestPhaseSchema;
