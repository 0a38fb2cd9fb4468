import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { useCloseModal } from '@/core/layout/layoutContexts';
import { useLearnAutoRotate, useOnAppOrientationChange, useOrientationLock } from '@/core/layout/orientation';
import { useIsFocused } from '@/core/layout/screenFocus';
import { getWindowDimensions } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayoutInAnyOrientation } from '@/core/layout/windowThresholds';
import { useEventCallback } from '@/core/util/hooks';

export type AdvancedChartOrientationLockerHandle = { close: () => void };

/** A browser doesn't turn, nor does a phone that is told not to. */
const LONGEST_TURN = 1000;

const getIsPhoneOnItsSide = (): boolean => {
  const window = getWindowDimensions();
  return window.width > window.height && !getWindowSupportsTabletLayoutInAnyOrientation(window);
};

/** Lets the phone turn while the charts are in view. They close once it is upright again: what lies beneath is made for that. */
export function AdvancedChartOrientationLocker({ ref }: { ref?: Ref<AdvancedChartOrientationLockerHandle> }) {
  const closeModal = useCloseModal();
  const [isClosing, setIsClosing] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useOrientationLock(useIsFocused() && !isClosing ? 'UNLOCK' : undefined);
  useLearnAutoRotate();
  useEffect(() => () => clearTimeout(timer.current), []);

  const finish = useEventCallback(() => {
    clearTimeout(timer.current);
    setIsClosing(false);
    closeModal?.();
  });
  const close = useEventCallback(() => {
    if (!getIsPhoneOnItsSide()) return finish();
    setIsClosing(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(finish, LONGEST_TURN);
  });
  useOnAppOrientationChange((orientation) => {
    if (isClosing && orientation === 'PORTRAIT') finish();
  });
  useImperativeHandle(ref, () => ({ close }), [close]);
  return null;
}
