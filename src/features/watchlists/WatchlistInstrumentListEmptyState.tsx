/*
 * Fills the places around a watchlist's rows: the buttons below them, and the messages for an
 * empty list, for no lists at all and for a filter without matches. Whether instruments can be
 * added is read from the list's metadata and decides which buttons and hints appear. Adding leads
 * to the search screen in its add-to-watchlist mode, while settings and creation open through the
 * watchlist actions.
 */
import { Keyboard } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { InlineFlyoutCenteredContent } from '@/core/layout/flyouts/InlineFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { searchScreen } from '@/features/search/searchScreen';
import { HomeTabBarHeight } from '@/store/customer/homeLayouts';
import { openCreateWatchlistFlyout, openWatchlistSettings } from './watchlistActions';
import { canAddInstrumentToWatchlist } from './watchlistMetadata';
import { useWatchlistMetadata } from './watchlistsStore';

/**
 * Called while rendering, it returns the function that opens the search on a press. `sourceUI`
 * tells the entry points apart, and only the filter's passes a query.
 */
const useOpenSearch = (sourceUI: string, query?: string) =>
  searchScreen.useOpen({ mode: 'add-to-watchlist', folderNavigationHistory: [], sourceUI, query });

/**
 * `alignment` places the buttons along their row, which wraps when they don't fit.
 */
type ActionsProps = { watchlistId: number; alignment?: 'center' | 'flex-start' | 'flex-end'; marginTop?: number };

/** What can be done with a list, below its rows. */
export function WatchlistInstrumentsListActions({ watchlistId, alignment = 'center', marginTop }: ActionsProps) {
  const translate = useTranslate();
  // Decides two things: whether the add button is there, and whether the settings button shows its
  // label. Beside the add button it is a bare icon, so the `aria-label` has to name it for screen
  // readers.
  const canAdd = canAddInstrumentToWatchlist(useWatchlistMetadata(watchlistId));
  // Called even when nothing can be added, since hooks must run in the same order on each render.
  const search = useOpenSearch('watchlist-footer');
  const settings = translate('MoreViewController.settings');
  return (
    <CoreView flexDirection="row" flexWrap="wrap" justifyContent={alignment} gap={10} marginTop={marginTop}>
      {canAdd && (
        <CoreButton.SecondarySmall
          icon="plus-size-default-outline-no-platform-mobile"
          iconSize={16}
          text={translate('watchlist.add-instruments')}
          onPress={search}
          testID="add-to-watchlist-button-footer"
        />
      )}
      <CoreButton.SecondarySmall
        icon="settings-size-default"
        iconSize={22}
        text={canAdd ? undefined : settings}
        aria-label={settings}
        onPress={() => openWatchlistSettings(watchlistId)}
        testID="settings-button"
      />
    </CoreView>
  );
}

/**
 * Stands where an empty list's rows would be. The hint about adding follows the same condition as
 * the add button, so it doesn't invite to something the list won't allow.
 */
export function WatchlistInstrumentListEmptyState({
  watchlistId,
  hideActions,
  marginTop,
}: {
  watchlistId: number;
  /**
   * Leaves the texts without the buttons, the settings button included.
   */
  hideActions?: boolean;
  /**
   * Moves the whole content; the buttons keep their own distance of 20 from the text.
   */
  marginTop?: number;
}) {
  const translate = useTranslate();
  const canAdd = canAddInstrumentToWatchlist(useWatchlistMetadata(watchlistId));
  return (
    <InlineFlyoutCenteredContent offset={HomeTabBarHeight}>
      <CoreView alignItems="center" paddingHorizontal={20} marginTop={marginTop}>
        <CoreText.ContentTitle textAlign="center" lineHeight="compact" testID="watchlist-empty-state-text">
          {translate('watchlist.empty')}
        </CoreText.ContentTitle>
        {canAdd && (
          <CoreText.FinePrint textAlign="center" color="text2" marginTop={10}>
            {translate('watchlist.empty.description')}
          </CoreText.FinePrint>
        )}
        {!hideActions && <WatchlistInstrumentsListActions watchlistId={watchlistId} marginTop={20} />}
      </CoreView>
    </InlineFlyoutCenteredContent>
  );
}

/** In place of the list, when there is none. */
export function NoWatchlists() {
  // With no list there is no id to read metadata by, so creating one is the sole action offered.
  const translate = useTranslate();
  return (
    <InlineFlyoutCenteredContent offset={HomeTabBarHeight}>
      <CoreView alignItems="center" paddingHorizontal={20} gap={20} testID="no-watchlists">
        <CoreText.ContentTitle textAlign="center" lineHeight="compact">
          {translate('watchlist.none')}
        </CoreText.ContentTitle>
        <CoreButton.SecondarySmall
          icon="plus-size-default-outline-no-platform-mobile"
          iconSize={16}
          text={translate('watchlist.create')}
          onPress={() => openCreateWatchlistFlyout({ type: 'new', shouldAvoidKeyboard: true })}
        />
      </CoreView>
    </InlineFlyoutCenteredContent>
  );
}

/** The list's filter finds nothing. */
export function WatchlistInstrumentListSearchNoResults({ query }: { query: string }) {
  const translate = useTranslate();
  // Hands over what was typed into the filter, so the wider search starts from the same words. A
  // press elsewhere in the area only dismisses the keyboard; its role of none keeps it from being
  // announced as a control.
  const search = useOpenSearch('watchlist-search', query);
  return (
    <CoreView
      flex={1}
      alignItems="center"
      justifyContent="center"
      gap={20}
      role="none"
      noPressFeedback
      onPress={() => Keyboard.dismiss()}
      testID="search-no-results"
    >
      <CoreText.ContentLight textAlign="center">{translate('Search.noResults')}</CoreText.ContentLight>
      <CoreButton.SecondarySmall hug text={translate('watchlists-search.search-all')} onPress={search} />
    </CoreView>
  );
}
