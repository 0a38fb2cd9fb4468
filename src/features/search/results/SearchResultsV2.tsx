/*
 * Shows the recently viewed instruments for an empty query and the results for any other, as long
 * as the panel is within reach. The shared frame handles loading and failures, and the shared list
 * draws the rows, here with the item that carries a price.
 */
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { RecentlyViewedList, SearchListStyle } from '../recents/RecentlyViewedList';
import { useIsWithinReach } from '../recents/useIsWithinReach';
import { getSearchMatchConverters } from './createSearchMatchConverters';
import type { SearchPaginatedSection, SearchResultInstrument } from './foundInstruments';
import { ResultRowsList } from './ResultRowsList';
import { SearchInstrumentListItem, SearchInstrumentsListSkeleton } from './SearchInstrumentListItem';
import { getSearchResultTestId } from './SearchInstrumentTile';
import { SearchResultsFrame } from './SearchResultsFrame';
import { useSelectInstrumentFromSearch } from './useSelectInstrumentFromSearch';

type Props = { query: string; shouldShow: boolean; setQueryLoading: (isLoading: boolean) => void };

/** While the field has the focus: what was looked at, and what the query finds, each with its price. */
export function SearchResultsV2({ shouldShow, ...props }: Props) {
  // The handlers sit on the view around both contents, so it stays in place when typing swaps one
  // for the other.
  const [isWithinReach, focusHandlers] = useIsWithinReach(shouldShow);
  return (
    isWithinReach && (
      <CoreView flex={1} {...focusHandlers}>
        {props.query === '' ? (
          <RecentlyViewedList />
        ) : (
          <SearchResultsFrame {...props} Skeletons={SearchInstrumentsListSkeleton} ListComponent={List} />
        )}
      </CoreView>
    )
  );
}

/**
 * Leaves `hideBottomSeparator` aside, since this row draws no separator.
 */
function Item({ instrument }: { instrument: SearchResultInstrument }) {
  const { ticker, fullName } = instrument;
  const converters = getSearchMatchConverters(useColors());
  // Handed on as it is: the row calls it with the ticker.
  const select = useSelectInstrumentFromSearch('search', instrument);
  return (
    <SearchInstrumentListItem
      ticker={ticker}
      name={fullName}
      converters={converters}
      onPress={select}
      testID={getSearchResultTestId(ticker)}
    />
  );
}

/**
 * Kept outside the component, because a new function at each render would be a new component type,
 * and the list would lose its scroll position.
 */
const List = (sections: { tradableResults: SearchPaginatedSection; viewOnlyResults: SearchPaginatedSection }) => (
  <ResultRowsList {...sections} ItemComponent={Item} contentContainerStyle={SearchListStyle} />
);
