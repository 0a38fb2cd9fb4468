/*
 * Shows the name of a watchlist in a field that can't be typed in. If the list may be renamed, a
 * press anywhere on the field opens a flyout for it; otherwise the field is dimmed and does
 * nothing.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { listSettingsFlyout } from '../watchlistFlyouts';
import { extractWatchlistName, getCanUpdateWatchlist } from '../watchlistMetadata';
import { useWatchlistMetadata } from '../watchlistsStore';

/**
 * Used for the box around the icon and for the space kept free at the end of the text, so that a
 * long name doesn't run under the icon.
 */
const BUTTON_SIZE = 40;

export function EditWatchlistHeaderInfo({ watchlistId }: { watchlistId: number }) {
  const translate = useTranslate();
  const metadata = useWatchlistMetadata(watchlistId);
  const canRename = getCanUpdateWatchlist(metadata);
  const rename = () => listSettingsFlyout.open({ watchlistId }, { shouldAvoidKeyboard: true });
  // A layer over the whole field takes the press, since the input ignores touches. With that layer
  // the input is hidden from screen readers, which get the labelled button instead; without it the
  // input stays readable to them.
  return (
    <CoreView margin={20} marginTop={10} opacity={canRename ? 1 : 0.5}>
      <CoreView pointerEvents="none" aria-hidden={canRename}>
        <FormInput
          label={translate('UIControls.name')}
          value={extractWatchlistName(metadata, translate) ?? ''}
          onChange={() => {}}
          editable={false}
          nativeTextInputProperties={{ tabIndex: -1 }}
          textStyle={canRename && { paddingRight: BUTTON_SIZE }}
        />
      </CoreView>
      {canRename && (
        <CoreView
          {...fillParent}
          alignItems="flex-end"
          justifyContent="center"
          paddingRight={10}
          aria-label={translate('watchlist.rename')}
          onPress={rename}
          testID="edit-watchlist-name-button"
        >
          <Icon name="edit-size-default" size={20} containerSize={BUTTON_SIZE} color="icon" />
        </CoreView>
      )}
    </CoreView>
  );
}
