import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { showToast } from '@/core/ui/components/showToast';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { useBusy } from '@/core/util/hooks';
import { useGetWatchlists } from '@/features/watchlists/useGetWatchlists';
import { useCreateWatchlist, useDeleteWatchlist } from '@/features/watchlists/watchlistEndpoints';
import { copyAutomatedList, deleteWatchlist, pinAutomatedList } from '@/features/watchlists/watchlistOperations';
import { getWatchlistIdForMetadataId, useAreWatchlistsLoaded, useIsAutomatedListPinned } from '@/features/watchlists/watchlistsStore';
import { getAutomatedListTitle } from '../automatedLists';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from '../start-page/searchScreenListsSlice';

export function PinListContextMenuContent({ listId, close }: FlyoutContentProps<{ listId: number }>) {
  const translate = useTranslate();
  const list = useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, listId));
  const isPinned = useIsAutomatedListPinned(list?.metadata.id);
  // Until then it may be on the home already.
  const isKnown = useAreWatchlistsLoaded();
  const { error, isLoading, refresh } = useGetWatchlists();
  const [isCreating, isDeleting] = [useCreateWatchlist.useIsLoading(), useDeleteWatchlist.useIsLoading()];

  const add = async (send: () => ReturnType<typeof pinAutomatedList>, toast: string) => {
    const result = await send();
    if (!result.ok) return result.error.handle();
    close();
    showToast(toast);
  };
  const [isPinning, pin] = useBusy(async () => {
    if (!list) return;
    const watchlistId = getWatchlistIdForMetadataId(list.metadata.id);
    if (watchlistId === undefined) {
      return add(() => pinAutomatedList({ metadataId: list.metadata.id }), translate('instruments-list.toast.pinned'));
    }
    const { ok } = await deleteWatchlist({ watchlistId });
    if (ok) close();
  });
  const [isCopying, copy] = useBusy(async () => {
    if (!list) return;
    const { icon } = list.metadata;
    const instruments = list.instrumentSet?.instruments ?? [];
    await add(
      () => copyAutomatedList({ icon, readableCaption: getAutomatedListTitle(list, translate), instruments }),
      translate('instruments-list.toast.copied'),
    );
  });
  if (!isKnown && error) return <Retry flex="unset" padding={20} onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreView paddingVertical={10}>
      <ListItem.Master
        leftIcon={isPinned ? 'home-added-fill-outline' : 'home-add-fill-outline'}
        title={translate(isPinned ? 'instruments-list.unpin.title' : 'instruments-list.pin.to-home')}
        description={translate(isPinned ? 'instruments-list.unpin.description' : 'instruments-list.pin.description')}
        loading={isPinning || !isKnown}
        disabled={isCreating || isDeleting || !isKnown}
        onPress={pin}
        bottomSeparator
        testID="pin-list"
      />
      <ListItem.Master
        leftIcon="copy"
        title={translate('instruments-list.copy.title')}
        description={translate('instruments-list.copy.description')}
        loading={isCopying}
        disabled={isCreating || isDeleting || !list?.instrumentSet}
        onPress={copy}
        testID="copy-list"
      />
    </CoreView>
  );
}
