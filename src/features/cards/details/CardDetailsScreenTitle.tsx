import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { CardBrandLogo } from '@/features/payments/PaymentMethodDetails';
import { formatLastFourDigits } from '../card-picture/cardLook';
import type { CardDetailsContext, CardDetailsParams } from './cardDetailsScreen';

export function CardDetailsScreenTitle({ useScreenContext }: ScreenProps<CardDetailsParams, CardDetailsContext>) {
  const [{ card, headerOpacity }] = useScreenContext();
  const style = useAnimatedStyle(() => ({ opacity: headerOpacity?.value ?? 0 }));
  if (!card) return null;
  return (
    <Animated.View style={style}>
      <CoreRow gap={5}>
        <CardBrandLogo paymentMethodType="MC" width={26} />
        <CoreText.ContentLight monospacedDigits maxFontSizeMultiplier={MostFontScaleInBars}>
          {formatLastFourDigits(card.lastFour, 'short')}
        </CoreText.ContentLight>
      </CoreRow>
    </Animated.View>
  );
}
