import { useState } from 'react';
import { useOneAtATime } from '@/core/util/hooks';

/** For a button that stays busy until its work has ended. */
export function useBusy(work: () => unknown): [isBusy: boolean, run: () => Promise<void>] {
  const [isBusy, setIsBusy] = useState(false);
  const run = useOneAtATime(async () => {
    setIsBusy(true);
    try {
      await work();
    } finally {
      setIsBusy(false);
    }
  });
  return [isBusy, run];
}
