/*
 * Registers the flyout with the calendar's filters, whose content is imported lazily, so its code
 * isn't loaded along with the registration.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export const economicCalendarEventFiltersFlyout = registerFlyout({
  id: 'economicCalendarEventFilters',
  shouldAvoidKeyboard: true,
  header: { getTitle: (translate) => translate('UIControls.filters') },
  content: lazy(() => import('./EconomicCalendarFilters').then((module) => module.EconomicCalendarFilters)),
});
