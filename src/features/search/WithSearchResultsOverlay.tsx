/*
 * Keeps what a search begins with mounted, and lays the results over it while the screen's `query`
 * isn't empty. The screen's parameters drive this: the query decides when the content beneath is
 * covered, out of reach and without focus, and the results report their loading back through
 * `setQueryLoading`. What is inside gets a steadier copy of the parameters, so that typing doesn't
 * redraw it. In the `add-to-pie` mode the picked instruments are added after the content.
 */
import { type ReactNode, memo, useMemo, useRef } from 'react';
import { useBackPressHandler } from '@/core/layout/backPress';
import { FocusExtensionProvider, useIsFocused } from '@/core/layout/screenFocus';
import { type ScreenProps, ScreenPropsProvider, useScreenProps } from '@/core/layout/screenProps';
import { unreachable } from '@/core/ui/animations/unreachable';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useEventCallback } from '@/core/util/hooks';
import { PickedPieInstruments } from './pie-instruments/PickedPieInstruments';
import { SearchByQueryContextProvider } from './query/SearchByQueryContextProvider';
import { RecentSearchesOverlay } from './recents/RecentSearchesOverlay';
import { SearchResults } from './results/SearchResults';
import { SearchResultsV2 } from './results/SearchResultsV2';
import type { SearchScreenParams } from './searchParams';
import { SearchV2Enabled } from './start-page/searchConstants';
import { useIsWideSearchLayout } from './wideSearch';

type Props = { children: ReactNode; hideRecentSearches?: boolean };

/** What lies beneath results isn't drawn again with each key. */
const Beneath = memo(
  function Beneath({ children }: { isCovered: boolean; children: ReactNode }) {
    // The comparison says "same" whenever the next props are covered, so new children wait until
    // the cover goes and are then drawn in their latest form. A change of a context that they read
    // still reaches them.
    return children;
  },
  (_previous, { isCovered }) => isCovered,
);

/** The screen's properties for every row inside, which has no use for what is typed. */
function useSettledScreenProps(screenProps: ScreenProps<SearchScreenParams>): ScreenProps {
  // The first three change with typing and are taken out. Code inside that needs the query must
  // get it by props, as the results do.
  const { query: _query, isInputFocused: _isFocused, isQueryLoading: _isLoading, useScreenContext, ...props } = screenProps;
  const settled = useRef(props);
  // A shallow comparison: the kept object is swapped as soon as one property differs by identity.
  // Otherwise `current` stays the same object, the memo below returns its old value, and readers
  // of the provider aren't redrawn.
  if (Object.entries(props).some(([name, value]) => settled.current[name as keyof typeof props] !== value)) settled.current = props;
  const { current } = settled;
  // Made anew with each parameter, and does the same.
  // oxlint-disable-next-line react/exhaustive-deps
  return useMemo(() => ({ ...current, useScreenContext }) as ScreenProps, [current]);
}

/** Lays what the screen's `query` has found over what a search begins with. */
export function WithSearchResultsOverlay({ children, hideRecentSearches = false }: Props) {
  const screenProps = useScreenProps<SearchScreenParams>();
  const { query = '', isInputFocused = false, mode, noResultsText, navigation } = screenProps;
  const isWide = useIsWideSearchLayout();
  const hasQuery = query.length > 0;
  const setQueryLoading = useEventCallback((isQueryLoading: boolean) => navigation?.setParams({ isQueryLoading }));
  // A back press first empties the query and reports itself as handled, so the screen stays. With
  // no query, or on a screen without focus, the handler is off and the press goes on to whatever
  // else handles it.
  useBackPressHandler(() => {
    navigation?.setParams({ query: '' });
    return true;
  }, useIsFocused() && hasQuery);

  const results = { query, setQueryLoading };
  const content = (
    <CoreView flex={1}>
      <ScreenPropsProvider value={useSettledScreenProps(screenProps)}>
        <CoreView flex={1} aria-hidden={hasQuery} style={hasQuery && unreachable}>
          <FocusExtensionProvider isFocused={!hasQuery}>
            <Beneath isCovered={hasQuery}>{children}</Beneath>
          </FocusExtensionProvider>
        </CoreView>
        {!SearchV2Enabled && !hideRecentSearches && !isWide && <RecentSearchesOverlay isWanted={isInputFocused && !hasQuery} />}
        {/* Already there when the first key comes. */}
        {(SearchV2Enabled || hasQuery || isInputFocused) && (
          <CoreView {...fillParent} pointerEvents="box-none">
            <SearchByQueryContextProvider query={query}>
              {SearchV2Enabled ? (
                <SearchResultsV2 {...results} shouldShow={isInputFocused} />
              ) : (
                hasQuery && <SearchResults {...results} noResultsText={noResultsText} />
              )}
            </SearchByQueryContextProvider>
          </CoreView>
        )}
      </ScreenPropsProvider>
    </CoreView>
  );
  if (mode !== 'add-to-pie') return content;
  return (
    <CoreView flex={1}>
      {content}
      <PickedPieInstruments />
    </CoreView>
  );
}
