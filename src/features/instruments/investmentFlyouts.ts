import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What the return of a holding is made of. */
export const equityInstrumentInvestmentReturnFlyout = registerFlyout<{ ticker: string }>({
  id: 'equityInstrumentInvestmentReturn',
  header: { getTitle: (translate) => translate('EquityPosition.return') },
  content: lazy(() =>
    import('./flyouts/EquityInstrumentInvestmentReturnFlyoutContent').then(
      (module) => module.EquityInstrumentInvestmentReturnFlyoutContent,
    ),
  ),
  shouldAvoidKeyboard: false,
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('equity-investment-return-flyout-open', { ticker }),
});
