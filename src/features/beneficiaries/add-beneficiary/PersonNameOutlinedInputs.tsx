/*
 * The first and last name fields of a person, both under the same name rule. They hold no state:
 * texts, validity and refs belong to the caller, which can thus validate the fields and scroll to
 * them.
 */
import type { RefObject } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { getNameRule } from './beneficiaryFieldRules';

/**
 * The setters bear the same names as those of usePersonBeneficiaryForm, because
 * PersonBeneficiaryDetailsForm spreads them in as a whole. Renaming one here means renaming it
 * there.
 */
type Props = {
  firstName: string;
  lastName: string;
  setFirstName: (text: string) => void;
  setLastName: (text: string) => void;
  setFirstNameIsValid: (isValid: boolean) => void;
  setLastNameIsValid: (isValid: boolean) => void;
  firstNameRef: RefObject<CoreInputHandle | null>;
  lastNameRef: RefObject<CoreInputHandle | null>;
  scrollViewRef: ScrollViewRef;
  /**
   * The person form passes false, so that opening it doesn't focus the field at once.
   */
  autoFocusFirstNameWhenEmpty: boolean;
};

export function PersonNameOutlinedInputs({
  firstName,
  lastName,
  setFirstName,
  setLastName,
  setFirstNameIsValid,
  setLastNameIsValid,
  firstNameRef,
  lastNameRef,
  scrollViewRef,
  autoFocusFirstNameWhenEmpty,
}: Props) {
  const translate = useTranslate();
  const validation = getNameRule(translate);
  // Spread first in both fields, so that a field's own props would win. 'as const' keeps 'words' a
  // literal type, where a plain object would widen it to string.
  const shared = { validation, scrollViewRef, scrollToOnFocus: true, autoCapitalize: 'words', autoCorrect: false } as const;
  return (
    <CoreView gap={10}>
      <CoreInput.Outlined
        {...shared}
        ref={firstNameRef}
        testID="input-first-name"
        label={translate('Name.firstName')}
        value={firstName}
        onChange={setFirstName}
        onIsValidChange={setFirstNameIsValid}
        textContentType="givenName"
        nextInputRef={lastNameRef}
        autoFocusWhenEmpty={autoFocusFirstNameWhenEmpty}
      />
      <CoreInput.Outlined
        {...shared}
        ref={lastNameRef}
        testID="input-last-name"
        label={translate('Name.lastName')}
        value={lastName}
        onChange={setLastName}
        onIsValidChange={setLastNameIsValid}
        textContentType="familyName"
      />
    </CoreView>
  );
}
