import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { FormInput } from '@/core/ui/inputs/FormInput';

const BACKUP_CODE_LENGTH = 10;

/** A field for a backup code, and what sends it. */
export function BackupCodeForm({ isLoading, onSubmit }: { isLoading: boolean; onSubmit: (code: string) => void }) {
  const translate = useTranslate();
  const field = useRef<FormFieldHandle>(null);
  const [code, setCode] = useState('');
  const [isValid, setIsValid] = useState(false);
  const submit = () => {
    if (!isLoading && field.current?.validate()) onSubmit(code);
  };
  return (
    <CoreView gap={20}>
      <FormInput
        ref={field}
        label={translate('TFA.backupCode')}
        value={code}
        // A `maxLength` of the field would cut a code that is pasted with a space before it.
        onChange={(text) => setCode(text.trim().slice(0, BACKUP_CODE_LENGTH))}
        onIsValidChange={setIsValid}
        shouldValidate
        isRequired
        minLength={BACKUP_CODE_LENGTH}
        returnKeyType="done"
        onSubmit={submit}
        editable={!isLoading}
        autoFocusWhenEmpty
        disableAutoFill
        nativeTextInputProperties={{ autoCapitalize: 'none', autoCorrect: false, spellCheck: false }}
        testID="backup-code-input"
      />
      <CoreButton.Primary text={translate('TFA.useBackupCode')} faded={!isValid} loading={isLoading} onPress={submit} />
    </CoreView>
  );
}
