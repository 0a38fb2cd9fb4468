/*
 * Draws the button that opens a pie's context menu, and nothing while the store doesn't have that
 * pie. Both other hooks run before this is decided, so the button can come and go without changing
 * their order.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { pieContextMenu } from '../pieContextMenu';
import type { PieScreenParams } from '../pieScreen';
import { useHasPie } from '../pieStore';

export function PieMenuButton({ pieId }: ScreenProps<PieScreenParams>) {
  const translate = useTranslate();
  const open = pieContextMenu.useOpen(() => ({ pieId }), { preferredAlignment: 'end' });
  return useHasPie(pieId) ? (
    <CoreButton.Icon icon="more" iconSize={24} aria-label={translate('Accessibility.more')} testID="pie-menu" onPress={open} />
  ) : null;
}
