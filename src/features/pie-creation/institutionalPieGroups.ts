import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { getShouldShowDefaultPieOption } from '@/features/instruments/pieEligibility';
import { InstitutionalPieSafeCurrencyPayloadSchema, useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { type InstitutionalPieGroup, InstitutionalPieGroupSchema, InstitutionalPieLabelSchema } from '@/features/pies/pieSchemas';

/** By which ready-made pies are sorted into lists. */
export const useGetInstitutionalPiesLabels = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstitutionalPiesLabels',
      method: 'GET',
      path: '/rest/pies/templates/v1/institutional/labels',
      response: z.array(InstitutionalPieLabelSchema),
    },
  },
});

/** Those of one label. */
export const useGetInstitutionalPieGroups = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstitutionalPieGroups',
      method: 'GET',
      path: '/rest/pies/templates/v1/institutional/groups',
      payload: { query: { ...InstitutionalPieSafeCurrencyPayloadSchema, labelId: z.int() } },
      response: z.object({ pieGroups: z.array(InstitutionalPieGroupSchema) }),
    },
  },
  writeTo({ pieGroups }, { query: { currencyCode } }) {
    for (const group of pieGroups) useGetInstitutionalPieGroup.setData({ path: { groupId: group.id }, query: { currencyCode } }, group);
  },
});

/** The one that stands out for who would rather not choose: the service's, and for a pension else the first. */
export const findSuggestedGroup = (groups: readonly InstitutionalPieGroup[]): InstitutionalPieGroup | undefined =>
  groups.find(({ highlightType }) => highlightType === 'default-pie') ?? (getShouldShowDefaultPieOption() ? groups[0] : undefined);
