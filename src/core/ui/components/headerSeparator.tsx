import { useEffect, useState } from 'react';
import type { ScrollEvent } from 'react-native';
import { useEventCallback } from '@/core/util/hooks';
import { createAppStore } from '@/core/util/stores';
import { FadeInOut } from '../animations/FadeInOut';
import { HorizontalSeparator } from '../separators';

type Options = { scrollYThreshold?: number; disabled?: boolean };

const isScrolled = ({ nativeEvent }: ScrollEvent, threshold: number) => nativeEvent.contentOffset.y > threshold;

/** Whether a header should part itself from the content, which has scrolled under it. */
export function useHasHeaderSeparator({ scrollYThreshold = 5, disabled = false }: Options = {}) {
  const [isShown, setIsSeparatorShown] = useState(false);
  const onScrollUpdateHeaderSeparator = useEventCallback((event: ScrollEvent) => {
    if (!disabled) setIsSeparatorShown(isScrolled(event, scrollYThreshold));
  });
  return { hasHeaderSeparator: isShown && !disabled, onScrollUpdateHeaderSeparator, setIsSeparatorShown };
}

function createSeparator() {
  const useShown = createAppStore('It goes with its header', () => ({ isScrolled: false, disabled: false }));
  return {
    useShown,
    Component: () => (
      <FadeInOut
        condition={useShown((state) => state.isScrolled && !state.disabled)}
        position="absolute"
        top={0}
        left={0}
        right={0}
        zIndex={1}
        pointerEvents="none"
      >
        <HorizontalSeparator />
      </FadeInOut>
    ),
  };
}

/** The same as a line of its own, for the top of the content: the screen around it isn't drawn again when the line comes or goes. */
export function useAnimatedHeaderSeparator({ scrollYThreshold = 5, disabled = false }: Options = {}) {
  const [{ useShown, Component }] = useState(createSeparator);
  useEffect(() => useShown.setState({ disabled }), [useShown, disabled]);
  const onScrollUpdateAnimatedHeaderSeparator = useEventCallback((event: ScrollEvent) => {
    const next = isScrolled(event, scrollYThreshold);
    if (useShown.getState().isScrolled !== next) useShown.setState({ isScrolled: next });
  });
  return { AnimatedHeaderSeparator: Component, onScrollUpdateAnimatedHeaderSeparator };
}
