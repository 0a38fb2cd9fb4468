/*
 * Lists the instruments looked at last as rows under a heading that scrolls with them. The rows
 * get only a ticker and the selection callback, and are wrapped so that the arrow keys can reach
 * them.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { ArrowKeyRows } from '../results/ArrowKeyRows';
import { SearchInstrumentListItem } from '../results/SearchInstrumentListItem';
import { useSelectInstrumentFromSearch } from '../results/useSelectInstrumentFromSearch';

/**
 * Begins the test ID of each row and is also how `ArrowKeyRows` is told which rows are meant, so
 * both must use the same text. Ticker ABC gives "recently-viewed-ABC".
 */
const ROW = 'recently-viewed-';

/** Text begins where that of the field does. */
export const SearchListStyle = { paddingHorizontal: 5 } as const;

export function RecentlyViewedList() {
  const translate = useTranslate();
  // An empty list would leave the heading standing alone. `RecentSearchesOverlay` first mounts
  // this when there is something to list.
  const recents = useRecentlyViewedInstruments();
  const select = useSelectInstrumentFromSearch('recently-viewed');
  return (
    <ArrowKeyRows rowTestIdPrefix={ROW} flex={1} backgroundColor="mainBackground" testID="recent-searches">
      <CoreFlatList
        data={recents}
        keyExtractor={({ ticker }) => ticker}
        contentContainerStyle={SearchListStyle}
        ListHeaderComponent={
          <CoreText.ContentTitle role="heading" marginHorizontal={15} marginTop={15} marginBottom={5}>
            {translate('search.recents')}
          </CoreText.ContentTitle>
        }
        renderItem={({ item: { ticker } }) => <SearchInstrumentListItem ticker={ticker} onPress={select} testID={ROW + ticker} />}
      />
    </ArrowKeyRows>
  );
}
