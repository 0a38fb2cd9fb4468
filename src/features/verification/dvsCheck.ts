import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';

// Australian documents are checked by what is printed on them, with whoever issued them.

export const SupportedDvsCheckDocumentSchema = z.enum(['passport', 'medicare-card', 'driving-licence']);
export type SupportedDvsCheckDocument = z.infer<typeof SupportedDvsCheckDocumentSchema>;

const text = z.string().optional();

export const DvsCheckDataSchema = z.object({
  type: SupportedDvsCheckDocumentSchema,
  documentNumber: text,
  dateOfExpiry: text,
  issuingCountry: text,
  issuingState: text,
  referenceNumber: text,
  cardColour: text,
  drivingLicenceNumber: text,
});
export type DvsCheckData = z.infer<typeof DvsCheckDataSchema>;

/** By their ids, as the issuers write them. */
export const australianStates = {
  NSW: 'New South Wales',
  QLD: 'Queensland',
  SA: 'South Australia',
  TAS: 'Tasmania',
  VIC: 'Victoria',
  WA: 'Western Australia',
  ACT: 'Australian Capital Territory',
  NT: 'Northern Territory',
} as const;

export const AustralianMedicareCardColorSchema = z.enum(['green', 'blue', 'yellow']);
export const australianMedicareCardColors = AustralianMedicareCardColorSchema.options;

const DvsConfigSchema = z.object({
  allowedDocumentTypes: tolerantArray(SupportedDvsCheckDocumentSchema),
  /** What was given before. */
  documentData: DvsCheckDataSchema.optional(),
  /** Regular expressions. */
  validations: z
    .object({
      drivingLicenseDocumentNumberRegex: text,
      drivingLicenseNumberRegex: text,
      medicareCardNumberRegex: text,
      medicareCardReferenceNumberRegex: text,
    })
    .optional(),
});
export type DvsConfig = z.infer<typeof DvsConfigSchema>;

export const useGetDvsConfig = createUseEndpoint({
  endpoint: { route: { name: 'getDvsConfig', method: 'GET', path: '/rest/dvs/v1/config', response: DvsConfigSchema } },
});

/** How the numbers of a country's documents are written. */
export const useGetDvsValidations = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDvsValidations',
      method: 'GET',
      path: '/rest/dvs/v1/validations',
      payload: { query: { type: SupportedDvsCheckDocumentSchema.default('passport'), countryCode: z.string() } },
      response: z.object({ type: SupportedDvsCheckDocumentSchema, countryCode: z.string(), validationRegex: z.string().nullable() }),
    },
  },
  globalCacheResetLevel: 'never',
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const useSubmitDvsConfig = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitDvsConfig',
      method: 'POST',
      path: '/rest/dvs/v1/submit',
      payload: { body: z.object({ consent: z.boolean(), data: DvsCheckDataSchema.optional() }) },
    },
    options: { isIdempotent: true },
  },
});
