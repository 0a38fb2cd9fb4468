import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { useCreateWatchlist } from '../watchlistEndpoints';
import { createWatchlist } from '../watchlistOperations';
import { WatchlistNameForm } from './WatchlistNameForm';

export function CreateWatchlistContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  return (
    <CoreView padding={20} paddingTop={10} gap={20}>
      <WatchlistNameForm
        buttonText={translate('watchlist.create.button')}
        isLoading={useCreateWatchlist.useIsLoading()}
        save={(readableCaption) => createWatchlist({ readableCaption })}
        onSaved={close}
      />
    </CoreView>
  );
}
