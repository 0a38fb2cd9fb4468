import { useEffect, useRef, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useEventCallback } from '@/core/util/hooks';
import type { WebPageTouches } from '@/platform/webPageProtocol';

const HOLD = 1500;

/** Lets a chart inside a vertical list have the drags to the side, and those on its price scale. */
export function useLightweightChartContainerScrollProps(rightEdgeWidth = 0): Required<WebPageTouches> {
  const { width } = useContainerDimensions();
  const [nestedScrollEnabled, setEnabled] = useState(false);
  const start = useRef<{ x: number; y: number }>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const enable = () => {
    setEnabled(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setEnabled(false), HOLD);
  };
  const isOnScale = (x: number) => x >= width - rightEdgeWidth;
  return {
    nestedScrollEnabled,
    onTouchStart: useEventCallback(({ nativeEvent: { pageX: x, pageY: y } }) => {
      start.current = { x, y };
      if (isOnScale(x)) enable();
    }),
    onTouchMove: useEventCallback(({ nativeEvent: { pageX, pageY } }) => {
      if (!start.current) return;
      const { x, y } = start.current;
      if (Math.abs(pageX - x) > Math.abs(pageY - y) || isOnScale(x)) enable();
    }),
    onTouchEnd: useEventCallback(() => {
      start.current = undefined;
    }),
  };
}
