import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { DealerSchema } from '@/core/schemas/accountKinds';
import { type AccountProgressStep, AccountProgressStepSchema } from '@/core/schemas/accountProgress';
import {
  InviteAFriendCampaignInfoSchema,
  InviteAFriendInviteSchema,
  InviteAFriendStatsSchema,
  RecommendedHashedContactSchema,
} from '@/core/schemas/promotions';
import { tolerantArray } from '@/core/schemas/tolerant';

const root = '/rest/v1/invite-a-friend';

export const getInviteAFriendCampaignInfo = createEndpoint({
  access: 'read',
  route: { name: 'getInviteAFriendCampaignInfo', method: 'GET', path: `${root}/campaign`, response: InviteAFriendCampaignInfoSchema },
});
export const getInviteAFriendStats = createEndpoint({
  access: 'read',
  route: { name: 'getInviteAFriendStats', method: 'GET', path: `${root}/stats`, response: InviteAFriendStatsSchema },
});
export const getInviteAFriendInvites = createEndpoint({
  access: 'read',
  route: {
    name: 'getInviteAFriendInvites',
    method: 'GET',
    path: `${root}/invites`,
    response: z.object({ invites: tolerantArray(InviteAFriendInviteSchema) }),
  },
});
/** Of a friend's steps the service tells less than of the customer's own. */
const InvitedFriendStepSchema = z
  .object({ name: z.string(), completed: z.boolean(), additionalDetails: z.looseObject({ expiryDate: z.string().optional() }).nullish() })
  .transform(({ additionalDetails, ...step }) => {
    const untold = { phase: 'PERSONAL_DETAILS', pending: false, averageMinutesToComplete: 0 };
    return { ...step, additionalDetails: { ...untold, ...additionalDetails } } as AccountProgressStep;
  })
  .pipe(AccountProgressStepSchema);

/** What the invited friend has still to do. */
export const getInviteAFriendInviteProgress = createEndpoint({
  access: 'read',
  route: {
    name: 'getInviteAFriendInviteProgress',
    method: 'GET',
    path: `${root}/invites/:id/progress`,
    payload: { path: { id: z.number() } },
    response: z.object({ steps: tolerantArray(InvitedFriendStepSchema) }),
  },
});
/** In place of those sent before. */
export const uploadHashedContacts = createEndpoint({
  access: 'write',
  route: {
    name: 'uploadHashedContacts',
    method: 'PUT',
    path: `${root}/contacts`,
    payload: { body: z.object({ hashesByType: z.object({ email: z.array(z.string()), phone: z.array(z.string()) }) }) },
  },
  options: { isIdempotent: true },
});
export const getRecommendedHashedContacts = createEndpoint({
  access: 'read',
  route: {
    name: 'getRecommendedHashedContacts',
    method: 'GET',
    path: `${root}/contacts/recommended`,
    response: z.array(RecommendedHashedContactSchema),
  },
});

/** What a free share may be worth, and how likely each range is. */
export const useGetFreeShareProbabilities = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getFreeShareProbabilities',
      method: 'GET',
      path: `${root}/probabilities`,
      payload: { query: { dealer: DealerSchema } },
      response: z.array(z.object({ probability: z.number(), from: z.number(), to: z.number() })),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
