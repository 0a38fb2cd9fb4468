/*
 * Shows the merchant's name in the screen's bar, fading in as the details scroll. The name and the
 * opacity come through the screen's context, and nothing is drawn until the content has put them
 * there.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '@/core/ui/CoreText';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import type { CardTransactionDetailsContext, CardTransactionDetailsParams } from '../../cardTransactionDetailsScreen';

export function CardTransactionDetailsScreenTitle({
  useScreenContext,
}: ScreenProps<CardTransactionDetailsParams, CardTransactionDetailsContext>) {
  const [{ title }] = useScreenContext();
  // The shared value is read inside the animated style, so scrolling changes the opacity without a
  // React render. The hook runs before the check for a title, hence the fallback of 0.
  const style = useAnimatedStyle(() => ({ opacity: title?.opacity.value ?? 0 }));
  if (!title) return null;
  return (
    <Animated.View style={style}>
      <CoreText.ContentTitle plain numberOfLines={1} maxFontSizeMultiplier={MostFontScaleInBars} lineHeight="compact">
        {title.merchantName}
      </CoreText.ContentTitle>
    </Animated.View>
  );
}
