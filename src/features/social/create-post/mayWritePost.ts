import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getAccountTradingType } from '@/store/customer/customer';
import { SocialCommunitiesAmplitudeLogger } from '../communities/socialCommunitiesAmplitudeLogger';
import { useGetCommunity } from '../communityEndpoints';
import { useJoinCommunity } from '../communityMemberships';
import { ensureProfileExists } from '../edit-profile/ensureProfileExists';
import type { PostTarget } from '../messages/messagesSlice';
import { ensureCanPublishContent } from '../ownSocialProfile';

/** Whoever writes the first post of a community joins it. */
async function joinEmptyCommunity(communityId: string): Promise<void> {
  const path = { communityId };
  const community = useGetCommunity.getData({ path })?.data;
  if (community?.joinedAt !== 0 || community.posts !== 0) return;
  const result = await coverWhileSlow(useJoinCommunity.execute({ path }));
  if (!result.ok) return;
  SocialCommunitiesAmplitudeLogger.logEvent('social-community-join', {
    accountTradingType: getAccountTradingType(),
    communityId,
    sourceUI: 'community-screen-empty-state-cta',
  });
}

/** Where they may not, the customer has been told why. */
export async function mayWritePost(target?: PostTarget): Promise<{ continue: boolean }> {
  if (!ensureCanPublishContent() || !(await ensureProfileExists())) return { continue: false };
  if (target?.type === 'community') await joinEmptyCommunity(target.communityId);
  return { continue: true };
}
