/** Shared by what moves in the same way; flows also wait for these times. */
export const Animations = {
  TAB_VIEW_TIMING_CONFIG: { duration: 350 },
  TAB_VIEW_SPRING_CONFIG: { stiffness: 1200, damping: 118 },
  MODAL_SCREEN_CONFIG: { duration: 350 },
};

export const CommonPanGestureConfig = {
  /** Points a second: a faster release goes on to the next position. */
  VelocitySnapThreshold: 500,
};
