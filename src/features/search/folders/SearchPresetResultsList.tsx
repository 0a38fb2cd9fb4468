/*
 * Draws instruments that are already at hand as search tiles, with an optional header that scrolls
 * with them.
 */
import type { ReactElement } from 'react';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import type { SearchResultInstrument } from '../results/foundInstruments';
import { SearchInstrumentTile } from '../results/SearchInstrumentTile';

/**
 * Kept outside the component so that each render hands the list the same function.
 */
const renderResult = ({ item }: { item: SearchResultInstrument }) => <SearchInstrumentTile instrument={item} />;

/**
 * A ticker may occur once in the results, since it is the row's key.
 */
type Props = { results: readonly SearchResultInstrument[]; ListHeaderComponent?: ReactElement };

/** A fixed list of instruments. */
export const SearchPresetResultsList = ({ results, ListHeaderComponent }: Props) => (
  <CoreFlatList
    data={results}
    renderItem={renderResult}
    keyExtractor={({ ticker }) => ticker}
    {...dismissKeyboardOnDrag}
    ListHeaderComponent={ListHeaderComponent}
  />
);
