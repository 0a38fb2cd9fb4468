/*
 * Collects a person's name, birthday, relationship and address. State and validity live in
 * usePersonBeneficiaryForm; names and address are entered in place, while birthday and
 * relationship are chosen on screens of their own, which hand the value back through a callback.
 * Once everything is valid, BeneficiaryFormPage gets an entity to submit.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { z } from 'zod';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { BeneficiaryAddressInput } from '@/features/customer-details/BeneficiaryAddressInput';
import { beneficiaryBirthdayInputScreen } from '../dashboard/beneficiaryScreens';
import { getRelationshipName } from '../dashboard/beneficiaryTexts';
import { BeneficiaryFormPage, type BeneficiaryFormProps } from './BeneficiaryFormPage';
import { PersonNameOutlinedInputs } from './PersonNameOutlinedInputs';
import { useOpenBeneficiaryRelationshipSelectionScreen } from './useOpenBeneficiaryRelationshipSelectionScreen';
import { usePersonBeneficiaryForm } from './usePersonBeneficiaryForm';

/**
 * Judges the text a picker displays, not the value behind it: no choice shows as an empty string,
 * which fails the minimum of one character.
 */
const chosen = z.string().min(1);

export function PersonBeneficiaryDetailsForm(props: BeneficiaryFormProps) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  // Missing when the form is rendered outside a screen. A choice is then still stored, but nothing
  // navigates back.
  const navigation = useOptionalScreenProps()?.navigation;
  const { formData, formSetters } = usePersonBeneficiaryForm();
  const { firstName, lastName, birthday, relationship, address, formattedAddressLine, validations } = formData;
  const openRelationships = useOpenBeneficiaryRelationshipSelectionScreen();
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // The page gets these refs in the order of the inputs on display. A new field needs its ref at
  // the matching place, or a press on the button scrolls to the wrong one first.
  const firstNameRef = useRef<CoreInputHandle>(null);
  const lastNameRef = useRef<CoreInputHandle>(null);
  const birthdayRef = useRef<CoreInputHandle>(null);
  const relationshipRef = useRef<CoreInputHandle>(null);
  const addressRef = useRef<CoreInputHandle>(null);

  // Goes over whatever flags the hook holds, so one added there is required here too. It has to be
  // reported by some input, or the form never becomes complete. The entity asks for the birthday
  // besides, since its flag and its value are separate and the type allows it to be missing.
  const isComplete = Object.values(validations).every(Boolean);
  // What both pickers share. 'as const' keeps the icon's name a literal type instead of any
  // string.
  const picker = { scrollViewRef, validation: chosen, icon: 'direction-direction-forward-thickness-default' } as const;
  return (
    <BeneficiaryFormPage
      {...props}
      scrollViewRef={scrollViewRef}
      fields={[firstNameRef, lastNameRef, birthdayRef, relationshipRef, addressRef]}
      isBegun={[firstName, lastName, birthday, relationship, formattedAddressLine].some(Boolean)}
      entity={
        isComplete &&
        birthday && { type: 'person', firstName: firstName.trim(), lastName: lastName.trim(), birthday, relationship, address }
      }
    >
      <PersonNameOutlinedInputs
        {...{ firstName, lastName, firstNameRef, lastNameRef, scrollViewRef, ...formSetters }}
        autoFocusFirstNameWhenEmpty={false}
      />
      <PickerField
        {...picker}
        ref={birthdayRef}
        testID="input-birthday"
        label={translate('DateOfBirth.title')}
        value={birthday ? formatDate(birthday) : ''}
        onIsValidChange={formSetters.setBirthdayIsValid}
        onPress={() =>
          beneficiaryBirthdayInputScreen.open({
            initialDateOfBirth: birthday,
            // The picker screen doesn't close itself: this stores the date and then goes back to
            // the form.
            onComplete(date) {
              formSetters.setBirthday(date);
              navigation?.goBack();
            },
          })
        }
      />
      <PickerField
        {...picker}
        ref={relationshipRef}
        testID="input-relationship"
        label={translate('label.relationship')}
        value={relationship && getRelationshipName(translate, relationship)}
        onIsValidChange={formSetters.setRelationshipIsValid}
        onPress={() =>
          openRelationships({
            relationship,
            // As with the birthday, the id is stored first and the way back is left to this form.
            onSubmit(id) {
              formSetters.setRelationship(id);
              navigation?.goBack();
            },
          })
        }
      />
      <BeneficiaryAddressInput
        ref={addressRef}
        scrollViewRef={scrollViewRef}
        address={address}
        value={formattedAddressLine}
        onIsValidChange={formSetters.setAddressIsValid}
        onAddressChange={(next, line) => {
          // The record is for submitting, the line for display and for telling whether the form
          // was begun. Both have to be set on each change, or the customer would see another
          // address than the one sent.
          formSetters.setAddress(next);
          formSetters.setFormattedAddressLine(line);
        }}
      />
    </BeneficiaryFormPage>
  );
}
