/*
 * Lays arrow buttons over the sides of a sideways scroller, each shown only while content is
 * hidden on its side. An element placed beside the content leads useWebScroller to the scroller;
 * an effect then measures it on scroll and resize and stores the hidden distances, which decide
 * what is drawn. A press scrolls, and the scroll events bring the arrows up to date.
 */
import { useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { hasFinePointer } from '@/platform/finePointer';
import { isMotionReduced } from './animations/motion';
import { CoreView, fillParent } from './CoreView';
import { EdgeFade } from './EdgeFade';
import { Icon } from './Icon';
import { useWebScroller } from './webScroller';

export type WebHorizontalScrollArrowsProps = {
  /** Lets the content fade out under the arrows. */
  gradient?: boolean;
  /**
   * Buttons of 24 instead of 32; the icon is half as large and the fade twice as wide as the
   * button.
   */
  small?: boolean;
  bordered?: boolean;
  /** How far one press scrolls; most of the view by default. */
  getScrollDistance?: (viewport: { viewportWidth: number }) => number;
};

/** Placed after a row that scrolls sideways, gives a mouse something to press. */
export function WebHorizontalScrollArrows({
  gradient,
  small,
  bordered,
  getScrollDistance = ({ viewportWidth }) => viewportWidth * 0.8,
}: WebHorizontalScrollArrowsProps) {
  const translate = useTranslate();
  const element = useRef<ViewInstance>(null);
  // Settled once at mount, so a pointer that is connected later does not bring the arrows up.
  const [isWanted] = useState(() => __WEB_BUNDLE__ || hasFinePointer());
  const scroller = useWebScroller(element, isWanted);
  // Pixels out of view on either side. Zeros at the start keep both arrows away until the first
  // measurement.
  const [hidden, setHidden] = useState({ left: 0, right: 0 });

  useEffect(() => {
    if (!scroller) return;
    const measure = () => {
      const left = Math.round(scroller.scrollLeft);
      // With content 1000 wide, a view of 400 and 150 scrolled, 450 remain on the right. Scroll
      // positions can be fractional, so values are rounded and an arrow needs more than 1 pixel.
      setHidden({ left, right: Math.round(scroller.scrollWidth - scroller.clientWidth - left) });
    };
    // An observer also reports when it starts to observe, which gives the first measurement. The
    // children are watched as well, because content that grows does not resize the scroller
    // itself.
    const sizes = new ResizeObserver(measure);
    for (const box of [scroller, ...scroller.children]) sizes.observe(box);
    scroller.addEventListener('scroll', measure, { passive: true });
    return () => {
      sizes.disconnect();
      scroller.removeEventListener('scroll', measure);
    };
  }, [scroller]);

  // Stands after the hooks, which must run in the same order on every render.
  if (!isWanted) return null;
  const size = small ? 24 : 32;
  // By default a view 400 wide moves by 320, so a fifth of what was seen stays in sight. With
  // reduced motion it jumps.
  const scroll = (direction: 1 | -1) =>
    scroller?.scrollBy({
      left: direction * getScrollDistance({ viewportWidth: scroller.clientWidth }),
      behavior: isMotionReduced() ? 'auto' : 'smooth',
    });
  return (
    <CoreView ref={element} {...fillParent} justifyContent="center" pointerEvents="box-none">
      {(['left', 'right'] as const).map(
        (side) =>
          hidden[side] > 1 && (
            <CoreView key={side} position="absolute" {...{ [side]: 0 }} height="100%" justifyContent="center" pointerEvents="box-none">
              {gradient && (
                // Under the arrow nothing is left: words went on beside it.
                <EdgeFade
                  color="mainBackground"
                  towards={side}
                  top={0}
                  bottom={0}
                  {...{ [side]: 0 }}
                  width={2 * size}
                  startLocation={0.5}
                />
              )}
              <Icon
                name={`direction-direction-${side === 'left' ? 'back' : 'forward'}-thickness-default`}
                size={size / 2}
                containerSize={size}
                marginHorizontal={4}
                borderWidth={bordered ? 1 : 0}
                borderColor="strongStroke"
                backgroundColor="widgetBackground"
                hoverPressBaseColor="altBackground"
                pressDebounceDuration={0}
                aria-label={translate(side === 'left' ? 'Accessibility.scrollBack' : 'Accessibility.scrollOn')}
                onPress={() => scroll(side === 'left' ? -1 : 1)}
              />
            </CoreView>
          ),
      )}
    </CoreView>
  );
}
