import { ask, registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { Device } from '@/core/schemas/twoFactorAuth';
import type { TwoFactorQuestion } from './twoFactorQuestion';
import { type BackupCodeNews, getNewBackupCode, keepNewBackupCode } from './unreadBackupCode';

const NewBackupCode = lazy(() => import('./NewBackupCode').then((module) => module.TwoFactorAuthenticationNewBackupCodeFlyoutContent));

/** For a customer who can't get to the codes. It stays until the code was accepted. */
export const twoFactorUseBackupCodeFlyout = registerFlyout<{ question: TwoFactorQuestion }>({
  id: 'twoFactorAuthenticationUseBackupCode',
  header: {},
  getLabel: (translate) => translate('TFA.enterBackupCode'),
  content: lazy(async () => {
    // The next code is told once: what shows it must be there before this one is used up.
    const [module] = await Promise.all([import('./UseBackupCodeContent'), NewBackupCode.preload()]);
    return module.TwoFactorAuthenticationUseBackupCodeFlyoutContent;
  }),
  shouldAvoidKeyboard: true,
});

/** A used backup code is worth nothing any more: this is the next one. */
export const twoFactorNewBackupCodeFlyout = registerFlyout<BackupCodeNews>({
  id: 'twoFactorAuthenticationNewBackupCode',
  getLabel: (translate) => translate('TFA.result.authenticationSuccessful'),
  content: NewBackupCode,
  staysOnTop: true,
});

const show = (news: BackupCodeNews) => ask(twoFactorNewBackupCodeFlyout, news, { priority: { id: 'new-backup-code', schedule: false } });

/** Settles once it has closed, or couldn't open. */
export async function showNewBackupCode(code: string): Promise<void> {
  const news: BackupCodeNews = { code, mode: 'login' };
  keepNewBackupCode(news);
  await show(news);
}

/** For a start after the app was closed over it. */
export function showUnreadBackupCode(): void {
  const news = getNewBackupCode();
  if (news) void show(news);
}

/** Which devices may confirm a log-in. */
export const trustedDevicesListFlyout = registerFlyout<{ devices: readonly Device[] }>({
  id: 'trustedDevicesList',
  header: { getTitle: (translate) => translate('TFA.trustedDevice.list.title') },
  content: lazy(() => import('./TrustedDevicesListContent').then((module) => module.TrustedDevicesListFlyoutContent)),
});
