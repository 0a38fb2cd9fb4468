import { useEffect, useId, useRef } from 'react';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { createAppStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { type Orientation, setCanPhoneTurn, useHeldOrientation } from '@/platform/orientation';
import { getWindowDimensions, useWindowDimensions } from './windowMetrics';

/** "UNLOCK" lets a phone turn, which otherwise stays upright. */
export type OrientationLock = 'UNLOCK';

type OrientationStore = {
  /** Whether the phone's own settings let apps turn. */
  isAutoRotateEnabled: boolean;
  locksByOwner: Readonly<Record<string, OrientationLock | undefined>>;
};

const useOrientationStore = createAppStore<OrientationStore>('It belongs to the phone', () => ({
  isAutoRotateEnabled: true,
  locksByOwner: {},
}));

export const getIsAutoRotateEnabled = (): boolean => useOrientationStore.getState().isAutoRotateEnabled;
export const setIsAutoRotateEnabled = (isAutoRotateEnabled: boolean): void => useOrientationStore.setState({ isAutoRotateEnabled });

/** For as long as the component is there; one component's lock doesn't touch another's. */
export function useOrientationLock(lock: OrientationLock | undefined): void {
  const owner = useId();
  useEffect(() => {
    const set = (next: OrientationLock | undefined) =>
      useOrientationStore.setState(({ locksByOwner }) => ({ locksByOwner: { ...locksByOwner, [owner]: next } }));
    set(lock);
    return () => set(undefined);
  }, [owner, lock]);
}

/** Drawn once, by the layer host. */
export function useKeepPhoneUpright(): void {
  const canTurn = useOrientationStore(({ locksByOwner }) => Object.values(locksByOwner).includes('UNLOCK'));
  useEffect(() => setCanPhoneTurn(canTurn), [canTurn]);
}

/** By then an app has turned with its phone. */
const LONGEST_TURN = 2 * Time.SECOND;

/** For what lets the phone turn: a phone may not tell whether its settings do, so it is learnt from one that is held on its side. */
export function useLearnAutoRotate(): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const learn = () => {
    const { width, height } = getWindowDimensions();
    const canTurn = Object.values(useOrientationStore.getState().locksByOwner).includes('UNLOCK');
    if (canTurn) setIsAutoRotateEnabled(width > height);
  };
  useHeldOrientation(
    useEventCallback((orientation: Orientation) => {
      clearTimeout(timer.current);
      if (orientation === 'LANDSCAPE') timer.current = setTimeout(learn, LONGEST_TURN);
    }),
  );
  // Its owner may allow it while it is on its side already.
  useOnAppOrientationChange((orientation) => {
    if (orientation === 'LANDSCAPE') setIsAutoRotateEnabled(true);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
}

/** How the app is drawn, whichever way the device is held. */
export function useOnAppOrientationChange(callback: (orientation: Orientation) => void): void {
  const { width, height } = useWindowDimensions();
  useValueDidUpdate<Orientation>(width > height ? 'LANDSCAPE' : 'PORTRAIT', callback);
}

/** How the device is held, also while the app doesn't turn with it. */
export function useOnDeviceOrientationChange(callback: (orientation: Orientation) => void): void {
  const last = useRef<Orientation>(undefined);
  useHeldOrientation(
    useEventCallback((orientation: Orientation) => {
      const previous = last.current;
      last.current = orientation;
      if (previous && previous !== orientation) callback(orientation);
    }),
  );
}
