/*
 * Edits the first and last name of a person. The texts and their validity live here, the inputs
 * report both through setters, and the page around them decides whether a press saves or
 * validates. Saving goes through the shared hook, which leads back to the edit screen once the
 * change is stored.
 */
import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { PersonNameOutlinedInputs } from '../add-beneficiary/PersonNameOutlinedInputs';
import { EditDetailPage } from './EditDetailPage';
import { useEditBeneficiaryData } from './useEditBeneficiaryData';

type Props = { beneficiaryId: number; firstName: string; lastName: string };

export function EditBeneficiaryPersonNameScreenContent({ beneficiaryId, ...initial }: Props) {
  const translate = useTranslate();
  // Seeded from the screen parameters on the first render only; later changes to them don't
  // overwrite what was typed.
  const [firstName, setFirstName] = useState(initial.firstName);
  const [lastName, setLastName] = useState(initial.lastName);
  // Starts as false, so even an unchanged name can't be saved until its input has reported it
  // valid. Both flags must be true.
  const [isFirstNameValid, setFirstNameIsValid] = useState(false);
  const [isLastNameValid, setLastNameIsValid] = useState(false);
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // Goes both to the inputs and to the page, whose button validates the fields through these refs.
  const firstNameRef = useRef<CoreInputHandle>(null);
  const lastNameRef = useRef<CoreInputHandle>(null);
  // Sends both names together and trimmed: " Ann " is saved as "Ann".
  const { isLoading, execute } = useEditBeneficiaryData(beneficiaryId);
  return (
    <EditDetailPage
      title={translate('Name.fullName')}
      scrollViewRef={scrollViewRef}
      fields={[firstNameRef, lastNameRef]}
      isValid={isFirstNameValid && isLastNameValid}
      isLoading={isLoading}
      onSave={() => execute({ firstName: firstName.trim(), lastName: lastName.trim() })}
    >
      <PersonNameOutlinedInputs
        {...{ firstName, lastName, setFirstName, setLastName, setFirstNameIsValid, setLastNameIsValid }}
        {...{ firstNameRef, lastNameRef, scrollViewRef }}
        autoFocusFirstNameWhenEmpty
      />
    </EditDetailPage>
  );
}
