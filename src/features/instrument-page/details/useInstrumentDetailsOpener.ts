import { useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import type { FlyoutOpener } from '@/core/layout/flyouts/registerFlyout';
import { useIsFocusedRef } from '@/core/layout/screenFocus';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import { followPress, holdPresses, keepPress, releasePresses } from '@/core/util/unansweredPresses';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { fetchInstrumentDetailsData } from '../instrumentDetails';
import { instrumentDetailsFlyout } from './instrumentDetailsFlyout';

/** A faster load shows no indicator. */
const INDICATOR_DELAY = 400;

/** Loads the details before they open, so that they come whole. `isLoading` is true only when that takes long. */
export function useInstrumentDetailsOpener(ticker: string): { isLoading: boolean; open: FlyoutOpener } {
  const flyout = instrumentDetailsFlyout.useOpen(() => ({ ticker }), { preferredAlignment: 'center' });
  const [isLoading, setIsLoading] = useState(false);
  const isUnderWay = useRef(false);
  const isMounted = useIsMounted();
  const isFocused = useIsFocusedRef({ ignoreAppStateChanges: true });

  const toggle = useEventCallback(async (event?: GestureResponderEvent) => {
    if (flyout.getIsOpen()) return flyout.toggle(event);
    const instrument = getInstrument(ticker);
    if (!instrument || isUnderWay.current) return;
    isUnderWay.current = true;
    const asPart = keepPress();
    // The event forgets it once it has been handled.
    const anchor = event?.currentTarget;
    const timer = setTimeout(() => {
      setIsLoading(true);
      // It comes too late to be taken for the press's own, and the prices would be covered as well.
      holdPresses(asPart);
    }, INDICATOR_DELAY);
    try {
      const result = await followPress(() => fetchInstrumentDetailsData(instrument));
      clearTimeout(timer);
      setIsLoading(false);
      releasePresses(asPart);
      // A ticket may lie over the page by now.
      if (!result || !isMounted() || !isFocused.current) return;
      if (result.ok) await asPart(() => flyout.toggle({ currentTarget: anchor } as GestureResponderEvent));
      else result.error.handle();
    } finally {
      isUnderWay.current = false;
    }
  });
  return { isLoading, open: { ...flyout, toggle } };
}
