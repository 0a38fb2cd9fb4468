import { z } from 'zod';
import { CustomerAddressSchema, CustomerPersonalDetailsSchema } from './customer';
import { AccountSetupTaxInfoSchema } from './tax';

const CountryCodesSchema = z.object({ primary: z.string().optional(), secondary: z.string().optional() });

/** What the customer confirms when their due diligence is repeated. */
export const CddRecheckDetailsSchema = z.object({
  incomplete: z.boolean().optional(),
  addresses: z.array(CustomerAddressSchema),
  identifiers: z
    .object({
      missingNationalityDocuments: z.boolean().optional(),
      nationality: z.array(AccountSetupTaxInfoSchema).optional(),
      taxCountry: z.array(AccountSetupTaxInfoSchema).optional(),
    })
    .optional(),
  nationalitiesCountryCodes: CountryCodesSchema,
  taxesCountryCodes: CountryCodesSchema.optional(),
  personalDetails: CustomerPersonalDetailsSchema,
  employmentDetails: z
    .object({
      employmentStatusId: z.number().optional(),
      employmentStatusOwnerId: z.number().optional(),
      industryOrNatureOfBusiness: z.string().optional(),
      industryOrNatureOfBusinessId: z.number().optional(),
    })
    .optional(),
  financialDetails: z
    .object({
      incomeId: z.number().optional(),
      savingsId: z.number().optional(),
      sourceOfFunds: z.string().optional(),
      sourceOfFundsId: z.number().optional(),
      yearlyTurnoverId: z.number().optional(),
      depositsFlowCardIssuingCountryCode: z.string().optional(),
      losingMoneyImpactId: z.number().optional(),
      depositsFlowCountryReasonId: z.number().optional(),
      purposeOfAccountInvestId: z.number().optional(),
      riskToleranceInvestId: z.number().optional(),
      purposeOfAccountCfdId: z.number().optional(),
      riskToleranceCfdId: z.number().optional(),
      purposeOfAccountSippId: z.number().optional(),
      riskToleranceSippId: z.number().optional(),
    })
    .optional(),
  boughtCitizenshipCountryCodes: z.array(z.string()),
});
export type CddRecheckDetails = z.infer<typeof CddRecheckDetailsSchema>;
