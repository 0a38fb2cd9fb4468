import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { IdentityCheck, IdentityCheckOutcome } from '@/platform/identityCheck';
import { AuthorizedScreenIds, AuthorizedScreenLayoutIds } from './authorizedScreenIds';
import type { OnfidoStartData } from './onfidoStartData';

/** Runs the provider's check over itself, and goes back one step unless it was done. */
export const onfidoAuthenticationScreen = registerScreen<{
  startData: OnfidoStartData;
  /** By whoever asked for the check. */
  isFailureShown?: boolean;
  onResult: (outcome: IdentityCheckOutcome) => void;
}>({
  id: 'onfidoAuthentication',
  header: { getLabel: (translate) => translate('identity-check.label') },
  layouts: LayoutPresets.ShortModal(AuthorizedScreenIds.StatusScreens, { layouts: AuthorizedScreenLayoutIds.FeaturesScreens }),
  content: lazy(() => import('./provider-checks/OnfidoAuthenticationContent').then((module) => module.OnfidoAuthenticationContent)),
});

/** Stands in for the providers' SDKs: whoever tries the app chooses how the check ends. */
export const identityCheckStandInScreen = registerScreen<{ check: IdentityCheck; onResult: (outcome: IdentityCheckOutcome) => void }>({
  id: 'identityCheckStandIn',
  header: { getTitle: (translate) => translate('identity-check.stand-in.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./provider-checks/IdentityCheckStandInContent').then((module) => module.IdentityCheckStandInContent)),
});
