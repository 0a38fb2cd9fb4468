import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { changePasswordScreen } from '../changePasswordScreen';
import { PasswordRecovery } from '../passwordRecovery';
import { QuestionTitle } from '../QuestionTitle';
import { ResetPasswordForm } from './ResetPasswordForm';

export function ResetPasswordContent({ token, navigation }: ScreenProps<{ token: string }>) {
  const translate = useTranslate();
  const leave = () => {
    // The pages that led the customer to the link still lie beneath.
    PasswordRecovery.closeAllModals();
    changePasswordScreen.closeAllModals();
    navigation?.close();
  };
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: 20 }}>
      <QuestionTitle title={translate('ChangePasswordViewController.choose')} />
      <ResetPasswordForm token={token} onPasswordReset={leave} />
    </CoreScrollView>
  );
}
