import { useRef } from 'react';
import { LayoutAnimation } from 'react-native';
import { getMotionDuration } from '../animations/motion';

/** While enabled, rows come and go softly when `trigger` changes, such as their number. Draws nothing itself. */
export function LayoutAnimationTrigger({ enabled, trigger }: { enabled: boolean; trigger: unknown }) {
  const previous = useRef(trigger);
  if (previous.current !== trigger) {
    previous.current = trigger;
    const duration = getMotionDuration(350);
    // While drawing, since the system takes it with the layout that follows.
    if (enabled && duration) {
      LayoutAnimation.configureNext({
        duration,
        create: { type: 'easeInEaseOut', property: 'opacity' },
        update: { type: 'easeInEaseOut' },
      });
    }
  }
  return null;
}
