import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

// What the tiles of an ISA and of a pension on home lead to

export const isaAllowanceWidgetFlyout = registerFlyout({
  id: 'isaAllowanceWidgetFlyout',
  header: {},
  getLabel: (translate) => translate('label.isa-allowance'),
  content: lazy(() => import('./IsaAllowanceWidgetFlyoutContent').then((module) => module.IsaAllowanceWidgetFlyoutContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('isa-allowance-widget-opened'),
});

export const sippContributionsFlyout = registerFlyout({
  id: 'sippContributions',
  getLabel: (translate) => translate('sipp.contributions'),
  // A sheet is drawn away; its title stands in the content everywhere.
  header: { headerVisibility: (_props, presentation) => (presentation === 'flyout' ? 'never' : 'always') },
  content: lazy(() => import('../pension/SippContributionsFlyoutContent').then((module) => module.SippContributionsFlyoutContent)),
});
