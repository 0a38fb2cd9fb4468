import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { useOneAtATime } from '@/core/util/hooks';
import { CredentialsForm } from '@/platform/CredentialsForm';
import { ChoosePasswordFormInput, type ChoosePasswordFormInputHandle } from '../ChoosePasswordFormInput';
import { useResetPasswordMutation } from '../passwordEndpoints';
import { useInputWithValidationState } from './useInputWithValidationState';
import { usePasswordChangedAlert } from './usePasswordChangedAlert';

export function ResetPasswordForm({ token, onPasswordReset }: { token: string; onPasswordReset: () => void }) {
  const translate = useTranslate();
  const password = useInputWithValidationState<ChoosePasswordFormInputHandle>();
  const { execute, isLoading } = useResetPasswordMutation();
  const showPasswordChanged = usePasswordChangedAlert();
  const submit = useOneAtATime(async () => {
    if (password.validate() !== true) return;
    const result = await execute({ body: { token, newPassword: password.value } });
    if (result.ok) {
      AmplitudeLogger.logEvent('password-recovery-password-changed', { sourceUI: 'reset-password' });
      showPasswordChanged({ onClose: onPasswordReset });
    } else if (isOutcomeUnknown(result.error)) {
      showAlert({ title: translate('Error.noAnswer'), message: translate('PasswordRecovery.no-answer') });
    } else {
      result.error.handle();
    }
  });
  return (
    <CredentialsForm>
      <CoreView gap={24}>
        <ChoosePasswordFormInput
          ref={password.ref}
          label={translate('ChangePasswordViewController.newPassword')}
          value={password.value}
          onChange={password.handleChange}
          onIsValidChange={password.handleValidChange}
          editable={!isLoading}
          onSubmit={submit}
          autoFocusWhenEmpty
        />
        <CoreButton.Primary
          text={translate('ChangePasswordViewController.save')}
          faded={!password.isValid}
          loading={isLoading}
          onPress={submit}
        />
      </CoreView>
    </CredentialsForm>
  );
}
