/*
 * Draws a share button with only an icon, named by its translated label; onPress receives no
 * arguments.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '../CoreButton';

export function AiFlyoutShareButton({ onPress }: { onPress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreButton.Icon icon="share-platform-mobile" iconSize={24} aria-label={translate('instrument.more.share')} onPress={() => onPress()} />
  );
}
