/** From 0, above its place, to 1, at rest: a banner follows the finger upwards only. */
export function getDraggedVisibility(distance: number, height: number): number {
  'worklet';
  return Math.min(1, Math.max(0, 1 + distance / height));
}

/** Drawn up by more than half, or flicked. */
export function isSentAway(visibility: number, velocityY: number): boolean {
  'worklet';
  return visibility < 0.5 || velocityY < -300;
}
