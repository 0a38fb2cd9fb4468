import { useEffect, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { getIsOnline, listenToNetwork } from '@/platform/network';
import { type PictureSource, getPictureAddress } from './prefetch';

type Outcome = 'loaded' | 'late' | 'failed';

/** How far a picture has come; "late" once `timeout` milliseconds have gone by. One that failed is tried again with the next network. */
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
  useEffect(() => {
    if (!hasFailed) return;
    let wasOnline = getIsOnline();
    return listenToNetwork(() => {
      if (getIsOnline() && !wasOnline) setKnown(undefined);
      wasOnline = getIsOnline();
    });
  }, [hasFailed]);

  return { state, report };
}
