import { z } from 'zod';
import { DealerSchema } from './accountKinds';
import { businessException } from './exceptions';
import { safeStringUnion } from './tolerant';

/** The customer's identifier for one nationality or tax country. */
export const AccountSetupTaxInfoSchema = z.object({
  countryCode: z.string(),
  taxId: z.string().optional(),
  type: z.string().optional(),
  /** Why there is no tax id. */
  skipReason: safeStringUnion(['NOT_AVAILABLE', 'PENSION_EXEMPTION', 'OTHER_BENEFIT_EXEMPTION']).optional(),
});
export type AccountSetupTaxInfo = z.infer<typeof AccountSetupTaxInfoSchema>;

export const ValidateTaxIdQuerySchema = z.object({ dealer: DealerSchema });
export type ValidateTaxIdQuery = z.infer<typeof ValidateTaxIdQuerySchema>;

export const ValidateTaxIdBodySchema = z.object({
  category: z.enum(['NATIONALITY', 'TAX_COUNTRY']),
  birthday: z.string(),
  countryCode: z.string(),
  taxId: z.string(),
  type: z.string(),
});
export type ValidateTaxIdBody = z.infer<typeof ValidateTaxIdBodySchema>;

export const ValidateTaxIdInvalidTaxExceptionSchema = businessException('InvalidTaxException', { reason: z.string().nullish() });
export type ValidateTaxIdInvalidTaxException = z.infer<typeof ValidateTaxIdInvalidTaxExceptionSchema>;

export const MaritalStatusSchema = z.enum(['SINGLE', 'MARRIED']);
export type MaritalStatus = z.infer<typeof MaritalStatusSchema>;

/** The exemption order of one tax year. */
export const TaxExemptionDataSchema = z.object({
  exemptionId: z.number().optional(),
  exemptionLimit: z.number(),
  usedExemption: z.number().optional(),
  currentExemptionLimit: z.number().optional(),
  editable: z.boolean(),
  autoRenew: z.boolean(),
  maritalStatus: MaritalStatusSchema,
  spouseDetails: z.object({ firstName: z.string(), lastName: z.string(), taxId: z.string(), dateOfBirth: z.string() }).optional(),
});
export type TaxExemptionData = z.infer<typeof TaxExemptionDataSchema>;
