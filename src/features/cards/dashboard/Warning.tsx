import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';

/** What keeps a card from paying, and with `onPress` the way to mend it. */
export function Warning({ text, onPress, testID }: { text: string; onPress?: PressAction; testID?: string }) {
  return (
    <CoreRow
      alignSelf="stretch"
      gap={12}
      padding={15}
      borderRadius={15}
      backgroundColor="highlightWarning"
      aria-live="polite"
      onPress={onPress}
      testID={testID}
    >
      <Icon name="status-warning-fill-no" size={24} color="warning" />
      <CoreText.DescriptionLight flex={1} lineHeight="compact" color="text1">
        {text}
      </CoreText.DescriptionLight>
      {onPress && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
    </CoreRow>
  );
}
