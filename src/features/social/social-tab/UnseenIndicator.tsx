import type { StyleProp, ViewStyle } from 'react-native';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

type Props = { size: number; unseenItemsCount?: number; unseenItemsMaxCount?: number; style?: StyleProp<ViewStyle> };

/** How much there is that the customer hasn't seen; without a number just that there is something. */
export function UnseenIndicator({ size, unseenItemsCount: count, unseenItemsMaxCount: max, style }: Props) {
  const text = count && max ? (count <= max ? String(count) : `${max}+`) : '';
  return (
    <CoreView
      minWidth={size}
      height={size}
      borderRadius={size / 2}
      paddingHorizontal={text ? 6 : 0}
      alignItems="center"
      justifyContent="center"
      backgroundColor="brand"
      style={style}
      testID="unseen-indicator"
    >
      {text ? (
        <CoreText.CaptionStrong plain lineHeight="compact" color="mainBackground">
          {text}
        </CoreText.CaptionStrong>
      ) : null}
    </CoreView>
  );
}
