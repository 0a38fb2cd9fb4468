import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { getIsInstrumentViewOnly } from './viewOnly';

/** Open it with `openViewOnlyInstrumentFlyout` of the slice, which fetches what it shows. */
export const instrumentViewOnlyFlyout = registerFlyout<{ ticker: string }>({
  id: 'instrumentViewOnly',
  header: {
    getTitle: (translate, { ticker }) =>
      // Who can trade it here may still look for it elsewhere.
      translate(getIsInstrumentViewOnly(ticker) ? 'instrument.view-only.title' : 'instrument.view-only.title.elsewhere'),
  },
  content: lazy(() => import('./view-only/InstrumentViewOnlyFlyoutContent').then((module) => module.InstrumentViewOnlyFlyoutContent)),
});

/** What "view only" means, among the results of a search. */
export const viewOnlyInstrumentsInfoFlyout = registerFlyout({
  id: 'viewOnlyInstrumentsInfo',
  getLabel: (translate) => translate('search.view-only.title'),
  shouldAvoidKeyboard: true,
  content: lazy(() =>
    import('./view-only/ViewOnlyInstrumentsInformationFlyoutContent').then((module) => module.ViewOnlyInstrumentsInformationFlyoutContent),
  ),
});
