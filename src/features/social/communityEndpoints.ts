import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { CommunitySchema } from '@/core/schemas/socialCommunities';

/** Where every list of communities leaves what it learns of one. */
export const useGetCommunity = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCommunity',
      method: 'GET',
      path: '/rest/social/v1/communities/:communityId',
      payload: { path: { communityId: z.string() } },
      response: z.object({ data: CommunitySchema }),
    },
  },
});
