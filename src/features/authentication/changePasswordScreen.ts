import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

export const changePasswordScreen = registerScreen<{ sourceUI: string }>({
  id: 'changePassword',
  header: { getTitle: (translate) => translate('SettingsViewController.changePassword') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./password/ChangePasswordContent').then((module) => module.ChangePasswordContent)),
  onDidOpen: ({ sourceUI }) => AmplitudeLogger.logEvent('change-password-screen-open', { sourceUI }),
});
