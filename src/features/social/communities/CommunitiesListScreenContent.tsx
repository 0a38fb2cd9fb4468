/*
 * Puts the search text from the screen's context into the paginated list of one type. Opening is
 * logged apart from the list, so typing logs nothing.
 */
import { useEffect } from 'react';
import { useScreenContext } from '@/core/layout/screenProps';
import { useSettledQuery } from '@/core/util/hooks';
import { getAccountTradingType } from '@/store/customer/customer';
import { CommunitiesListPaginated } from './CommunitiesListPaginated';
import type { CommunitiesListContext, CommunitiesListParams } from './communitiesListScreen';
import { SocialCommunitiesAmplitudeLogger } from './socialCommunitiesAmplitudeLogger';

export function CommunitiesListScreenContent({ type }: CommunitiesListParams) {
  const [{ searchQuery }] = useScreenContext<CommunitiesListContext>();
  // Runs on mount and again when the type changes.
  useEffect(() => {
    SocialCommunitiesAmplitudeLogger.logEvent('social-communities-list-search-open', {
      accountTradingType: getAccountTradingType(),
      communitiesListType: type,
    });
  }, [type]);
  // Trimmed before it settles, so a space typed at either end gives the same string and no new
  // query.
  return <CommunitiesListPaginated type={type} searchQuery={useSettledQuery(searchQuery.trim(), 200)} />;
}
