import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What it will cost to close what the open ticket opens. */
export const cfdIndicativeClosingCostsFlyout = registerFlyout({
  id: 'cfdIndicativeClosingCosts',
  header: { getTitle: (translate) => ({ text: translate('label.indicative-closing-costs'), numberOfLines: 2 }) },
  content: lazy(() => import('./CfdIndicativeClosingCostsFlyoutContent').then((module) => module.CfdIndicativeClosingCostsFlyoutContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('cfd-indicative-closing-costs-open'),
});
