import { toPlainText } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { PasswordRecovery } from '../passwordRecovery';
import { useResendEmail } from './useResendEmail';

export function EmailSentContent({ email }: ScreenProps<{ email: string; sourceUI: string }>) {
  const translate = useTranslate();
  const { execute, isLoading } = useResendEmail();
  return (
    <PresentationPage
      title={translate('PasswordRecovery.success.subtitle')}
      subtitle={translate('PasswordRecoveryViewController.emailSentTitle', { email: { markup: `<ac>${toPlainText(email)}</ac>` } })}
      primaryButton={{ text: translate('UIControls.continue'), onPress: PasswordRecovery.closeAllModals }}
      secondaryButton={{ text: translate('UIControls.resendEmail'), loading: isLoading, disabled: isLoading, onPress: execute }}
    />
  );
}
