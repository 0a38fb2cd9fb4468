/*
 * Lists the watchlists in their stored order as a menu; a press closes it and makes that list the
 * active one.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { FlyoutFlatList } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { InstrumentListTag } from '../InstrumentListTag';
import { extractWatchlistName } from '../watchlistMetadata';
import { setActiveWatchlistId } from '../watchlistOperations';
import { useIsWatchlistActive, useWatchlistMetadata, useWatchlistsOrder } from '../watchlistsStore';

/**
 * Serves only to reckon how many items are drawn at first: a height of 620 gives 15.5, rounded up
 * to 16. The gaps between items aren't counted, which errs towards a few too many.
 */
const ITEM_HEIGHT = 40;

export function SelectWatchlistContextMenuContent({ close }: FlyoutContentProps) {
  const { height } = useContainerDimensions();
  return (
    <FlyoutFlatList
      data={useWatchlistsOrder()}
      keyExtractor={String}
      initialNumToRender={Math.ceil(height / ITEM_HEIGHT)}
      contentContainerStyle={{ padding: 10, rowGap: 5 }}
      renderItem={({ item }) => <MenuListItem watchlistId={item} close={close} />}
    />
  );
}

function MenuListItem({ watchlistId, close }: FlyoutContentProps<{ watchlistId: number }>) {
  const translate = useTranslate();
  const metadata = useWatchlistMetadata(watchlistId);
  const isActive = useIsWatchlistActive(watchlistId);
  // The order can hold an id whose metadata isn't there; such an item is left out.
  if (!metadata) return null;
  return (
    <InstrumentListTag
      text={extractWatchlistName(metadata, translate)}
      selected={isActive}
      onPress={() => {
        close();
        setActiveWatchlistId({ id: watchlistId, isManualChange: true });
      }}
    />
  );
}
