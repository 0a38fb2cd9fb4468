import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';
import { useGetJoinedAndSuggestedCommunities } from '../communityMemberships';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { selectCommunitiesScreen } from './selectCommunitiesScreen';

/** Whoever is new here chooses a few communities before they join their first one. Done once that is closed. */
export async function ensureHasSuggestedCommunities(sourceUI: string, mandatoryCommunityId?: string): Promise<void> {
  const stopLoader = startGlobalLoaderDebounced('with-mask', 200);
  const isNewHere = await continuePress(checkIsNewHere().finally(stopLoader));
  if (isNewHere) await selectCommunitiesScreen.openAndWait({ sourceUI: `join-community-${sourceUI}`, mandatoryCommunityId });
}

/** Nobody hears of a failure: they join all the same, and would take it for one of that. */
async function checkIsNewHere(): Promise<boolean> {
  const profile = await useGetOwnSocialProfile.execute({});
  if (!profile.ok || profile.data.data.username) return false;
  const communities = await useGetJoinedAndSuggestedCommunities.execute({}, { staleAfterMs: 0 });
  return communities.ok && communities.data.data.joined.length === 0;
}
