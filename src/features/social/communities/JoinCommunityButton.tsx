/*
 * A button that joins a community, or runs the caller's onPress in place of that. Joining first
 * makes sure that the customer has suggested communities, which may put a choice in between, then
 * looks again whether there is still something to join, and only then sends the request.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { useDebouncedLoader, useOneAtATime } from '@/core/util/hooks';
import { getAccountTradingType } from '@/store/customer/customer';
import { useGetCommunity } from '../communityEndpoints';
import { useJoinCommunity } from '../communityMemberships';
import { ensureHasSuggestedCommunities } from './ensureHasSuggestedCommunities';
import { SocialCommunitiesAmplitudeLogger } from './socialCommunitiesAmplitudeLogger';

type Props = {
  communityId: string;
  sourceUI: string;
  /** In place of joining. */
  onPress?: (communityId: string) => Promise<unknown>;
  /**
   * The preset looks up both a component and its config, so it must be a key of both.
   */
  preset?: keyof typeof CoreButton & keyof typeof CoreButtonPresetConfigs;
};

async function join(communityId: string, sourceUI: string): Promise<void> {
  await ensureHasSuggestedCommunities(sourceUI, communityId);
  // It may have been joined there.
  if (useGetCommunity.getData({ path: { communityId } })?.data.joinedAt !== 0) return;
  // Reached with a joinedAt of exactly 0. A community that isn't in hand gives undefined, which
  // differs from 0, and so stops above as well.
  const result = await useJoinCommunity.execute({ path: { communityId } });
  // A refusal is handled by the error itself and ends here, so just a join that succeeded is
  // logged.
  if (!result.ok) return result.error.handle();
  SocialCommunitiesAmplitudeLogger.logEvent('social-community-join', {
    accountTradingType: getAccountTradingType(),
    communityId,
    sourceUI: 'communities-list-screen-all',
  });
}

export function JoinCommunityButton({ communityId, sourceUI, onPress, preset = 'Primary' }: Props) {
  const translate = useTranslate();
  const [isPending, setIsPending] = useState(false);
  // The request has its own loading state, kept per community; isPending covers the time of a
  // custom onPress, which the endpoint knows nothing about.
  const isJoining = useJoinCommunity.useIsLoading({ path: { communityId } });
  const press = useOneAtATime(async () => {
    if (!onPress) return join(communityId, sourceUI);
    setIsPending(true);
    // Cleared after a rejection too, or the button would go on loading.
    await onPress(communityId).finally(() => setIsPending(false));
  });
  const Button = CoreButton[preset];
  // A preset whose config has a 'hug' key, whatever its value, gets the short label and no shadow.
  const hug = 'hug' in CoreButtonPresetConfigs[preset]();
  return (
    <Button
      text={translate(hug ? 'social.communities.join' : 'social.communities.join-community')}
      shadow={!hug}
      loading={useDebouncedLoader(isPending || isJoining)}
      onPress={() => void press()}
      testID="join-community-button"
    />
  );
}
