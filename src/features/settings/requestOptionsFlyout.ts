import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Lets a developer slow the named calls down, or let them fail. */
export const requestOptionsFlyout = registerFlyout({
  id: 'featureAppDevOptionsRequests',
  header: { getTitle: () => 'Requests' },
  content: lazy(() => import('./request-options/RequestOptionsFlyoutContent').then((module) => module.RequestOptionsFlyoutContent)),
  shouldAvoidKeyboard: true,
});
