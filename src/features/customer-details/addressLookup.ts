import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { ok } from '@/core/util/result';

export const AddressLookupConfigSchema = z.intersection(
  z.object({
    /** Of which one belongs to an address there. */
    states: z.array(z.string()).default([]),
  }),
  z.discriminatedUnion('enabled', [
    z.object({ enabled: z.literal(false) }),
    z.object({
      enabled: z.literal(true),
      /** How long to wait for another letter, in milliseconds. */
      debounceInterval: z.number(),
    }),
  ]),
);
export type AddressLookupConfig = z.infer<typeof AddressLookupConfigSchema>;

const hit = {
  id: z.string(),
  value: z.string(),
  /** Which characters match the search: "0-3,7-9", from the first to before the second. */
  highlight: z.string().optional(),
};

export const AddressHitSchema = z.discriminatedUnion('type', [
  z.object({ ...hit, type: z.literal('address') }),
  /** Many addresses in one place, such as the flats of a house. */
  z.object({ ...hit, type: z.literal('address-group'), groupSize: z.number() }),
]);
export type AddressHit = z.infer<typeof AddressHitSchema>;

export const useGetAddressLookupConfigEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAddressLookupConfig',
      method: 'GET',
      path: '/rest/address-lookup/v1/config',
      payload: { query: { countryCode: z.string() } },
      response: AddressLookupConfigSchema,
    },
  },
  globalCacheResetLevel: 'never',
});

/** The search is a mere help: where the service can't say how it works, the address is typed. */
export async function fetchAddressLookupConfig(countryCode: string) {
  const config = await useGetAddressLookupConfigEndpoint.execute({ query: { countryCode } });
  // Without a connection nothing else would work either.
  if (config.ok || config.error.statusCode === null) return config;
  return ok<AddressLookupConfig>({ enabled: false, states: [] });
}

export const useLookupAddressEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'lookupAddress',
      method: 'GET',
      path: '/rest/address-lookup/v1/addresses',
      payload: { query: { countryCode: z.string(), searchQuery: z.string(), addressGroupId: z.string().optional() } },
      response: tolerantArray(AddressHitSchema),
    },
  },
  globalCacheResetLevel: 'never',
});

export const useGetAddressByIdEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAddressById',
      method: 'GET',
      path: '/rest/address-lookup/v1/addresses/address',
      payload: { query: { id: z.string() } },
      response: z.object({
        street: z.string(),
        city: z.string(),
        addressLine2: z.string().optional(),
        building: z.string().nullish(),
        zipCode: z.string().optional(),
        state: z.string().optional(),
      }),
    },
  },
  globalCacheResetLevel: 'never',
});
