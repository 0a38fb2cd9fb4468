/*
 * Shows a label, the current value and a down arrow in a row that can be pressed as a whole. It
 * holds no state: the caller opens the choices and passes the new value in.
 */
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';

/** A choice in one line, which opens to be changed. */
export function PriceAlertOption({
  label,
  value,
  onPress,
  testID,
}: {
  label: string;
  /**
   * Shown as it is, so it has to be formatted and translated already.
   */
  value: string;
  onPress: PressAction;
  testID: string;
}) {
  return (
    <CoreRow alignSelf="center" gap={6} height={40} paddingHorizontal={10} borderRadius={20} onPress={onPress} testID={testID}>
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {label}
      </CoreText.DescriptionLight>
      <CoreText.DescriptionStrong lineHeight="compact">{value}</CoreText.DescriptionStrong>
      <Icon name="direction-direction-down-thickness-default-size-medium" size={12} color="text1" />
    </CoreRow>
  );
}
