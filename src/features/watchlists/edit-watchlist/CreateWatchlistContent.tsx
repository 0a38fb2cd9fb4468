/*
 * Asks for the name of a new watchlist, creates it and makes it the active one. The form calls
 * create to save, and closing the flyout is left to its onSaved.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { useCreateWatchlist } from '../watchlistEndpoints';
import { createWatchlist, setActiveWatchlistId } from '../watchlistOperations';
import { getHasWatchlist } from '../watchlistsStore';
import { WatchlistNameForm } from './WatchlistNameForm';

/** Its list comes last, where nobody would see it: it is opened. */
async function create(readableCaption: string) {
  const result = await createWatchlist({ readableCaption });
  // Activated only if the store holds the new list by now, so the active id can't point to one
  // that isn't there. The result goes back to the form either way.
  if (result.ok && getHasWatchlist(result.data.id)) setActiveWatchlistId({ id: result.data.id, isManualChange: true });
  return result;
}

export function CreateWatchlistContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  return (
    <CoreView padding={20} paddingTop={10} gap={20}>
      <WatchlistNameForm
        buttonText={translate('watchlist.create.button')}
        isLoading={useCreateWatchlist.useIsLoading()}
        save={create}
        onSaved={close}
      />
    </CoreView>
  );
}
