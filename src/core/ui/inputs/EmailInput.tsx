import { useTranslate } from '@/core/l10n/useTranslate';
import { Predicates } from '@/core/util/predicates';
import type { FormFieldProps } from './FormField';
import { FormInput } from './FormInput';

/** For an address that has to be there. */
export function EmailInput({ nativeTextInputProperties, ...props }: FormFieldProps) {
  const translate = useTranslate();
  return (
    <FormInput
      label={translate('UIControls.email')}
      shouldValidate
      isRequired
      validations={[{ error: translate('Error.invalid.email'), isValid: Predicates.email }]}
      maxLength={128}
      keyboardType="email-address"
      textContentType="emailAddress"
      returnKeyType="done"
      nativeTextInputProperties={{ autoCapitalize: 'none', autoCorrect: false, ...nativeTextInputProperties }}
      {...props}
    />
  );
}
