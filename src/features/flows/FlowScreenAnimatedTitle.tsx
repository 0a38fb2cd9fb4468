import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';

export type FlowTitleConfig = {
  /** Shown until the content's own title has scrolled away. */
  initialTitle?: string;
  scrollTitle?: string;
  /** Of the second one: the content sets it. */
  titleOpacity?: SharedValue<number>;
};

/** The title of a screen whose question scrolls with its content. */
export function FlowScreenAnimatedTitle({ titleConfig }: ScreenProps<{ titleConfig?: FlowTitleConfig }>) {
  return titleConfig?.titleOpacity ? <AnimatedTitle {...titleConfig} titleOpacity={titleConfig.titleOpacity} /> : null;
}

function AnimatedTitle({ initialTitle, scrollTitle, titleOpacity }: FlowTitleConfig & { titleOpacity: SharedValue<number> }) {
  const before = useAnimatedStyle(() => ({ opacity: 1 - titleOpacity.value }));
  const after = useAnimatedStyle(() => ({ opacity: titleOpacity.value }));
  return (
    <>
      <Animated.View aria-hidden style={[{ position: 'absolute', left: 0, right: 0 }, before]}>
        <ScreenHeaderDefaultTitleText textAlign="center">{initialTitle}</ScreenHeaderDefaultTitleText>
      </Animated.View>
      <Animated.View aria-hidden style={after}>
        <ScreenHeaderDefaultTitleText textAlign="center">{scrollTitle}</ScreenHeaderDefaultTitleText>
      </Animated.View>
    </>
  );
}
