import { getReduxState } from '@/core/centralStore/centralStore';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { getWish, noteSettled } from '../messages/settleWish';
import { useGetSocialProfile } from '../profileEndpoints';
import { type WithProfiles, profilesSlice } from './profilesSlice';

export const toFollowKey = (id: string): string => `follow ${id}`;
const toBlockKey = (id: string): string => `block of ${id}`;
export const noteBlock = (id: string, isBlocked: boolean): void => noteSettled(toBlockKey(id), isBlocked);

/** In the store while a page or list shows them; followed beside a post, they may be known all the same. */
export const getKnown = (id: string): PublicProfile | undefined =>
  getReduxState(({ profiles }: WithProfiles) => profilesSlice.selectors.selectEntity(profiles, id)) ??
  useGetSocialProfile.getData({ path: { customerId: id } })?.data;

/** The service, asked at that time, may have answered before it knew whom the customer follows now, and whom they have blocked. */
export function getOwnTies(id: string, askedAt: number): Partial<Pick<PublicProfile, 'followedAt' | 'isBlocked'>> {
  const known = getWish(toFollowKey(id), askedAt) && getKnown(id);
  const block = getWish<boolean>(toBlockKey(id), askedAt);
  return { ...(known && { followedAt: known.followedAt }), ...(block && { isBlocked: block.value || undefined }) };
}
