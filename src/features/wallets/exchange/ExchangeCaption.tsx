import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorCode } from '@/core/ui/palettes';
import type { PressAction } from '@/core/ui/pressAction';

/** A line beneath an amount. */
export const Label = ({ text, testID, onPress, color }: { text: string; testID?: string; onPress?: PressAction; color?: ColorCode }) => (
  <CoreRow minHeight={20} gap={5} flexShrink={1} onPress={onPress} hitSlop={12}>
    <CoreText.DescriptionLight color={color ?? 'text2'} lineHeight={20} monospacedDigits plain testID={testID}>
      {text}
    </CoreText.DescriptionLight>
    {onPress && <Icon name="info" size={16} color="altIcon" />}
  </CoreRow>
);
