import { type Ref, useImperativeHandle, useRef } from 'react';
import type { TextInputProps } from 'react-native';
import { z } from 'zod';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { useOnce } from '@/core/util/hooks';
import type { AddressField, AddressFields, AddressRules } from './addressRules';
import { SelectorInput } from './SelectorInput';

type Props = {
  ref?: Ref<{ validate: () => void }>;
  fields: AddressFields;
  onFieldChange: (field: AddressField, text: string) => void;
  rules: AddressRules;
  /** Of the country, to choose from. */
  states: readonly string[];
  withoutStateField?: boolean;
};

const contentTypes: Partial<Record<AddressField, TextInputProps['textContentType']>> = {
  street: 'streetAddressLine1',
  addressLine2: 'streetAddressLine2',
  city: 'addressCity',
  zipCode: 'postalCode',
  state: 'addressState',
};
const longest: Record<AddressField, number> = { street: 100, building: 20, addressLine2: 100, city: 60, zipCode: 15, state: 60 };

export function AddressFormFields({ ref, fields, onFieldChange, rules, states, withoutStateField }: Props) {
  const translate = useTranslate();
  const handles = useRef<Partial<Record<AddressField, Pick<FormFieldHandle, 'focus' | 'validate'> | null>>>({});
  // An address that was found may have one where none is asked for.
  const first = useOnce(fields);
  const hasBuilding = first.building !== '' || rules.building.isRequired;
  const hasState = !withoutStateField && (first.state !== '' || rules.state.isRequired || states.length > 0);
  useImperativeHandle(ref, () => ({
    validate() {
      for (const handle of Object.values(handles.current)) handle?.validate(false);
    },
  }));

  const shown: AddressField[] = ['street', ...(hasBuilding ? (['building'] as const) : []), 'addressLine2', 'city', 'zipCode'];
  if (hasState && states.length === 0) shown.push('state');
  const labels: Record<AddressField, string> = {
    street: hasBuilding ? translate('Address.street-only') : translate('Address.street'),
    building: rules.building.isRequired ? translate('Address.building') : translate('Address.building-optional'),
    addressLine2: translate('Address.line2'),
    city: translate('Address.city'),
    zipCode: rules.zipCode.isRequired ? translate('Address.zip-code') : translate('Address.zip-code-optional'),
    state: rules.state.isRequired ? translate('Address.state') : translate('Address.state-optional'),
  };
  const draw = (field: AddressField) => {
    const next = shown[shown.indexOf(field) + 1];
    return (
      <FormInput
        ref={(handle) => void (handles.current[field] = handle)}
        testID={`input-address-${field}`}
        label={labels[field]}
        value={fields[field]}
        onChange={(text) => onFieldChange(field, text)}
        maxLength={longest[field]}
        shouldValidate
        isRequired={rules[field].isRequired}
        validations={[{ isValid: (text) => rules[field].isValid(text.trim()), error: translate('Error.invalid') }]}
        textContentType={contentTypes[field]}
        // On a narrow phone there is room for one of them.
        noDeleteButton={field === 'zipCode'}
        returnKeyType={next ? 'next' : 'done'}
        nextInputRef={{ current: { focus: () => next && handles.current[next]?.focus() } }}
      />
    );
  };
  return (
    <CoreView gap={12}>
      {draw('street')}
      {hasBuilding && draw('building')}
      {draw('addressLine2')}
      <CoreView flexDirection="row" gap={10}>
        <CoreView flex={5}>{draw('city')}</CoreView>
        <CoreView flex={4}>{draw('zipCode')}</CoreView>
      </CoreView>
      {hasState && states.length === 0 && draw('state')}
      {hasState && states.length > 0 && (
        <SelectorInput
          ref={(handle) =>
            void (handles.current.state = handle && { ...handle, validate: () => handle.validate({ scrollIntoView: false }) })
          }
          validation={rules.state.isRequired ? z.string().min(1) : undefined}
          testID="input-address-state"
          label={labels.state}
          // One that was found may be written in another way: it is shown all the same.
          items={[...new Set([...states, fields.state])].filter(Boolean).map((state) => ({ id: state, title: state }))}
          selectedItemId={fields.state}
          onValueChange={(state) => onFieldChange('state', state)}
        />
      )}
    </CoreView>
  );
}
