import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { PublicProfileSchema } from '@/core/schemas/socialProfiles';

const id = z.string();
const blockedPath = '/rest/social/v2/profile/blocked-profiles';

export const useGetSocialProfile = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSocialProfile',
      method: 'GET',
      path: '/rest/social/v3/profiles/:customerId',
      payload: { path: { customerId: id } },
      response: z.object({ data: PublicProfileSchema }),
    },
  },
});

export const useGetBlockedUsers = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getBlockedUsers',
      method: 'GET',
      path: blockedPath,
      payload: { query: { limit: z.number(), offset: z.number() } },
      response: z.object({
        data: z.object({ blocked: z.array(PublicProfileSchema) }),
        pagination: z.object({ hasNext: z.boolean() }),
      }),
    },
  },
});

export const useBlockUser = createUseMutationEndpoint({
  endpoint: { route: { name: 'blockUser', method: 'PUT', path: `${blockedPath}/:id`, payload: { path: { id } } } },
});

export const useUnblockUser = createUseMutationEndpoint({
  endpoint: { route: { name: 'unblockUser', method: 'DELETE', path: `${blockedPath}/:id`, payload: { path: { id } } } },
});
