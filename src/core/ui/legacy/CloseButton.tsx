import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView, type CoreViewProps } from '../CoreView';
import { Icon } from '../Icon';
import type { ColorName } from '../palettes';

type Props = Pick<CoreViewProps, 'onPress' | 'disabled' | 'style'> & { color?: ColorName };

export function CloseButton({ color = 'icon', ...props }: Props) {
  const translate = useTranslate();
  return (
    <CoreView {...props} testID="close-button" aria-label={translate('Accessibility.close')} width={32} height={32} borderRadius={16}>
      <Icon name="ic_close" size={32} color={color} />
    </CoreView>
  );
}
