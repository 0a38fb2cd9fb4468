/*
 * Edits one text detail of a charity, either its name or its registration number. A shared form
 * holds the text, its validity and the saving; the two exported contents differ in the title, the
 * input and the field that the text is saved to. Text flows from the input into state, and on
 * saving through toChanges into the shared hook.
 */
import { type ComponentType, type ReactNode, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CoreInputHandle, CoreInputProps } from '@/core/ui/inputs/CoreInputBase';
import { CharityNameInput } from '../add-beneficiary/CharityNameInput';
import { CharityRegistrationNumberInput, FindRegistrationNumber } from '../add-beneficiary/CharityRegistrationNumberInput';
import { EditDetailPage } from './EditDetailPage';
import { type BeneficiaryChanges, useEditBeneficiaryData } from './useEditBeneficiaryData';

type Props = {
  beneficiaryId: number;
  initialValue: string;
  title: string;
  /**
   * Has to accept the ref and report its validity, since the form starts out invalid and validates
   * through the ref.
   */
  Input: ComponentType<CoreInputProps>;
  /**
   * Puts the trimmed text under the right field: for the registration number, " 0123 " becomes an
   * object with registrationNumber "0123".
   */
  toChanges: (value: string) => BeneficiaryChanges;
  children?: ReactNode;
};

function EditCharityDetail({ beneficiaryId, initialValue, title, Input, toChanges, children }: Props) {
  // Takes the initial value once; a later change of the prop doesn't replace what was typed.
  const [value, setValue] = useState(initialValue);
  const [isValid, setIsValid] = useState(false);
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const inputRef = useRef<CoreInputHandle>(null);
  // After a successful save the hook opens the edit screen in place of this one, so the form
  // doesn't close itself.
  const { isLoading, execute } = useEditBeneficiaryData(beneficiaryId);
  return (
    <EditDetailPage
      title={title}
      scrollViewRef={scrollViewRef}
      fields={[inputRef]}
      isValid={isValid}
      isLoading={isLoading}
      onSave={() => execute(toChanges(value.trim()))}
    >
      <Input ref={inputRef} scrollViewRef={scrollViewRef} value={value} onChange={setValue} onIsValidChange={setIsValid} />
      {children}
    </EditDetailPage>
  );
}

/**
 * Passes no children, so nothing stands below the input.
 */
export const EditBeneficiaryCharityNameScreenContent = ({ beneficiaryId, name }: { beneficiaryId: number; name: string }) => (
  <EditCharityDetail
    beneficiaryId={beneficiaryId}
    initialValue={name}
    title={useTranslate()('label.charity-name')}
    Input={CharityNameInput}
    toChanges={(organizationName) => ({ organizationName })}
  />
);

type RegistrationNumberProps = { beneficiaryId: number; registrationNumber: string };

/**
 * The prop is renamed to number, which leaves its own name free for the parameter of toChanges.
 */
export const EditCharityRegistrationNumberScreenContent = ({ beneficiaryId, registrationNumber: number }: RegistrationNumberProps) => (
  <EditCharityDetail
    beneficiaryId={beneficiaryId}
    initialValue={number}
    title={useTranslate()('beneficiaries.charity-registration-number')}
    Input={CharityRegistrationNumberInput}
    toChanges={(registrationNumber) => ({ registrationNumber })}
  >
    <FindRegistrationNumber />
  </EditCharityDetail>
);
