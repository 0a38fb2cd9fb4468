import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { CharityRegistrationNumberInput, FindRegistrationNumber } from '../forms/CharityRegistrationNumberInput';
import { EditDetailPage } from './EditDetailPage';
import { useEditBeneficiaryData } from './useEditBeneficiaryData';

export function EditCharityRegistrationNumberScreenContent({
  beneficiaryId,
  registrationNumber,
}: {
  beneficiaryId: number;
  registrationNumber: string;
}) {
  const [number, setNumber] = useState(registrationNumber);
  const [isValid, setIsValid] = useState(false);
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const inputRef = useRef<CoreInputHandle>(null);
  const { isLoading, execute } = useEditBeneficiaryData(beneficiaryId);
  return (
    <EditDetailPage
      title={useTranslate()('beneficiaries.charity-registration-number')}
      scrollViewRef={scrollViewRef}
      fields={[inputRef]}
      isValid={isValid}
      isLoading={isLoading}
      onSave={() => execute({ registrationNumber: number })}
    >
      <CharityRegistrationNumberInput
        ref={inputRef}
        scrollViewRef={scrollViewRef}
        value={number}
        onChange={setNumber}
        onIsValidChange={setIsValid}
      />
      <FindRegistrationNumber />
    </EditDetailPage>
  );
}
