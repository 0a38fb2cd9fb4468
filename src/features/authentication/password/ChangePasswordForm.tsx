import { type RefObject, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { getExceptionName, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { useOneAtATime } from '@/core/util/hooks';
import { CredentialsForm } from '@/platform/CredentialsForm';
import { ChoosePasswordFormInput, type ChoosePasswordFormInputHandle } from '../ChoosePasswordFormInput';
import { useUnverifiedEmail } from '../email-verification/emailToVerify';
import { useChangePasswordMutation } from '../passwordEndpoints';
import { PasswordRecovery } from '../passwordRecovery';
import { useInputWithValidationState } from './useInputWithValidationState';
import { usePasswordChangedAlert } from './usePasswordChangedAlert';

type Props = {
  scrollViewRef: Readonly<RefObject<ScrollViewInstance | null>>;
  showForgotPasswordButton: boolean;
  onPasswordChanged: () => void;
};

export function ChangePasswordForm({ scrollViewRef, showForgotPasswordButton, onPasswordChanged }: Props) {
  const translate = useTranslate();
  const email = useUnverifiedEmail();
  const current = useInputWithValidationState<FormFieldHandle>();
  const next = useInputWithValidationState<ChoosePasswordFormInputHandle>();
  const { execute, isLoading } = useChangePasswordMutation();
  const showPasswordChanged = usePasswordChangedAlert();

  // Told where it can be mended, until the password is typed anew.
  const refused = useRef<string>(undefined);
  const [, setRefusal] = useState<string>();
  const submit = useOneAtATime(async () => {
    if (![current.validate(), next.validate()].every(Boolean)) return;
    const result = await execute({ body: { currentPassword: current.value, newPassword: next.value } });
    if (result.ok) return showPasswordChanged({ onClose: onPasswordChanged });
    if (isOutcomeUnknown(result.error)) {
      return showAlert({ title: translate('Error.noAnswer'), message: translate('ChangePasswordViewController.no-answer') });
    }
    if (!['InvalidPassword', 'InvalidCredentials'].includes(getExceptionName(result.error.info) ?? '')) return result.error.handle();
    refused.current = current.value;
    setRefusal(current.value);
    current.validate();
    current.ref.current?.focus();
  });
  const scrolling = { scrollViewRef, scrollToOnFocus: true };
  return (
    <CredentialsForm>
      <CoreView gap={12}>
        <FormInput
          {...scrolling}
          ref={current.ref}
          label={translate('ChangePasswordViewController.currentPassword')}
          value={current.value}
          onChange={current.handleChange}
          onIsValidChange={current.handleValidChange}
          shouldValidate
          isRequired
          validations={[{ error: translate('authentication.password-flyout.refused'), isValid: (text) => text !== refused.current }]}
          autoFocusWhenEmpty
          textContentType="password"
          returnKeyType="next"
          nextInputRef={next.ref}
          noDeleteButton
          nativeTextInputProperties={{ secureTextEntry: true, autoCapitalize: 'none', autoCorrect: false }}
        />
        <ChoosePasswordFormInput
          {...scrolling}
          ref={next.ref}
          label={translate('ChangePasswordViewController.newPassword')}
          value={next.value}
          onChange={next.handleChange}
          onIsValidChange={next.handleValidChange}
          editable={!isLoading}
          onSubmit={submit}
        />
        <CoreButton.Primary
          marginTop={12}
          text={translate('ChangePasswordViewController.save')}
          faded={!current.isValid || !next.isValid}
          loading={isLoading}
          onPress={submit}
        />
        {showForgotPasswordButton && (
          <CoreButton.TextMedium
            text={translate('welcome.forgot-password')}
            onPress={() => PasswordRecovery.open({ sourceUI: 'change-password', prefilledEmail: email })}
          />
        )}
      </CoreView>
    </CredentialsForm>
  );
}
