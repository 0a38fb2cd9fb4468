import { useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useTellThatValueIsBelow } from '@/core/layout/appHeader';
import { withUnmountWhileLoggingIn } from '@/core/layout/withUnmountWhileLoggingIn';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { EmptyArray } from '@/core/util/empty';
import { useFilteredInstruments } from '@/features/watchlists/useFilteredInstruments';
import { useGetWatchlists } from '@/features/watchlists/useGetWatchlists';
import {
  NoWatchlists,
  WatchlistInstrumentListEmptyState,
  WatchlistInstrumentsListActions,
} from '@/features/watchlists/WatchlistInstrumentListEmptyState';
import { WatchlistInstrumentsListSkeleton } from '@/features/watchlists/WatchlistInstrumentsListSkeleton';
import { WatchlistInstrumentTile } from '@/features/watchlists/WatchlistInstrumentTile';
import { useWatchlistsViewMode } from '@/features/watchlists/watchlistsStorage';
import { useActiveWatchlistId, useHasNoWatchlists } from '@/features/watchlists/watchlistsStore';
import { HomeBackdrop } from '../HomeFrame';
import { HomeModeButton } from '../layout/HomeModeButton';
import { HomeScreenStandaloneTabBarContainer } from '../tabs/HomeTabBar';
import { useHomeTabs, useMeasureHomeContentFocusedTimeEffect } from '../tabs/useHomeTabs';
import { HomeScreenWidgets } from '../widgets/HomeScreenWidgets';
import { type WidgetGroupId, useWidgetGroupIds } from '../widgets/widgetGroups';

type Props = { onInstrumentPress: (ticker: string) => unknown };

/** No list has it. */
const NO_LIST = -1;
const getKey = (ticker: string) => ticker;

/** Home in one list: the account, then the instruments of the chosen list. */
export const HomeScreenList = withUnmountWhileLoggingIn(function HomeScreenList({ onInstrumentPress }: Props) {
  const watchlistId = useActiveWatchlistId();
  const tickers = useFilteredInstruments(watchlistId ?? NO_LIST, '');
  const { tabs, selectedTabIndex } = useHomeTabs();
  useMeasureHomeContentFocusedTimeEffect(selectedTabIndex === null ? undefined : tabs[selectedTabIndex]);
  const { measure, followScroll } = useValueInHeader();
  return (
    <CoreFlatList
      onScroll={followScroll}
      data={watchlistId === undefined ? EmptyArray : tickers}
      keyExtractor={getKey}
      viewabilityConfig={{ itemVisiblePercentThreshold: 0 }}
      ListHeaderComponent={<Header onWidgetGroupLayout={measure} />}
      ListEmptyComponent={<Empty watchlistId={watchlistId} />}
      ListFooterComponent={
        watchlistId !== undefined && tickers.length > 0 ? (
          <WatchlistInstrumentsListActions watchlistId={watchlistId} marginTop={20} />
        ) : undefined
      }
      renderItem={({ item }) => <Row ticker={item} onPress={onInstrumentPress} />}
    />
  );
});

/** The header of wide windows says what the account is worth once that has left the page. */
function useValueInHeader() {
  const hasValue = useWidgetGroupIds().includes('account-value');
  const valueBottom = useRef(Infinity);
  const [isCovered, setIsCovered] = useState(false);
  useTellThatValueIsBelow(hasValue && !isCovered);
  return {
    measure({ nativeEvent: { layout } }: LayoutChangeEvent, id: WidgetGroupId) {
      if (id === 'account-value') valueBottom.current = layout.y + layout.height;
    },
    followScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      setIsCovered(nativeEvent.contentOffset.y > valueBottom.current / 2);
    },
  };
}

type HeaderProps = { onWidgetGroupLayout: (event: LayoutChangeEvent, id: WidgetGroupId) => void };

function Header({ onWidgetGroupLayout }: HeaderProps) {
  const [first] = useWidgetGroupIds();
  const isBesideValue = first === 'account-value';
  return (
    <CoreView>
      <HomeBackdrop>
        {!isBesideValue && <HomeModeButton alignSelf="flex-end" marginTop={10} marginRight={15} />}
        <HomeScreenWidgets
          contentMarginHorizontal={15}
          contentMarginTop={10}
          paddingTop={5}
          paddingBottom={10}
          isInInteractiveList={false}
          isValueNamed
          onWidgetGroupLayout={onWidgetGroupLayout}
        />
        {isBesideValue && <HomeModeButton position="absolute" top={6} right={15} />}
      </HomeBackdrop>
      <HomeScreenStandaloneTabBarContainer showSeparator={false} />
    </CoreView>
  );
}

function Empty({ watchlistId }: { watchlistId: number | undefined }) {
  const { error, isLoading, refresh } = useGetWatchlists();
  const hasNone = useHasNoWatchlists();
  if (hasNone) return <NoWatchlists />;
  if (watchlistId !== undefined) return <WatchlistInstrumentListEmptyState watchlistId={watchlistId} marginTop={40} />;
  return error ? <Retry flex="unset" marginTop={40} isLoading={isLoading} onRetry={refresh} /> : <WatchlistInstrumentsListSkeleton />;
}

const Row = ({ ticker, onPress }: { ticker: string; onPress: (ticker: string) => unknown }) => (
  <WatchlistInstrumentTile ticker={ticker} viewMode={useWatchlistsViewMode()} onPress={onPress} />
);
