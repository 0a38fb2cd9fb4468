import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { useColors } from '@/core/ui/theme';
import { EmptyArray } from '@/core/util/empty';
import { instrumentScreen } from '@/features/instruments/instrumentScreen';
import { useFilteredInstruments } from '@/features/watchlists/useFilteredInstruments';
import { useGetWatchlists } from '@/features/watchlists/useGetWatchlists';
import {
  WatchlistInstrumentListEmptyState,
  WatchlistInstrumentsListActions,
} from '@/features/watchlists/WatchlistInstrumentListEmptyState';
import { WatchlistInstrumentsListSkeleton } from '@/features/watchlists/WatchlistInstrumentsListSkeleton';
import { WatchlistInstrumentTile } from '@/features/watchlists/WatchlistInstrumentTile';
import { useWatchlistsViewMode } from '@/features/watchlists/watchlistsStorage';
import { useActiveWatchlistId } from '@/features/watchlists/watchlistsStore';
import { HomeModeButton } from '../HomeModeButton';
import { HomeScreenStandaloneTabBarContainer } from '../tabs/HomeTabBar';
import { HomeScreenWidgets } from '../widgets/HomeScreenWidgets';
import { withUnmountWhileLoggingIn } from '../withUnmountWhileLoggingIn';

type Props = { onInstrumentPress: (ticker: string) => unknown };

/** No list has it. */
const NO_LIST = -1;
const getKey = (ticker: string) => ticker;

/** Home in one list: the account, then the instruments of the chosen list. */
export const HomeScreenList = withUnmountWhileLoggingIn(function HomeScreenList({ onInstrumentPress }: Props) {
  const watchlistId = useActiveWatchlistId();
  const tickers = useFilteredInstruments(watchlistId ?? NO_LIST, '');
  return (
    <CoreFlatList
      data={watchlistId === undefined ? EmptyArray : tickers}
      keyExtractor={getKey}
      viewabilityConfig={{ itemVisiblePercentThreshold: 0 }}
      ListHeaderComponent={Header}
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

const Header = () => (
  <CoreView>
    <HomeScreenWidgets
      contentMarginHorizontal={15}
      contentMarginTop={10}
      paddingTop={5}
      paddingBottom={10}
      isInInteractiveList={false}
      isValueNamed
    />
    <HomeScreenStandaloneTabBarContainer showSeparator={false} />
    <HomeModeButton position="absolute" top={10} right={15} />
  </CoreView>
);

function Empty({ watchlistId }: { watchlistId: number | undefined }) {
  const { error, isLoading, refresh } = useGetWatchlists();
  if (watchlistId !== undefined) return <WatchlistInstrumentListEmptyState watchlistId={watchlistId} marginTop={40} />;
  return error ? <Retry isLoading={isLoading} onRetry={refresh} /> : <WatchlistInstrumentsListSkeleton />;
}

/** The one that is open beside the list is marked. */
function Row({ ticker, onPress }: { ticker: string; onPress: (ticker: string) => unknown }) {
  const { hover } = useColors();
  const isOpen = instrumentScreen.useIsOpen({ ticker });
  return (
    <CoreView>
      <WatchlistInstrumentTile ticker={ticker} viewMode={useWatchlistsViewMode()} onPress={onPress} />
      {isOpen && (
        <CoreView
          position="absolute"
          top={3}
          bottom={3}
          left={5}
          right={5}
          borderRadius={15}
          backgroundColor={hover}
          pointerEvents="none"
          testID="open-instrument-mark"
        />
      )}
    </CoreView>
  );
}
