import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '@/core/ui/CoreText';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import type { CardLimitsParams } from './cardLimitsScreen';

export function CardLimitsScreenTitle({ title }: ScreenProps<CardLimitsParams>) {
  const t = useTranslate();
  const style = useAnimatedStyle(() => ({ opacity: title?.opacity?.value ?? 0 }));
  return (
    title && (
      <Animated.View style={style}>
        <CoreText.ContentLight numberOfLines={1} maxFontSizeMultiplier={MostFontScaleInBars}>
          {t('cards.card-limits.title')}
        </CoreText.ContentLight>
      </Animated.View>
    )
  );
}
