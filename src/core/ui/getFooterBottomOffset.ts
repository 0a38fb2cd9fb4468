type Options = { min?: number; safeAreaDistance?: number };

/** The space that keeps the last thing on a screen, in a list or a flyout clear of the bottom edge. Takes the container's insets. */
export const getFooterBottomOffset = ({ bottom }: { bottom: number }, { min = 20, safeAreaDistance = 10 }: Options = {}): number =>
  Math.max(min, bottom + safeAreaDistance);
