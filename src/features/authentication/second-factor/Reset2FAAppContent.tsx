/*
 * Trades a backup code for a new set-up of the authenticator app. When the code is accepted, the
 * flyout closes and the intro page opens with the token from the answer. A wrong code is reported
 * inside the flyout and other errors are handled elsewhere; in both cases it stays open.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useIsMounted } from '@/core/util/hooks';
import { useResetAuthApp } from '../twoFactorPreference';
import { enable2FAIntroScreen } from '../twoFactorSettingsScreens';
import { BackupCodeForm } from './BackupCodeForm';
import { RefusedCodeText } from './RefusedCodeText';
import { isWrongAnswer } from './twoFactorQuestion';

export function Reset2FAAppFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const { execute, isLoading } = useResetAuthApp();
  const isMounted = useIsMounted();
  const [isRefused, setIsRefused] = useState(false);
  const reset = async (backupCode: string) => {
    // Without this, a second wrong code would leave the flag at true, and the refusal would
    // neither vanish nor appear anew.
    setIsRefused(false);
    const result = await execute({ body: { backupCode } });
    // If the flyout was closed meanwhile, a late answer shows no error and opens no page.
    if (!isMounted()) return;
    if (!result.ok) return isWrongAnswer(result.error) ? setIsRefused(true) : result.error.handle();
    close();
    await enable2FAIntroScreen.open({ token: result.data.token });
  };
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets)}>
      <BackupCodeForm isLoading={isLoading} isRefused={isRefused} onSubmit={reset} />
      <RefusedCodeText isRefused={isRefused}>{translate('TFA.backupCode.refused')}</RefusedCodeText>
    </CoreView>
  );
}
