import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { InstrumentsListMetadata } from '@/core/schemas/instrumentLists';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useDeleteWatchlist, useIsEditingWatchlist } from '../watchlistEndpoints';
import { extractWatchlistName, isWatchlistPinned } from '../watchlistMetadata';
import { deleteWatchlist, editWatchlist } from '../watchlistOperations';
import { useWatchlistMetadata } from '../watchlistsStore';
import { WatchlistNameForm } from './WatchlistNameForm';

type Props = FlyoutContentProps<{ watchlistId: number }>;

/** Closes when the list is gone. */
export function ListSettingsFlyoutContent({ watchlistId, close }: Props) {
  const metadata = useWatchlistMetadata(watchlistId);
  const isGone = !metadata;
  useEffect(() => {
    if (isGone) close();
  }, [isGone, close]);
  if (!metadata) return null;
  const Content = isWatchlistPinned(metadata) ? UnpinListContent : EditWatchlistFlyoutContent;
  return (
    <CoreView padding={20} paddingTop={10} gap={20}>
      <Content watchlistId={watchlistId} metadata={metadata} close={close} />
    </CoreView>
  );
}

type ContentProps = Props & { metadata: InstrumentsListMetadata };

function UnpinListContent({ watchlistId, metadata }: ContentProps) {
  const translate = useTranslate();
  return (
    <>
      <CoreView gap={5}>
        <CoreText.ContentTitle plain>{extractWatchlistName(metadata, translate)}</CoreText.ContentTitle>
        <CoreText.DescriptionLight>{translate('instruments-list.unpin.description')}</CoreText.DescriptionLight>
      </CoreView>
      <CoreButton.Secondary
        icon="home-added-fill-outline"
        text={translate('instruments-list.unpin.title')}
        loading={useDeleteWatchlist.useIsLoading()}
        onPress={() => deleteWatchlist({ watchlistId })}
        testID="unpin-list-button"
      />
    </>
  );
}

function EditWatchlistFlyoutContent({ watchlistId, metadata, close }: ContentProps) {
  const translate = useTranslate();
  return (
    <WatchlistNameForm
      initialName={extractWatchlistName(metadata, translate)}
      buttonText={translate('UIControls.save')}
      isLoading={useIsEditingWatchlist()}
      save={(name) => editWatchlist({ watchlistId, changes: { name } })}
      onSaved={close}
    />
  );
}
