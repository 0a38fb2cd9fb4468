import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { QuestionTitle } from '../QuestionTitle';
import { ResetPasswordForm } from './ResetPasswordForm';

export function ResetPasswordContent({ token, navigation }: ScreenProps<{ token: string }>) {
  const translate = useTranslate();
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: 20 }} keyboardShouldPersistTaps="handled">
      <QuestionTitle title={translate('ChangePasswordViewController.choose')} />
      <ResetPasswordForm token={token} onPasswordReset={() => navigation?.close()} />
    </CoreScrollView>
  );
}
