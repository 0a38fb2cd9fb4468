/*
 * Animates height or width between 0 and the content's own size, and can scroll afterwards so that
 * the result is seen. A change of collapsed gives AnimatedSize a new target; when it reports the
 * end, the caller's callback runs first and the scrolling follows.
 */
import { useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { useValueDidUpdate } from '@/core/util/hooks';
import { type ScrollViewRef, scrollIntoSight, scrollToElementInScrollView } from '../scrollToElementInScrollView';
import { AnimatedSize, type SizeAnimationProps } from './Height';

/**
 * Duration and ref are left out because the component sets both itself.
 */
type Props = Omit<SizeAnimationProps, 'duration' | 'ref'> & {
  collapsed: boolean;
  collapseDuration?: number;
  expandDuration?: number;
  /** Scrolls itself into view there once it has collapsed or expanded. */
  parentScrollViewRef?: ScrollViewRef;
  /** Scrolls whatever it stands in, once it has expanded: below the last row in sight it would come unseen. */
  comesIntoSight?: boolean;
};

function CollapsibleBase({
  collapsed,
  collapseDuration,
  expandDuration,
  parentScrollViewRef,
  comesIntoSight,
  onAnimationDidFinish,
  ...props
}: Props & { dimension: 'height' | 'width' }) {
  const element = useRef<ViewInstance>(null);
  // Marks a change of collapsed that the parent has not scrolled for yet. Cleared before the
  // scroll, it lets one change cause at most one.
  const isScrollDue = useRef(false);
  useValueDidUpdate(collapsed, () => (isScrollDue.current = true));
  return (
    <AnimatedSize
      {...props}
      ref={element}
      size={collapsed ? 0 : 'auto'}
      duration={collapsed ? collapseDuration : expandDuration}
      onAnimationDidFinish={() => {
        onAnimationDidFinish?.();
        // Does not depend on isScrollDue, so each finished animation scrolls while the content is
        // expanded.
        if (comesIntoSight && !collapsed) void scrollIntoSight(element.current);
        if (!isScrollDue.current || !parentScrollViewRef) return;
        isScrollDue.current = false;
        void scrollToElementInScrollView(parentScrollViewRef, element, { scrollBehavior: 'visibility' });
      }}
    />
  );
}

export const Collapsible = (props: Props) => <CollapsibleBase {...props} dimension="height" />;
export const CollapsibleHorizontal = (props: Props) => <CollapsibleBase {...props} dimension="width" />;
