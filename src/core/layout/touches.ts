import { noteInput, noteMovement } from '@/core/util/hastyPresses';
import { listenToKeyboard } from '@/platform/keyboard';
import { useWindowMetricsStore } from './windowMetrics';

export type Point = { x: number; y: number };

const listeners = new Set<(point: Point) => void>();
let touchedAt = -Infinity;

/** Told of every touch that begins, wherever it lands; it goes on to what it was meant for. */
export function listenToTouches(listener: (point: Point) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function announceTouch(point: Point): void {
  touchedAt = performance.now();
  noteInput(point);
  for (const listener of [...listeners]) listener(point);
}

/** A touch that closes the keyboard has done so by then. */
const CLOSING_TIME = 1000;

/** "Done" on the keyboard lies at its lower right: its second tap hits the button that comes there, and nobody has told of the first. */
export const startNoticingKeyboardKey = (): (() => void) =>
  listenToKeyboard('keyboardDidHide', () => {
    if (performance.now() - touchedAt < CLOSING_TIME) return;
    const { dimensions, safeAreaInsets } = useWindowMetricsStore.getState();
    noteInput({ x: dimensions.width - 45, y: dimensions.height - safeAreaInsets.bottom - 30 });
    noteMovement(0);
  });
