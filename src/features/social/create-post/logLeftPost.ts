import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getAccountTradingType } from '@/store/customer/customer';
import type { PostTarget } from '../messages/messagesSlice';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { useGetSocialProfile } from '../profileEndpoints';
import type { PostDraft } from './postDrafts';

/** What wasn't published is nobody else's business: only its length is told. */
export function logLeftPost(outcome: 'saved' | 'discarded', target: PostTarget, draft: PostDraft | undefined): void {
  const own = useGetOwnSocialProfile.getData({})?.data;
  const facts = {
    accountTradingType: getAccountTradingType(),
    postAuthor: own?.username ?? '',
    postTitleLength: draft?.title.length ?? 0,
    postContentLength: draft?.text.length ?? 0,
  };
  if (target.type === 'community') {
    AmplitudeLogger.logEvent(`social-community-create-post-${outcome}`, { ...facts, communityId: target.communityId });
    return;
  }
  const profile = useGetSocialProfile.getData({ path: { customerId: target.profileId } })?.data;
  const owner = profile ?? (own?.id === target.profileId ? own : undefined);
  AmplitudeLogger.logEvent(`social-profile-create-post-${outcome}`, {
    ...facts,
    postAuthorId: own?.id,
    profileOwnerId: target.profileId,
    profileOwnerUsername: owner?.username,
    profileOwnerFollowersCount: owner?.stats?.followers,
    profileOwnerFollowingCount: owner?.stats?.following,
    profileOwnerPostsCount: owner?.stats?.posts,
    profileOwnerPieCopiersCount: owner?.stats?.copiers,
    isFollowingProfileOwner: profile?.followedAt === undefined ? undefined : profile.followedAt > 0,
  });
}
