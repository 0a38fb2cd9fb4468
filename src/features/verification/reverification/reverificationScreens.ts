import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Result } from '@/core/util/result';
import { AuthorizedScreenIds, AuthorizedScreenLayoutIds } from '../authorizedScreenIds';
import type { AuthorizationReason } from '../useVerifyAuthorization';

const layouts = LayoutPresets.ShortModal(AuthorizedScreenIds.StatusScreens, { layouts: AuthorizedScreenLayoutIds.FeaturesScreens });

/** While the service looks at the customer's new proof. */
export const pendingVerificationScreen = registerScreen<{
  reason: AuthorizationReason;
  /** What was granted may fail to open, and say so: then there is nothing left to wait for. */
  onCompleted: (result: Result<{ token: string }, 'FailedReverification'>) => Promise<{ isOver: boolean } | void>;
}>({
  id: 'pendingVerification',
  header: { getLabel: (translate) => translate('identity-verification.pending.title') },
  layouts,
  content: lazy(() => import('./PendingVerificationContent').then((module) => module.PendingVerificationContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('authorize-action-pending-screen-opened'),
});

export const failedVerificationScreen = registerScreen<{ onRetryPress: () => unknown }>({
  id: 'failedVerification',
  header: { getLabel: (translate) => translate('authorize-action.reverification-failed.title') },
  layouts,
  content: lazy(() => import('./FailedVerificationContent').then((module) => module.FailedVerificationContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('authorize-action-failed-screen-opened'),
});
