import { noteInput } from '@/core/util/hastyPresses';

export type Point = { x: number; y: number };

const listeners = new Set<(point: Point) => void>();

/** Told of every touch that begins, wherever it lands; it goes on to what it was meant for. */
export function listenToTouches(listener: (point: Point) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function announceTouch(point: Point): void {
  noteInput(point);
  for (const listener of [...listeners]) listener(point);
}
