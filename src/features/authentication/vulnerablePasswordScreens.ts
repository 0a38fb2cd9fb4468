import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** The new password has leaked: the customer goes back to the form and takes another one. */
export const vulnerablePasswordFlyout = registerFlyout<{ sourceUI: string }>({
  id: 'vulnerablePassword',
  getLabel: (translate) => translate('vulnerable-password.title'),
  content: lazy(() => import('./password/VulnerablePasswordFlyoutContent').then((module) => module.VulnerablePasswordFlyoutContent)),
  onDidOpen: ({ sourceUI }) => AmplitudeLogger.logEvent('vulnerable-password-flyout-open', { sourceUI }),
});

/** The present password has leaked: covers the app until there is another one. */
export const vulnerablePasswordScreen = registerScreen<{ triggerEvent: string }>({
  id: 'vulnerablePassword',
  header: { headerVisibility: 'never', getLabel: (translate) => translate('vulnerable-password.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./password/VulnerablePasswordScreenContent').then((module) => module.VulnerablePasswordScreenContent)),
  onDidOpen: ({ triggerEvent }) => AmplitudeLogger.logEvent('vulnerable-password-screen-open', { triggerEvent }),
});
