import { useEffect, useRef, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useEventCallback } from '@/core/util/hooks';
import type { WebPageTouches } from '@/platform/webPageProtocol';

const HOLD = 1500;

/** Lets a chart inside a vertical list have the drags to the side, and those on its price scale. */
export function useLightweightChartContainerScrollProps(rightEdgeWidth = 0): Required<WebPageTouches> {
  const { width } = useContainerDimensions();
  const [nestedScrollEnabled, setEnabled] = useState(false);
  const start = useRef<{ x: number; y: number; isOnScale: boolean }>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const enable = () => {
    setEnabled(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setEnabled(false), HOLD);
  };
  return {
    nestedScrollEnabled,
    onTouchStart: useEventCallback(({ nativeEvent: { pageX: x, pageY: y, locationX } }) => {
      // Where there are columns, the page begins before the chart.
      const isOnScale = locationX >= width - rightEdgeWidth;
      start.current = { x, y, isOnScale };
      if (isOnScale) enable();
    }),
    onTouchMove: useEventCallback(({ nativeEvent: { pageX, pageY } }) => {
      if (!start.current) return;
      const { x, y, isOnScale } = start.current;
      if (isOnScale || Math.abs(pageX - x) > Math.abs(pageY - y)) enable();
    }),
    onTouchEnd: useEventCallback(() => {
      start.current = undefined;
    }),
  };
}
