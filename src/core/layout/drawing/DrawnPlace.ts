import { lazy } from '../lazy';

/** What screens are drawn with, gestures included: a page that shows the way in does without. */
export const DrawnPlace = lazy(() => import('./PlaceView').then((module) => module.PlaceView));
