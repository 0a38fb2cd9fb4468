/*
 * Describes the service's profile routes: reading profiles and lists, following, blocking and
 * reporting. Those made for hooks are used where a cached answer is wanted, the plain calls at the
 * end serve the workflows in profiles.ts. Answers with content are checked against zod schemas
 * built from the shared profile schema. Blocking and unblocking also adjust the customer's own
 * cached profile.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { PublicProfileSchema } from '@/core/schemas/socialProfiles';
import { useGetOwnSocialProfile } from './ownSocialProfile';

const id = z.string();
const blockedPath = '/rest/social/v2/profile/blocked-profiles';

const profilePath = '/rest/social/v3/profiles';
const ProfileAnswerSchema = z.object({ data: PublicProfileSchema });

/**
 * The same route as getProfileCall, with another name for the parameter. showFollowing writes new
 * profiles into this cache under customerId, so the name matters there.
 */
export const useGetSocialProfile = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSocialProfile',
      method: 'GET',
      path: `${profilePath}/:customerId`,
      payload: { path: { customerId: id } },
      response: ProfileAnswerSchema,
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

function countBlocked(by: 1 | -1): void {
  // Moves the cached count at once and never below zero: 0 with -1 stays 0.
  useGetOwnSocialProfile.updateData({}, ({ data: { stats } }) => void (stats.blocked = Math.max(0, stats.blocked + by)));
  // An earlier press, whose answer got lost, may have been counted already.
  useGetOwnSocialProfile.invalidate({});
}

export const useBlockUser = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'blockUser', method: 'PUT', path: `${blockedPath}/:id`, payload: { path: { id } } },
    options: { isIdempotent: true },
  },
  // The count is kept here, so callers such as onBlock mustn't adjust it too.
  onDidExecute: () => countBlocked(1),
});

export const useUnblockUser = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'unblockUser', method: 'DELETE', path: `${blockedPath}/:id`, payload: { path: { id } } },
    options: { isIdempotent: true },
  },
  onDidExecute: () => countBlocked(-1),
});

// What workflows call

const path = { customerUuid: id };
/**
 * below is the id of the last row already there; left out, it gives the first page.
 */
const paging = { limit: z.number(), below: id.optional() };
const pagination = z.object({ hasNext: z.boolean() });
const profiles = z.array(PublicProfileSchema);
/**
 * When it is missing, onFetchProfiles leaves the stored count alone.
 */
const total = z.number().optional();

export const getProfileCall = createEndpoint({
  access: 'read',
  route: { name: 'getProfile', method: 'GET', path: `${profilePath}/:customerUuid`, payload: { path }, response: ProfileAnswerSchema },
});

export const getFollowersCall = createEndpoint({
  access: 'read',
  route: {
    name: 'getFollowers',
    method: 'GET',
    path: `${profilePath}/:customerUuid/followers`,
    payload: { path, query: paging },
    response: z.object({ data: z.object({ followers: profiles, total }), pagination }),
  },
});

export const getFollowingCall = createEndpoint({
  access: 'read',
  route: {
    name: 'getFollowing',
    method: 'GET',
    path: `${profilePath}/:customerUuid/following`,
    payload: { path, query: paging },
    response: z.object({ data: z.object({ following: profiles, total }), pagination }),
  },
});

/** Answers with the profile as it is from then on. */
const followers = { path: `${profilePath}/:customerUuid/followers`, payload: { path }, response: ProfileAnswerSchema } as const;

/**
 * Shares path, payload and answer with unfollowing; only the method tells the two apart. The
 * returned profile is what showFollowing puts on display.
 */
export const followProfileCall = createEndpoint({
  access: 'write',
  route: { name: 'followProfile', method: 'POST', ...followers },
  options: { isIdempotent: true },
});

export const unfollowProfileCall = createEndpoint({
  access: 'write',
  route: { name: 'unfollowProfile', method: 'DELETE', ...followers },
  options: { isIdempotent: true },
});

/**
 * Has no response schema, as report only looks at whether the call succeeded.
 */
export const reportProfileCall = createEndpoint({
  access: 'write',
  route: { name: 'reportProfile', method: 'POST', path: `${profilePath}/:profileId/reports`, payload: { path: { profileId: id } } },
  options: { isIdempotent: true },
});
