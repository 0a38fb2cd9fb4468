import { getAccountTradingType } from '@/store/customer/customer';
import { useGetDefaultCommunities, useGetJoinedAndSuggestedCommunities } from '../communityMemberships';
import { SocialCommunitiesAmplitudeLogger } from './socialCommunitiesAmplitudeLogger';

const getIds = (communities: readonly { id: string }[] = []) => communities.map(({ id }) => id);

/** What has changed about whose posts the customer reads. Whoever had joined none read the default ones. */
export function logCustomiseFeed({ sourceUI, selected }: { sourceUI: string; selected: readonly string[] }): void {
  const lists = useGetJoinedAndSuggestedCommunities.getData({})?.data;
  if (!lists) return;
  const joined = getIds(lists.joined);
  const defaults = joined.length === 0 ? getIds(useGetDefaultCommunities.getData({})?.data) : undefined;
  const before = defaults ?? joined;
  const added = selected.filter((id) => !before.includes(id));
  const removed = before.filter((id) => !selected.includes(id));
  const accountTradingType = getAccountTradingType();
  const log = (name: string, communityId: string) =>
    SocialCommunitiesAmplitudeLogger.logEvent(name, { accountTradingType, communityId, sourceUI: 'customise-feed' });
  for (const id of added) log('social-community-join', id);
  for (const id of removed) log('social-community-leave', id);
  SocialCommunitiesAmplitudeLogger.logEvent('social-customise-feed', {
    accountTradingType,
    sourceUI,
    addedCommunities: added,
    addedCommunitiesCount: added.length,
    selectedCommunities: selected,
    selectedCommunitiesCount: selected.length,
    removedCommunities: removed,
    removedCommunitiesCount: removed.length,
    ...(defaults && { defaultCommunities: defaults, defaultCommunitiesCount: defaults.length }),
  });
}
