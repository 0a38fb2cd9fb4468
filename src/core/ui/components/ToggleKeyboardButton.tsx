import type { RefObject } from 'react';
import { Platform } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '../CoreView';
import { IconButton } from './IconButton';

type Input = { isFocused: () => boolean; focus: () => void; blur: () => void };
type Props = { inputRef: Readonly<RefObject<Input | null>>; hasBorder?: boolean };

const SIZE = 50;

/** A browser would take the focus from the input before the press arrives. */
const keepsFocus = Platform.OS === 'web' ? { onMouseDown: (event: Event) => event.preventDefault() } : undefined;

/** Opens or closes the keyboard of an input that can also be set without one. */
export function ToggleKeyboardButton({ inputRef, hasBorder }: Props) {
  const translate = useTranslate();
  return (
    <CoreView {...keepsFocus}>
      <IconButton
        rank={hasBorder ? 'outlined' : 'transparent'}
        size={SIZE}
        iconProps={{ name: 'manual-input', size: 22, color: 'icon' }}
        aria-label={translate('Accessibility.keyboard')}
        onPress={() => {
          const input = inputRef.current;
          if (input?.isFocused()) input.blur();
          else input?.focus();
        }}
      />
    </CoreView>
  );
}
ToggleKeyboardButton.Size = SIZE;
