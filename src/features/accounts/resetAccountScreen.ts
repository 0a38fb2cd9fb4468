import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getAccountType } from '@/store/customer/customer';

/** For practice money alone. */
export const resetAccountScreen = registerScreen({
  id: 'resetAccount',
  header: { getTitle: (translate) => translate('MoreViewController.resetAccount') },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: () => ({ continue: getAccountType() === 'DEMO' }),
  onDidOpen: (params) => AmplitudeLogger.logEvent('reset-account-open', { ...params }),
  content: lazy(() => import('./reset-account/ResetAccountScreenContent').then((module) => module.ResetAccountScreenContent)),
});
