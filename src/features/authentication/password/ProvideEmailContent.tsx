import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { EmailInput } from '@/core/ui/inputs/EmailInput';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { type ProvideEmailParams, passwordRecoveryEmailSentScreen } from '../passwordRecovery';
import { QuestionTitle } from '../QuestionTitle';

export function ProvideEmailContent({ sourceUI, prefilledEmail = '', allowInput }: ScreenProps<ProvideEmailParams>) {
  const translate = useTranslate();
  const field = useRef<FormFieldHandle>(null);
  const [email, setEmail] = useState(prefilledEmail);
  const [isValid, setIsValid] = useState(false);
  const { open, isLoading } = passwordRecoveryEmailSentScreen.useOpen();
  // Without an address there must be a way to give one.
  const isEditable = allowInput || !prefilledEmail;
  const send = () => {
    if (!isLoading && field.current?.validate()) void open({ email: email.trim(), sourceUI });
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: 20 }}
      bottomActionsProps={{
        primaryButton: { text: translate('PasswordRecovery.send'), faded: !isValid, loading: isLoading, onPress: send },
      }}
    >
      <QuestionTitle title={translate('PasswordRecovery.title')} description={translate('PasswordRecovery.subtitle')} />
      <EmailInput
        ref={field}
        value={email}
        onChange={setEmail}
        onIsValidChange={setIsValid}
        editable={isEditable && !isLoading}
        shouldLookDisabled={!isEditable}
        autoFocusWhenEmpty
        textContentType="username"
        nativeTextInputProperties={{ onSubmitEditing: send }}
      />
    </CoreScrollView>
  );
}
