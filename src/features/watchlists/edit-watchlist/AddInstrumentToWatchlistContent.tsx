/*
 * Offers the watchlists that can take an instrument, and a last row that creates a new one. Each
 * row toggles membership: it reads the list from the store when pressed, then adds or removes the
 * ticker. The button in a row watches the store itself, so its state follows the change without
 * the row passing it down.
 */
import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { RoundedListButton } from '@/core/ui/components/RoundedButtons';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { useEventCallback } from '@/core/util/hooks';
import { addInstrumentToWatchlist, openCreateWatchlistFlyout, removeInstrumentFromWatchlist } from '../watchlistActions';
import type { AddInstrumentToWatchlistParams } from '../watchlistFlyouts';
import { canAddInstrumentToWatchlist, extractWatchlistName } from '../watchlistMetadata';
import {
  getWatchlistInstruments,
  useAreWatchlistsLoaded,
  useWatchlistInstruments,
  useWatchlistMetadata,
  useWatchlistMetadataById,
  useWatchlistsOrder,
} from '../watchlistsStore';

const RoundedButtonSize = 30;

export function AddInstrumentToWatchlistContent({ ticker, onWatchlistPress }: AddInstrumentToWatchlistParams) {
  const translate = useTranslate();
  const metadataById = useWatchlistMetadataById();
  const ids = useWatchlistsOrder().filter((id) => canAddInstrumentToWatchlist(metadataById[id]));
  // They also wait for the catalogue, which the search does without.
  const areLoaded = useAreWatchlistsLoaded();
  // Lists that are already known are shown above the loader. The text for having none waits for
  // loading to finish, so it can't flash up too early, and the row for creating a list is there in
  // every state.
  return (
    <CoreView paddingBottom={10}>
      {ids.map((id) => (
        <AddInstrumentToWatchlistItem key={id} watchlistId={id} ticker={ticker} onWatchlistPress={onWatchlistPress} />
      ))}
      {!areLoaded && <Loader flex="unset" height={60} />}
      {areLoaded && ids.length === 0 && (
        <CoreText.ContentLight color="text2" paddingHorizontal={20} paddingBottom={10}>
          {translate('watchlist.none')}
        </CoreText.ContentLight>
      )}
      <ListItem.Master
        title={translate('watchlist.create')}
        titleColor="brand"
        LeftColumnContentComponent={NewListIcon}
        onPress={() => openCreateWatchlistFlyout({ type: 'new', shouldAvoidKeyboard: true })}
        testID="create-watchlist-item"
      />
    </CoreView>
  );
}

const NewListIcon = () => (
  <Icon name="plus-size-default-outline-no-platform-mobile" size={18} containerSize={RoundedButtonSize} color="brand" />
);

type ItemProps = { watchlistId: number; ticker: string; onWatchlistPress?: () => void };

/** A press puts the instrument on the list, or takes it off. */
export function AddInstrumentToWatchlistItem({ watchlistId, ticker, onWatchlistPress }: ItemProps) {
  const translate = useTranslate();
  const metadata = useWatchlistMetadata(watchlistId);
  // The row and its button share this handler, so pressing either has the same effect.
  const toggle = useEventCallback(() => {
    // Read at the moment of the press and not taken from the render, so the choice between adding
    // and removing rests on what the store holds now.
    const tickers = getWatchlistInstruments(watchlistId);
    // Without loaded instruments it can't be known which way to toggle, so nothing happens and
    // onWatchlistPress isn't called either.
    if (!tickers) return;
    onWatchlistPress?.();
    const change = { watchlistId, instrument: ticker };
    if (tickers.includes(ticker)) removeInstrumentFromWatchlist(change);
    else addInstrumentToWatchlist(change);
  });
  // ListItem.Master takes a component and not an element. A new function in each render would be a
  // new component type to React, which would unmount the button and mount it afresh.
  const Button = useCallback(
    () => <ListButton watchlistId={watchlistId} ticker={ticker} onPress={toggle} />,
    [watchlistId, ticker, toggle],
  );
  if (!metadata) return null;
  const title = extractWatchlistName(metadata, translate);
  return (
    <ListItem.Master
      title={title}
      titleNumberOfLines={2}
      LeftColumnContentComponent={Button}
      onPress={toggle}
      bottomSeparator
      testID={`${title}-item`}
    />
  );
}

function ListButton({ watchlistId, ticker, onPress }: ItemProps & { onPress: () => void }) {
  const translate = useTranslate();
  const metadata = useWatchlistMetadata(watchlistId);
  // Subscribed to here because the memoised Button above carries no membership. Until the
  // instruments are loaded the list counts as not containing the ticker.
  const isListed = useWatchlistInstruments(watchlistId)?.includes(ticker) ?? false;
  // The label needs the name of the list, as the button alone wouldn't tell a screen reader which
  // list it changes.
  const name = metadata ? extractWatchlistName(metadata, translate) : '';
  return (
    <RoundedListButton
      isListed={isListed}
      aria-label={translate(isListed ? 'watchlist.remove-from' : 'watchlist.add-to', { name })}
      onPress={onPress}
    />
  );
}
