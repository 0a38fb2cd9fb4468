import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';

/** Open it with `openViewOnlyInstrumentFlyout` of the slice, which fetches what it shows. */
export const instrumentViewOnlyFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentViewOnly',
  header: { getTitle: (translate) => translate('instrument.view-only.title') },
  content: lazy(() => import('./flyouts/InstrumentViewOnlyFlyoutContent').then((module) => module.InstrumentViewOnlyFlyoutContent)),
  shouldAvoidKeyboard: false,
});

/** What "view only" means, among the results of a search. */
registerNamedFlyout('viewOnlyInstrumentsInfo', {
  content: lazy(() =>
    import('./flyouts/ViewOnlyInstrumentsInformationFlyoutContent').then((module) => module.ViewOnlyInstrumentsInformationFlyoutContent),
  ),
});
