import { useRef, useState } from 'react';
import { getExceptionName } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { useAnnouncement } from '@/core/ui/useAnnouncement';
import { CredentialsForm } from '@/platform/CredentialsForm';
import { useUnverifiedEmail } from '../email-verification/emailToVerify';
import { type AuthenticationToken, useAuthoriseWithCredentialsEndpoint } from '../localAuthenticationEndpoints';
import { BiometricsButton } from './BiometricsButton';
import type { PasswordQuestion } from './localAuthenticationFlyout';

type Props = FlyoutContentProps<PasswordQuestion, AuthenticationToken>;

export function PasswordAuthenticationFlyoutContent({ reason, areBiometricsUnknown, close }: Props) {
  const translate = useTranslate();
  const username = useUnverifiedEmail();
  const field = useRef<FormFieldHandle>(null);
  const [password, setPassword] = useState('');
  const [isRefused, setIsRefused] = useState(false);
  const refusal = isRefused ? translate('authentication.password-flyout.refused') : undefined;
  useAnnouncement(refusal);
  const { execute, isLoading } = useAuthoriseWithCredentialsEndpoint();

  const confirm = async () => {
    if (isLoading) return;
    if (!password) return field.current?.shake('entry');
    const result = await execute({ body: { username, password, reason } });
    if (result.ok) return close(result.data);
    const { statusCode, info } = result.error;
    const isWrong = (statusCode === 401 || statusCode === 403) && getExceptionName(info) !== 'SessionEnded';
    if (!isWrong) return result.error.handle();
    setIsRefused(true);
    setPassword('');
    field.current?.shake();
    field.current?.focus();
  };
  return (
    <CoreView paddingHorizontal={20} paddingBottom={20} gap={20}>
      <CoreText.ContentLight color="text2" lineHeight="compact">
        {translate(
          areBiometricsUnknown ? 'authentication.password-flyout.biometrics-changed' : 'authentication.password-flyout.description',
        )}
      </CoreText.ContentLight>
      <CredentialsForm>
        <TempFormInput
          inputType="string"
          ref={field}
          label={translate('UIControls.password')}
          value={password}
          onChange={(text) => {
            setPassword(text);
            setIsRefused(false);
          }}
          textContentType="password"
          noDeleteButton
          autoFocusWhenEmpty
          renderRightContent={() => !areBiometricsUnknown && <BiometricsButton reason={reason} onDidComplete={close} />}
          nativeTextInputProperties={{
            secureTextEntry: true,
            autoCapitalize: 'none',
            autoCorrect: false,
            returnKeyType: 'go',
            onSubmitEditing: confirm,
          }}
        />
      </CredentialsForm>
      {refusal && (
        <CoreText.DescriptionLight role="alert" color="negative" lineHeight="compact">
          {refusal}
        </CoreText.DescriptionLight>
      )}
      <CoreButton.Primary text={translate('UIControls.confirm')} faded={!password} loading={isLoading} onPress={confirm} />
    </CoreView>
  );
}
