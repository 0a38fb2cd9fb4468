import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Tag } from '@/core/ui/Tag';
import { useIsAutomatedListPinned } from '@/features/watchlists/watchlistsStore';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from '../start-page/searchScreenListsSlice';
import { usePinListOpenHandle } from './usePinListOpenHandle';

/** Says whether the list is on the home, and lets the customer change that. */
export function InstrumentListFollowButton({ listId }: { listId: number | undefined }) {
  const list = useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, listId));
  return list ? <FollowButton listId={list.id} metadataId={list.metadata.id} /> : null;
}

function FollowButton({ listId, metadataId }: { listId: number; metadataId: number }) {
  const translate = useTranslate();
  const isPinned = useIsAutomatedListPinned(metadataId);
  return (
    <Tag.Large
      stroke
      leftIcon={isPinned ? 'home-added-fill-outline' : 'home-add-fill-outline'}
      leftIconSize={24}
      text={translate(isPinned ? 'instruments-list.unpin.short' : 'instruments-list.pin.title')}
      onPress={usePinListOpenHandle(listId)}
      testID="instrument-list-follow-button"
    />
  );
}
