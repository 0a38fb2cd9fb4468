import { OrientationLock, lockAsync, unlockAsync } from 'expo-screen-orientation';
import { SensorType, useAnimatedReaction, useAnimatedSensor } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isTablet } from './device';

export type Orientation = 'PORTRAIT' | 'LANDSCAPE';

/** A phone stays upright unless it is allowed to turn; a tablet always turns. */
export function setCanPhoneTurn(canTurn: boolean): void {
  const change = canTurn || isTablet() ? unlockAsync() : lockAsync(OrientationLock.PORTRAIT_UP);
  change.catch(() => {});
}

/** Reports how the device is held at first and after every turn, also while the app doesn't turn with it. */
export function useHeldOrientation(report: (orientation: Orientation) => void): void {
  const { sensor } = useAnimatedSensor(SensorType.GRAVITY, { interval: 250, adjustToInterfaceOrientation: false });
  useAnimatedReaction(
    (): Orientation | null => {
      const { x, y, z } = sensor.value;
      const [across, along] = [Math.abs(x), Math.abs(y)];
      // Flat on a table, or half-way, it is held neither way.
      if (Math.abs(z) > 2 * Math.max(across, along)) return null;
      return across > 1.5 * along ? 'LANDSCAPE' : along > 1.5 * across ? 'PORTRAIT' : null;
    },
    (orientation, previous) => {
      if (orientation && orientation !== previous) scheduleOnRN(report, orientation);
    },
  );
}
