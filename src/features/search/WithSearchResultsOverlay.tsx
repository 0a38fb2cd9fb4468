import type { ReactNode } from 'react';
import { useBackPressHandler } from '@/core/layout/backPress';
import { FocusExtensionProvider, useIsFocused } from '@/core/layout/screenFocus';
import { useScreenProps } from '@/core/layout/screenProps';
import { unreachable } from '@/core/ui/animations/unreachable';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useEventCallback } from '@/core/util/hooks';
import { RecentSearchesOverlay } from './recents/RecentSearchesOverlay';
import { SearchByQueryContextProvider } from './results/SearchByQueryContextProvider';
import { SearchResults } from './results/SearchResults';
import { SearchResultsV2 } from './results/SearchResultsV2';
import { SearchV2Enabled } from './searchConstants';
import type { SearchScreenParams } from './searchParams';
import { useIsWideSearchLayout } from './wideSearch';

type Props = { children: ReactNode; hideRecentSearches?: boolean };

/** Lays what the screen's `query` has found over what a search begins with. */
export function WithSearchResultsOverlay({ children, hideRecentSearches = false }: Props) {
  const { query = '', isInputFocused = false, noResultsText, navigation } = useScreenProps<SearchScreenParams>();
  const isWide = useIsWideSearchLayout();
  const hasQuery = query.length > 0;
  const setQueryLoading = useEventCallback((isQueryLoading: boolean) => navigation?.setParams({ isQueryLoading }));
  useBackPressHandler(() => {
    navigation?.setParams({ query: '' });
    return true;
  }, useIsFocused() && hasQuery);

  const results = { query, setQueryLoading };
  return (
    <CoreView flex={1}>
      <CoreView flex={1} aria-hidden={hasQuery} style={hasQuery && unreachable}>
        <FocusExtensionProvider isFocused={!hasQuery}>{children}</FocusExtensionProvider>
      </CoreView>
      {!SearchV2Enabled && !hideRecentSearches && !isWide && <RecentSearchesOverlay />}
      {(SearchV2Enabled || hasQuery) && (
        <CoreView {...fillParent} pointerEvents="box-none">
          <SearchByQueryContextProvider query={query}>
            {SearchV2Enabled ? (
              <SearchResultsV2 {...results} shouldShow={isInputFocused} />
            ) : (
              <SearchResults {...results} noResultsText={noResultsText} />
            )}
          </SearchByQueryContextProvider>
        </CoreView>
      )}
    </CoreView>
  );
}
