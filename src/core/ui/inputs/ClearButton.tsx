import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { keepFocusOf } from './keepFocusOf';

export function ClearButton({ onPress }: { onPress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreView
      aria-label={translate('Accessibility.clear')}
      tabIndex={-1}
      marginLeft={8}
      hitSlop={12}
      pressDebounceDuration={0}
      onPress={onPress}
      {...keepFocusOf()}
    >
      <Icon name="clear-size-default-strength-strong" size={20} color="altIcon" />
    </CoreView>
  );
}
