import type { ViewInstance } from 'react-native';

/** Tells when a page scrolls with the view in it, and whether that is still in sight. Phones scroll by touch alone, which is told anyway. */
export const followScrolls =
  (_view: ViewInstance, _tell: (isInSight: boolean) => void): (() => void) =>
  () => {};
