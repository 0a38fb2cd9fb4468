/*
 * Header title whose opacity follows a shared value that SuggestedPiesFlowContainer puts into the
 * screen's context.
 */
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';

/** Comes as the page's own heading goes. */
export function StartInvestingWithPiesTitle({ useScreenContext }: ScreenProps<{}, { headerOpacity?: SharedValue<number> }>) {
  const translate = useTranslate();
  const [{ headerOpacity }] = useScreenContext();
  // The title is mounted before the value is shared, so it stays invisible until then; the
  // dependency makes the style pick the value up.
  const style = useAnimatedStyle(() => ({ opacity: headerOpacity?.value ?? 0 }), [headerOpacity]);
  return (
    <Animated.View aria-hidden style={style}>
      <ScreenHeaderDefaultTitleText textAlign="center">{translate('start-investing-with-pies.title')}</ScreenHeaderDefaultTitleText>
    </Animated.View>
  );
}
