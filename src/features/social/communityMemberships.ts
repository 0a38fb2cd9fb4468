import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { translate } from '@/core/l10n/translate';
import { type Community, CommunitySchema } from '@/core/schemas/socialCommunities';
import { showToast } from '@/core/ui/components/showToast';
import { createLimit } from '@/core/util/createLimit';
import { ServerTime } from '@/core/util/serverTime';
import { useGetCommunity } from './communityEndpoints';
import { refreshHomeFeed } from './messages/homeFeed';
import { useGetOwnSocialProfile } from './ownSocialProfile';

const id = z.string();
const communities = z.array(CommunitySchema);
const PageSchema = z.object({ data: communities, pagination: z.object({ hasNext: z.boolean() }) });
const limit = 20;

export function keepCommunities(list: readonly Community[]): void {
  for (const community of list) useGetCommunity.setData({ path: { communityId: community.id } }, { data: community });
}

const entities = {
  extractEntitiesFromResponse: ({ data }: z.output<typeof PageSchema>) => data,
  extractEntityId: ({ id: of }: Community) => of,
};

export type CommunitiesSectionType = 'all' | 'trending' | 'popular' | 'new' | 'my';

/** What a section asks for. */
export const CommunitiesSectionEndpointPayloadByType = {
  all: { type: 'all' },
  trending: { type: 'trending' },
  popular: { type: 'popular', filterByMembership: 'not-joined' },
  new: { type: 'new', filterByMembership: 'not-joined' },
  my: { type: 'all', filterByMembership: 'joined' },
} as const;

export const useGetCommunities = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getCommunities',
      method: 'POST',
      path: '/rest/social/v1/communities/get',
      payload: {
        meta: {
          body: z.object({
            type: z.enum(['all', 'new', 'trending', 'popular']),
            search: z.string().optional(),
            filterByMembership: z.enum(['joined', 'not-joined']).optional(),
          }),
        },
        pagination: { body: z.object({ offset: z.number(), limit: z.number() }) },
      },
      response: PageSchema,
    },
  },
  pagination: {
    firstPagePayload: { body: { offset: 0, limit } },
    getNextPagePayload: ({ pagination }, { body }) =>
      pagination.hasNext ? { body: { offset: body.offset + body.limit, limit: body.limit } } : null,
  },
  entities,
  writeTo: keepCommunities,
});

export const useGetProfileCommunities = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getProfileCommunities',
      method: 'GET',
      path: '/rest/social/v3/profiles/:profileId/communities',
      payload: { meta: { path: { profileId: id } }, pagination: { query: { limit: z.number(), below: id.optional() } } },
      response: PageSchema,
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    getNextPagePayload({ data, pagination }, { query }) {
      const last = data.at(-1);
      return pagination.hasNext && last ? { query: { limit: query.limit, below: last.id } } : null;
    },
  },
  entities,
  writeTo: keepCommunities,
});

export const useGetJoinedAndSuggestedCommunities = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getJoinedAndSuggestedCommunities',
      method: 'GET',
      path: '/rest/social/v1/communities',
      response: z.object({ data: z.object({ joined: communities, suggested: communities }) }),
    },
  },
});

/** What whoever has joined none reads. */
export const useGetDefaultCommunities = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDefaultCommunities',
      method: 'GET',
      path: '/rest/social/v3/profiles/default-feed/communities',
      response: z.object({ data: communities }),
    },
  },
});

/** @public */
export const useGetPopularCommunitiesPublic = createUseEndpoint({
  endpoint: {
    route: { name: 'getPopularCommunitiesPublic', method: 'GET', path: '/rest/social/v1/communities/popular', response: communities },
  },
});

/** From now on the customer's own communities are another list, and other people's posts make up their feed. */
function followMemberships(): void {
  const own = { body: CommunitiesSectionEndpointPayloadByType.my };
  useGetJoinedAndSuggestedCommunities.invalidate({});
  useGetCommunities.invalidate(({ body }) => body.filterByMembership === 'joined');
  // Any other list changes nothing in itself; one that is still on its way is read once more, since it would offer to join again.
  useGetCommunities.updateEntities(
    () => true,
    () => {},
  );
  if (useGetCommunities.getEntities(own)) void useGetCommunities.prefetchFirstPage(own);
  const profileId = useGetOwnSocialProfile.getData({})?.data.id;
  if (profileId) {
    const onProfile = { path: { profileId } };
    useGetProfileCommunities.invalidate(({ path }) => path.profileId === profileId);
    if (useGetProfileCommunities.getEntities(onProfile)) void useGetProfileCommunities.prefetchFirstPage(onProfile);
  }
  refreshHomeFeed();
}

/** Those that aren't named are left. */
export const useReplaceJoinedCommunities = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'replaceJoinedCommunities',
      method: 'POST',
      path: '/rest/social/v2/profile/communities',
      payload: { body: z.object({ ids: z.array(id) }) },
    },
    options: { isIdempotent: true },
  },
  onDidExecute(_answer, { body: { ids } }) {
    const joinedAt = ServerTime.now();
    useGetCommunity.updateData(
      () => true,
      ({ data }) => void (data.joinedAt = ids.includes(data.id) ? joinedAt : 0),
    );
    followMemberships();
  },
});

const membership = {
  path: '/rest/social/v1/communities/:communityId/members',
  payload: { path: { communityId: id } },
  response: z.object({ data: CommunitySchema }),
} as const;

/** Who joins and leaves again has left. */
const options = { isIdempotent: true, limit: createLimit(1) };

/** The change shows at once; a refusal takes it back. */
const change = (communityId: string, joinedAt: number) =>
  useGetCommunity.updateData({ path: { communityId } }, ({ data }) => {
    if (data.joinedAt > 0 !== joinedAt > 0) data.members += joinedAt > 0 ? 1 : -1;
    data.joinedAt = joinedAt;
  });

export const useJoinCommunity = createUseMutationEndpoint({
  endpoint: { route: { ...membership, name: 'joinCommunity', method: 'POST' }, options },
  onWillExecute: ({ path }) => change(path.communityId, ServerTime.now()),
  onDidExecute({ data }) {
    keepCommunities([data]);
    followMemberships();
    showToast(translate('social.community.joined'));
  },
});

export const useLeaveCommunity = createUseMutationEndpoint({
  endpoint: { route: { ...membership, name: 'leaveCommunity', method: 'DELETE' }, options },
  onWillExecute: ({ path }) => change(path.communityId, 0),
  onDidExecute({ data }) {
    keepCommunities([data]);
    followMemberships();
    showToast(translate('social.community.left'));
  },
});

/** The largest first; on demand all new ones before that. */
export const sortCommunitiesByMembers = (list: readonly Community[], { newFirst = false } = {}): Community[] =>
  list.toSorted((one, other) => (newFirst && Number(other.isNew) - Number(one.isNew)) || other.members - one.members);
