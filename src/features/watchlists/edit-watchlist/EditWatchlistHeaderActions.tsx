/*
 * Shows the row of buttons above a watchlist being edited: add instruments, delete the list, or
 * make a pie of its instruments. Deleting and creating a pie both end with leaving the screen, and
 * each waits for running interactions at a different point of its sequence.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { EmptyArray } from '@/core/util/empty';
import { useIsAccountEligibleForPies } from '@/features/instruments/pieEligibility';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';
import { searchScreen } from '@/features/search/searchScreen';
import { useTickersForPie } from '../useTickersForPie';
import { getCanDeleteWatchlist } from '../watchlistMetadata';
import { deleteWatchlist } from '../watchlistOperations';
import { useWatchlistInstruments, useWatchlistMetadata } from '../watchlistsStore';

const ICON_SIZE = 22;

export function EditWatchlistHeaderActions({ watchlistId }: { watchlistId: number }) {
  const translate = useTranslate();
  // Missing when this is drawn outside a screen; going back is then skipped and the rest still
  // runs.
  const navigation = useOptionalScreenProps()?.navigation;
  const canDelete = getCanDeleteWatchlist(useWatchlistMetadata(watchlistId));
  // Until the instruments are loaded the shared empty array is used, which is the same object in
  // each render. The pie button shows only when some tickers remain for it and the account may
  // have pies.
  const tickersForPie = useTickersForPie(useWatchlistInstruments(watchlistId) ?? EmptyArray);
  const canHavePies = useIsAccountEligibleForPies();
  const search = searchScreen.useOpen({ mode: 'add-to-watchlist', sourceUI: 'edit-watchlist', folderNavigationHistory: [] });
  const pie = useOpenCreatePie({ sourceUI: 'edit-watchlist', mode: 'create-custom-pie', initialTickers: tickersForPie });

  const remove = async () => {
    // Anything but a confirmation ends it here, with the list and the screen untouched.
    if (!(await showConfirmationActionSheet('UIControls.areYouSure', 'UIControls.delete'))) return;
    // Leaves first and deletes afterwards. The screen reads this very list from the store, so
    // deleting it first would take the name and the instruments away while it is still in view.
    navigation?.goBack();
    await delayUntilInteractionsFinished();
    await deleteWatchlist({ watchlistId });
  };
  const createPie = async () => {
    // If the pie flow doesn't open, the customer stays on this screen.
    if (!(await pie.open())) return;
    // The other way round from remove: the pie flow is opened first, and this screen is left only
    // once the interactions have finished.
    await delayUntilInteractionsFinished();
    navigation?.goBack();
  };
  return (
    <CoreScrollView horizontal flexGrow={0} flexShrink={0} contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 10, gap: 10 }}>
      <CoreButton.PrimarySmall
        icon="plus-size-default-outline-no-platform-mobile"
        iconSize={ICON_SIZE}
        aria-label={translate('watchlist.add-instruments')}
        onPress={search}
        testID="open-search-screen-button"
      />
      <CoreButton.SecondarySmall
        icon="delete-trash"
        iconSize={ICON_SIZE}
        text={translate('watchlists.edit.delete')}
        disabled={!canDelete}
        faded={!canDelete}
        onPress={remove}
        testID="delete-watchlist-button"
      />
      {tickersForPie.length > 0 && canHavePies && (
        <CoreButton.SecondarySmall
          icon="pies-fill-no"
          iconSize={ICON_SIZE}
          text={translate('UIControls.createPie')}
          onPress={createPie}
          testID="create-pie-from-watchlist-button"
        />
      )}
    </CoreScrollView>
  );
}
