import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { InstrumentsListMetadata } from '@/core/schemas/instrumentLists';
import { getAccountTradingType, getCustomerAccount } from '@/store/customer/customer';
import { getWatchlistsViewMode, updateActiveWatchlistIdLocalStorageValue } from '../watchlistsStorage';
import { getWatchlistIndex, getWatchlistMetadata, onActiveWatchlistIdChanged } from '../watchlistsStore';

/** Remembers which list each account shows. Called once at start-up. */
export function followActiveWatchlist(): void {
  onActiveWatchlistIdChanged(({ id, wasChangedManually }) => {
    if (id === undefined) return;
    const account = getCustomerAccount();
    if (account) void updateActiveWatchlistIdLocalStorageValue({ accountId: account.id, subSystem: account.type, watchlistId: id });
    const tradingType = getAccountTradingType();
    if (wasChangedManually || !tradingType) return;
    AmplitudeLogger.logEvent('watchlist-selected', {
      watchlistOrderIndex: getWatchlistIndex(id) + 1,
      ...getTypeProperties(getWatchlistMetadata(id)),
      tradingType,
      viewMode: getWatchlistsViewMode(),
    });
  });
}

/** The names that customers give their lists are their own. */
function getTypeProperties(metadata: InstrumentsListMetadata | undefined) {
  if (!metadata?.localizationKey) return { watchlistType: 'personal' };
  return metadata.contentsLocked
    ? { watchlistType: 'system', watchlistName: metadata.readableCaption }
    : { watchlistType: 'default-personal' };
}
