// In spite of its name it reads a constant.
import { useReducedMotion as getIsMotionReducedBySystem } from 'react-native-reanimated';
import { isRunningInPlaywrightEnvironment } from '@/core/util/automation';

export const isMotionReduced = (): boolean => isRunningInPlaywrightEnvironment() || getIsMotionReducedBySystem();

/** Without motion everything happens in the same order, at once. */
export const getMotionDuration = (duration: number): number => (isMotionReduced() ? 0 : duration);
