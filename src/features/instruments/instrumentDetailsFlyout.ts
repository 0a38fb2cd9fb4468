import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What stands on no line of the page: names, numbers, hours, papers. */
export const instrumentDetailsFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentDetails',
  header: { getTitle: (translate) => translate('instrument.details.title') },
  content: lazy(() => import('./flyouts/InstrumentDetailsFlyoutContent').then((module) => module.InstrumentDetailsFlyoutContent)),
  shouldAvoidKeyboard: false,
});
