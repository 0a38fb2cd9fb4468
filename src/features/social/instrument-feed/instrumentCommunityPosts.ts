/*
 * Asks for the latest posts of an instrument's community and tells when to show their loading
 * state. The payload is built in one place, so that its users ask for the same posts.
 */
import { useRef } from 'react';
import { useGetInstrumentScreenCommunityPosts } from '../messageEndpoints';

/** An instrument's community is known by its cashtag. */
export const getCommunityPostsPayload = (communityId: string) =>
  ({ body: { communityId, streamType: 'community-posts-instrument', sortOrder: 'desc', limit: 8 } }) as const;

/**
 * False also while nothing has been loaded, as missing data counts as zero posts.
 */
export const useHasCommunityWithPosts = (communityId: string): boolean =>
  (useGetInstrumentScreenCommunityPosts(getCommunityPostsPayload(communityId)).data?.data.length ?? 0) > 0;

type FirstLoad = 'not-started' | 'in-progress' | 'ended';

const areEqual = (one: Record<string, unknown>, other: Record<string, unknown>): boolean =>
  Object.keys({ ...one, ...other }).every((name) => Object.is(one[name], other[name]));

/** True through the first load since the reset value last changed, and in no later one. */
export function useLoadingOnce(isLoading: boolean, resetValue: Record<string, unknown>): boolean {
  // A plain record changed while rendering: the result is right in the same render, and no further
  // one is set off.
  const last = useRef<{ resetValue: Record<string, unknown>; load: FirstLoad }>({ resetValue, load: 'not-started' }).current;
  if (!areEqual(last.resetValue, resetValue)) last.load = 'not-started';
  last.resetValue = resetValue;
  if (last.load === 'not-started' && isLoading) last.load = 'in-progress';
  else if (last.load === 'in-progress' && !isLoading) last.load = 'ended';
  return last.load !== 'ended' && isLoading;
}
