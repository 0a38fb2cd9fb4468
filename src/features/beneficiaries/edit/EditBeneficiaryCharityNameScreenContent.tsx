/*
 * Edits the name of a charity in a single input. The typed text and its validity are kept here,
 * and the surrounding page gets the validity, the loading flag and the function that saves.
 */
import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { CharityNameInput } from '../forms/CharityNameInput';
import { EditDetailPage } from './EditDetailPage';
import { useEditBeneficiaryData } from './useEditBeneficiaryData';

export function EditBeneficiaryCharityNameScreenContent({ beneficiaryId, name }: { beneficiaryId: number; name: string }) {
  // Starts with the name from the screen parameters and then follows the input alone.
  const [organizationName, setOrganizationName] = useState(name);
  // False until the input reports otherwise, also for a name that was filled in beforehand.
  const [isValid, setIsValid] = useState(false);
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // Given to the input and, in a list, to the page, so both deal with the same field.
  const inputRef = useRef<CoreInputHandle>(null);
  const { isLoading, execute } = useEditBeneficiaryData(beneficiaryId);
  return (
    <EditDetailPage
      title={useTranslate()('label.charity-name')}
      scrollViewRef={scrollViewRef}
      fields={[inputRef]}
      isValid={isValid}
      isLoading={isLoading}
      onSave={() => execute({ organizationName })}
    >
      <CharityNameInput
        ref={inputRef}
        scrollViewRef={scrollViewRef}
        value={organizationName}
        onChange={setOrganizationName}
        onIsValidChange={setIsValid}
      />
    </EditDetailPage>
  );
}
