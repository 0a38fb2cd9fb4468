import { useEffect, useRef, useState } from 'react';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { range } from '@/core/util/collections';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';

const DURATION = 250;

/** A ring's slices, which turn into those of another pie, each in its place. */
export function useMovingSlices(holdings: readonly InstitutionalPie['holdings'][number][]) {
  const target = holdings.map(({ percent }) => percent);
  const [shares, setShares] = useState(target);
  const latest = useRef(shares);
  const key = target.join();
  useEffect(() => {
    const from = latest.current;
    const start = performance.now();
    let frame = 0;
    const move = () => {
      const duration = getMotionDuration(DURATION);
      const rest = duration ? Math.max(0, 1 - (performance.now() - start) / duration) ** 3 : 0;
      latest.current =
        rest > 0
          ? range(0, Math.max(from.length, target.length)).map((index) => {
              const end = target[index] ?? 0;
              return end + ((from[index] ?? 0) - end) * rest;
            })
          : target;
      setShares(latest.current);
      if (rest > 0) frame = requestAnimationFrame(move);
    };
    if (from.join() !== key) move();
    return () => cancelAnimationFrame(frame);
    // oxlint-disable-next-line react/exhaustive-deps -- the shares themselves
  }, [key]);
  return shares.map((expectedShare, index) => ({ ticker: String(index), expectedShare, currentShare: 0 }));
}
