import { useState } from 'react';
import { useOneAtATime } from '@/core/util/hooks';

/** For a button that stays busy until its work has ended. */
export function useBusy<Args extends unknown[]>(
  work: (...args: Args) => unknown,
): [isBusy: boolean, run: (...args: Args) => Promise<void>] {
  const [isBusy, setIsBusy] = useState(false);
  const run = useOneAtATime(async (...args: Args) => {
    setIsBusy(true);
    try {
      await work(...args);
    } finally {
      setIsBusy(false);
    }
  });
  return [isBusy, run];
}
