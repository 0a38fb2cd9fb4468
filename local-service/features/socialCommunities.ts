/*
 * Lists communities as a given viewer sees them and records who joins or leaves. Memberships are
 * kept by the customer's uuid, each as a map from community id to the time of joining, and
 * getSocial supplies them together with the communities. Stored communities pass through
 * showCommunity before they are sent, which adds the viewer's side, such as a joinedAt of 0 for
 * those not joined. Changes are therefore made first and shown afterwards.
 */
import type { z } from 'zod';
import type { CommunitySchema } from '@/core/schemas/socialCommunities';
import {
  useGetCommunities,
  useGetDefaultCommunities,
  useGetJoinedAndSuggestedCommunities,
  useGetPopularCommunitiesPublic,
  useGetProfileCommunities,
  useJoinCommunity,
  useLeaveCommunity,
  useReplaceJoinedCommunities,
} from '@/features/social/communityMemberships';
import type { Customer } from '../customers';
import { Refusal, type Service } from '../service';
import { type StoredCommunity, getSocial } from './socialModel';

type Community = z.input<typeof CommunitySchema>;

const largestFirst = (one: Community, other: Community) => other.members - one.members;

/** Which communities there are, and who reads them. */
export function answerSocialCommunities(service: Service): void {
  const { communities, memberships, getTies, showCommunity } = getSocial(service);
  // The filter sees the stored community, not the viewer's version of it; filters on membership
  // have to come after this.
  const showAll = (viewer: Customer, isMeant: (community: StoredCommunity) => boolean = () => true) =>
    [...communities.values()].filter(isMeant).map((community) => showCommunity(viewer, community));
  const find = (id: string): StoredCommunity => {
    const community = communities.get(id);
    if (!community) throw new Refusal(404, { code: 'CommunityNotFound' });
    return community;
  };

  service.answer(useGetCommunities, ({ customer, body: { type, search, filterByMembership, offset, limit } }) => {
    // An empty search finds everything, since every name includes the empty text.
    const words = search?.toLowerCase() ?? '';
    // "joined" keeps those with a time of joining, any other membership filter those without.
    // Trending ones go by posts, and by members where posts are equal.
    const found = showAll(customer)
      .filter(({ isNew }) => type !== 'new' || isNew)
      .filter(({ name, cashtag }) => name.toLowerCase().includes(words) || cashtag?.toLowerCase().includes(words))
      .filter(({ joinedAt }) => !filterByMembership || joinedAt > 0 === (filterByMembership === 'joined'))
      .toSorted(type === 'trending' ? (one, other) => other.posts - one.posts || largestFirst(one, other) : largestFirst);
    // Of 45 found, offset 20 and limit 20 give the 21st to the 40th and a next page, as 40 < 45.
    return { data: found.slice(offset, offset + limit), pagination: { hasNext: offset + limit < found.length } };
  });
  service.answer(useGetProfileCommunities, ({ customer, path, query }) => {
    const joined = [...(memberships.get(path.profileId)?.keys() ?? [])];
    // "below" is the last id of the page before. If it is missing or unknown, indexOf gives -1 and
    // the list starts at 0. With a, b, c and d joined, below b and a limit of 2, the page is c and
    // d, and nothing follows.
    const start = joined.indexOf(query.get('below') ?? '') + 1;
    const end = start + Number(query.get('limit'));
    return {
      data: joined.slice(start, end).map((id) => showCommunity(customer, find(id))),
      pagination: { hasNext: end < joined.length },
    };
  });
  service.answer(useGetJoinedAndSuggestedCommunities, ({ customer }) => {
    const all = showAll(customer).toSorted(largestFirst);
    // Only the suggestions are cut to 20; whoever has joined more sees them all.
    return {
      data: { joined: all.filter(({ joinedAt }) => joinedAt > 0), suggested: all.filter(({ joinedAt }) => joinedAt === 0).slice(0, 20) },
    };
  });
  service.answer(useGetDefaultCommunities, ({ customer }) => ({ data: showAll(customer, ({ isDefault }) => !!isDefault) }));
  service.answer(useGetPopularCommunitiesPublic, ({ customer }) => showAll(customer).toSorted(largestFirst).slice(0, 10));

  service.answer(useReplaceJoinedCommunities, ({ customer, body: { ids } }) => {
    const earlier = getTies(memberships, customer.uuid);
    // Communities that stay keep their time of joining, new ones get the present. An unknown id
    // throws before anything is set, so the earlier memberships remain. The order of the ids
    // becomes that of the profile's list.
    const joined = ids.map((id): [string, number] => [find(id).id, earlier.get(id) ?? service.now()]);
    memberships.set(customer.uuid, new Map(joined));
  });
  service.answer(useJoinCommunity, ({ customer, path }) => {
    const community = find(path.communityId);
    // Relies on getTies giving the stored map itself. Joining again renews the time but keeps the
    // place in the list.
    getTies(memberships, customer.uuid).set(community.id, service.now());
    return { data: showCommunity(customer, community) };
  });
  service.answer(useLeaveCommunity, ({ customer, path }) => {
    // Deleting what was never joined does nothing; an id that doesn't exist is refused by find on
    // the next line.
    getTies(memberships, customer.uuid).delete(path.communityId);
    return { data: showCommunity(customer, find(path.communityId)) };
  });
}
