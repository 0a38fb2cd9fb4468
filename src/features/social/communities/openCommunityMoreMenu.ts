import { translate } from '@/core/l10n/translate';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { filterFalsy } from '@/core/util/collections';
import { awaitBriefly } from '@/core/util/time';
import { followPress } from '@/core/util/unansweredPresses';
import { getAccountTradingType } from '@/store/customer/customer';
import { useGetCommunity } from '../communityEndpoints';
import { useLeaveCommunity } from '../communityMemberships';
import { changeSubscription, useIsSubscribedForSocialNotifications } from '../socialSubscriptions';
import { SocialCommunitiesAmplitudeLogger } from './socialCommunitiesAmplitudeLogger';

const type = 'community-post' as const;

async function changeNotifications(objectId: string, isSubscribed: boolean): Promise<void> {
  const result = await coverWhileSlow(changeSubscription({ type, objectId }, isSubscribed));
  if (!result.ok) result.error.handle();
}

async function leave(communityId: string): Promise<void> {
  const result = await useLeaveCommunity.execute({ path: { communityId } });
  if (!result.ok) return result.error.handle();
  SocialCommunitiesAmplitudeLogger.logEvent('social-community-leave', {
    accountTradingType: getAccountTradingType(),
    communityId,
    sourceUI: 'community-screen-more-menu',
  });
}

/** What else can be done with a community: being told of its posts, and for members leaving it. */
export const openCommunityMoreMenu = (communityId: string) => followPress((isAbandoned) => openMenu(communityId, isAbandoned));

async function openMenu(communityId: string, isAbandoned: () => boolean): Promise<void> {
  const isMember = (useGetCommunity.getData({ path: { communityId } })?.data.joinedAt ?? 0) > 0;
  const asking = useIsSubscribedForSocialNotifications.execute({ path: { type, objectId: communityId } });
  // Who wants to leave needn't wait for it.
  const subscription = await (isMember ? awaitBriefly(asking) : asking);
  if (isAbandoned()) return;
  if (subscription?.ok === false && !isMember) return subscription.error.handle();
  const isSubscribed = subscription?.ok && !!subscription.data?.data.isSubscribed;
  const choices = filterFalsy([
    subscription?.ok && {
      text: translate(isSubscribed ? 'social.community.disable-notifications' : 'social.community.enable-notifications'),
      act: () => changeNotifications(communityId, !isSubscribed),
    },
    isMember && { text: translate('social.community.leave'), act: () => void leave(communityId) },
  ]);
  openActionSheet({
    options: {
      options: [...choices.map(({ text }) => text), translate('UIControls.cancel')],
      cancelButtonIndex: choices.length,
      destructiveButtonIndex: isMember ? choices.length - 1 : undefined,
    },
    callback: (index) => choices[index]?.act(),
  });
}
