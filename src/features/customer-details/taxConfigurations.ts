import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { DealerSchema } from '@/core/schemas/accountKinds';

/** A kind of identifier, such as a country's tax number. */
export const TaxTypeSchema = z.object({
  /** Or "REST_OF_THE_WORLD". */
  countryCode: z.string(),
  /** Names it in the texts. */
  descriptionKey: z.string(),
  type: z.string(),
});
export type TaxType = z.infer<typeof TaxTypeSchema>;

/** Whether an identifier is required, by whether the nationality and the tax country are the same. */
const requirement = { requiredOnDifferentCountries: z.boolean(), requiredOnSameCountries: z.boolean() };

export const NationalityConfigurationSchema = z.object({
  ...requirement,
  /** Without any, none is asked for. */
  types: z.array(TaxTypeSchema),
});
export type NationalityConfiguration = z.infer<typeof NationalityConfigurationSchema>;

/** The requirement is that of a tax id besides the nationality's identifier. */
export const TaxCountryConfigurationSchema = z.object({
  ...requirement,
  skippableOnSameCountries: z.boolean().optional(),
  skippableOnDifferentCountries: z.boolean().optional(),
  types: z.array(TaxTypeSchema),
});
export type TaxCountryConfiguration = z.infer<typeof TaxCountryConfigurationSchema>;

const CountryTaxesConfigurationSchema = z.object({
  nationalityConfiguration: NationalityConfigurationSchema,
  taxCountryConfiguration: TaxCountryConfigurationSchema,
});
export type CountryTaxesConfiguration = z.infer<typeof CountryTaxesConfigurationSchema>;

export const CountriesTaxesConfigurationsSchema = z.object({
  countryConfigurations: z.record(z.string(), CountryTaxesConfigurationSchema),
  /** Of every other country. */
  defaultConfiguration: CountryTaxesConfigurationSchema,
});
export type CountriesTaxesConfigurations = z.infer<typeof CountriesTaxesConfigurationsSchema>;

/** Which identifiers the dealer has to ask for, by country. */
export const useGetCountriesTaxesConfigurations = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCountriesTaxesConfigurations',
      method: 'GET',
      path: '/rest/customer-taxes/country-configurations',
      payload: { query: { dealer: DealerSchema.optional() } },
      response: CountriesTaxesConfigurationsSchema,
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const getCountryTaxesConfiguration = (
  { countryConfigurations, defaultConfiguration }: CountriesTaxesConfigurations,
  countryCode: string,
): CountryTaxesConfiguration => countryConfigurations[countryCode] ?? defaultConfiguration;
