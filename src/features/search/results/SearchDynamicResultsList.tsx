/*
 * Chooses how the found instruments are presented: a table in the wide layout, a list of tiles
 * elsewhere, and a message or nothing when there are no rows to show. Both presentations get the
 * same two sections.
 */
import { useIsOnline } from '@/core/api/useIsOnline';
import { useIsWideSearchLayout } from '../wideSearch';
import type { SearchPaginatedSection } from './foundInstruments';
import { getHasViewOnlySection } from './resultRows';
import { ResultRowsList } from './ResultRowsList';
import { SearchDynamicResultsTable } from './SearchDynamicResultsTable';
import { SearchInstrumentTile } from './SearchInstrumentTile';
import { SearchResultsEmptyData } from './SearchResultsEmptyData';

type Props = { tradableResults: SearchPaginatedSection; viewOnlyResults: SearchPaginatedSection };

/** What the hosted search has found; nothing while it has found nothing. */
export function SearchDynamicResultsList(sections: Props) {
  const isOnline = useIsOnline();
  const isWide = useIsWideSearchLayout();
  const hasTradable = sections.tradableResults.data.length > 0;
  // Tradable rows already loaded stay on screen without a connection. Without them the message
  // wins, even if there are view-only results.
  if (!isOnline && !hasTradable) return <SearchResultsEmptyData localizationKey="UIControls.missingData" />;
  if (!hasTradable && !getHasViewOnlySection(sections.viewOnlyResults)) return null;
  return isWide ? (
    <SearchDynamicResultsTable algoliaEventsEnabled {...sections} />
  ) : (
    <ResultRowsList {...sections} ItemComponent={SearchInstrumentTile} />
  );
}
