import { useEffect, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { isUnread } from '@/core/util/hastyPresses';

const BACKUP_CODE_LENGTH = 10;

type Props = { isLoading: boolean; isRefused: boolean; onSubmit: (code: string) => void };

/** A field for a backup code, and what sends it. */
export function BackupCodeForm({ isLoading, isRefused, onSubmit }: Props) {
  const translate = useTranslate();
  const field = useRef<FormFieldHandle>(null);
  const [code, setCode] = useState('');
  const [isValid, setIsValid] = useState(false);
  const refusedAt = useRef(-Infinity);
  useEffect(() => {
    if (isRefused) refusedAt.current = performance.now();
  }, [isRefused]);
  const submit = () => {
    // Each try counts: the second of two quick ones was meant for the first.
    if (isUnread(refusedAt.current)) return;
    if (!isLoading && field.current?.validate()) onSubmit(code);
  };
  return (
    <CoreView gap={20}>
      <FormInput
        ref={field}
        label={translate('TFA.backupCode')}
        value={code}
        // A `maxLength` of the field would cut a code that is pasted with a space before it.
        onChange={(text) => {
          setCode(text.trim().slice(0, BACKUP_CODE_LENGTH));
          refusedAt.current = -Infinity;
        }}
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
