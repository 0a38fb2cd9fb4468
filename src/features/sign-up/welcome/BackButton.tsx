/*
 * Shows the back icon in a pressable area widened by five points a side; the translated label
 * names it, as the icon has no text.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorName } from '@/core/ui/palettes';

export function BackButton({ color = 'icon', ...props }: Pick<CoreViewProps, 'onPress' | 'style' | 'testID'> & { color?: ColorName }) {
  const t = useTranslate();
  return (
    <CoreView {...props} hitSlop={5} aria-label={t('Accessibility.back')}>
      <Icon name="back" size={34} color={color} />
    </CoreView>
  );
}
