/*
 * Registers two flyouts that explain a holding, one for its return and one for its quantity. Both
 * are opened with a ticker, which goes to the title, the content and the logged event alike. The
 * content modules are imported only inside the lazy callbacks, which keeps them out of this
 * module's static imports.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { capitalise } from '@/core/util/text';
import { getInstrumentUnitLocalizationKey } from '@/features/instruments/instrumentFacts';
import { getInstrument } from '@/features/instruments/instrumentsStore';

/** What the return of a holding is made of. */
export const equityInstrumentInvestmentReturnFlyout = registerFlyout<{ ticker: string }>({
  id: 'equityInstrumentInvestmentReturn',
  header: { getTitle: (translate) => translate('EquityPosition.return') },
  content: lazy(() =>
    import('./EquityInstrumentInvestmentReturnFlyoutContent').then((module) => module.EquityInstrumentInvestmentReturnFlyoutContent),
  ),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('equity-investment-return-flyout-open', { ticker }),
});

/** Where the held quantity lies, and how much of it can be sold. */
export const equityInstrumentInvestmentSharesFlyout = registerFlyout<{ ticker: string }>({
  id: 'equityInstrumentInvestmentShares',
  header: {
    // The title is the capitalised name of the instrument's unit. If the store has no record for
    // the ticker, the general quantity label stands in, and a unit without a translation gives an
    // empty title.
    getTitle(translate, { ticker }) {
      const instrument = getInstrument(ticker);
      return instrument
        ? capitalise(translate(getInstrumentUnitLocalizationKey(instrument)) ?? '')
        : translate('UIControls.quantityNoColon');
    },
  },
  content: lazy(() =>
    import('./EquityInstrumentInvestmentSharesFlyoutContent').then((module) => module.EquityInstrumentInvestmentSharesFlyoutContent),
  ),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('equity-investment-shares-flyout-open', { ticker }),
});
