import { useRef, useState } from 'react';
import type { EndpointError } from '@/core/api/endpointTypes';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { useOneAtATime } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';

type Props = {
  initialName?: string;
  buttonText: string;
  isLoading?: boolean;
  /** What fails is told here. */
  save: (name: string) => Promise<Result<unknown, EndpointError>>;
  onSaved: () => void;
};

const LONGEST_NAME = 50;

export function WatchlistNameForm({ initialName = '', buttonText, isLoading, save, onSaved }: Props) {
  const translate = useTranslate();
  const field = useRef<FormFieldHandle>(null);
  const [name, setName] = useState(initialName);
  const submit = useOneAtATime(async () => {
    if (!field.current?.validate()) return;
    if (name.trim() === initialName) return onSaved();
    const result = await save(name);
    if (result.ok) onSaved();
    else result.error.handle();
  });
  return (
    <>
      <FormInput
        ref={field}
        label={translate('UIControls.name')}
        value={name}
        onChange={setName}
        shouldValidate
        isRequired
        validations={[{ error: '', isValid: (text) => text.trim() !== '' }]}
        maxLength={LONGEST_NAME}
        editable={!isLoading}
        returnKeyType="done"
        disableAutoFill
        nativeTextInputProperties={{ autoFocus: true, onSubmitEditing: submit }}
        testID="watchlist-name"
      />
      <CoreButton.Primary
        text={buttonText}
        faded={name.trim() === ''}
        loading={isLoading}
        onPress={submit}
        testID="save-watchlist-button"
      />
    </>
  );
}
