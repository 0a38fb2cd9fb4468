import { type ReactNode, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useEventCallback } from '@/core/util/hooks';
import { FadeIn } from '../animations/FadeIn';
import { getMotionDuration } from '../animations/motion';

type Props = {
  duration?: number;
  onFadeIn?: () => void;
  /** What overlaps fades as one picture. */
  shouldApplyOffscreenAlphaCompositingAndroid?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function FadeInDeprecated({ duration = 300, onFadeIn, shouldApplyOffscreenAlphaCompositingAndroid, ...props }: Props) {
  const [hasFadedIn, setHasFadedIn] = useState(false);
  const finish = useEventCallback(() => {
    setHasFadedIn(true);
    onFadeIn?.();
  });
  useEffect(() => {
    const timer = setTimeout(finish, getMotionDuration(duration));
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- it fades once
  }, [finish]);
  return (
    <FadeIn {...props} duration={duration} needsOffscreenAlphaCompositing={shouldApplyOffscreenAlphaCompositingAndroid && !hasFadedIn} />
  );
}
