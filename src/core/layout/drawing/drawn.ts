import { lazy } from '../lazy';

// With the gestures that they bring, a page that shows the way in does without them.

export const DrawnPlace = lazy(() => import('./PlaceView').then((module) => module.PlaceView));
export const DrawnFlyout = lazy(() => import('../flyouts/Flyout').then((module) => module.Flyout));
