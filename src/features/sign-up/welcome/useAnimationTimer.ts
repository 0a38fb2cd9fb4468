import { useEffect, useRef } from 'react';
import { useEventCallback } from '@/core/util/hooks';

/** One tick at a time: starting again puts it off. */
export function useAnimationTimer<Value>({ onTick, interval }: { onTick: (value: Value) => void; interval: number }) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const stop = useEventCallback(() => clearTimeout(timer.current));
  const start = useEventCallback((value: Value) => {
    stop();
    timer.current = setTimeout(() => onTick(value), interval);
  });
  useEffect(() => stop, [stop]);
  return [start, stop] as const;
}
