import { useEffect, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { getIsOnline, listenToNetwork } from '@/platform/network';
import { type PictureSource, getPictureAddress } from './prefetch';

type Outcome = 'loaded' | 'late' | 'failed';

const RETRY_DELAY = 5000;

/**
 * How far a picture has come; "late" once `timeout` milliseconds have gone by. One that failed is tried again with the next network.
 * A shipped one is surely there: it is tried again soon.
 */
export function usePictureState(source: PictureSource | undefined, timeout?: number) {
  const address = getPictureAddress(source);
  // What is known of another picture says nothing about this one.
  const [known, setKnown] = useState<{ address: typeof address; outcome: Outcome }>();
  const state = !address ? 'failed' : known?.address === address ? known.outcome : 'loading';

  const report = (outcome: Outcome) => setKnown({ address, outcome });
  // The picture may have come, and not be drawn yet.
  const onTimeout = useEventCallback(() => setKnown((latest) => (latest?.address === address ? latest : { address, outcome: 'late' })));
  useEffect(() => {
    if (timeout === undefined) return;
    const timer = setTimeout(onTimeout, timeout);
    return () => clearTimeout(timer);
  }, [address, timeout, onTimeout]);

  const hasFailed = known?.outcome === 'failed';
  const isShipped = typeof source === 'object';
  useEffect(() => {
    if (!hasFailed) return;
    // What stands in for it stays until it has come.
    const tryAgain = () => setKnown((latest) => latest && { ...latest, outcome: 'late' });
    const timer = isShipped ? setTimeout(tryAgain, RETRY_DELAY) : undefined;
    let wasOnline = getIsOnline();
    const stopListening = listenToNetwork(() => {
      if (getIsOnline() && !wasOnline) tryAgain();
      wasOnline = getIsOnline();
    });
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, [hasFailed, isShipped]);

  return { state, report };
}
