/*
 * Collects a charity's name, registration number and address. Each input reports its text and its
 * validity separately; the form joins them into an entity for BeneficiaryFormPage, which is false
 * until all three are valid. The refs are passed to the page in the order of the inputs, since it
 * scrolls to the first invalid one.
 */
import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { CustomerAddress } from '@/core/schemas/customer';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { BeneficiaryAddressInput } from '@/features/customer-details/BeneficiaryAddressInput';
import { BeneficiaryFormPage, type BeneficiaryFormProps } from './BeneficiaryFormPage';
import { CharityNameInput } from './CharityNameInput';
import { CharityRegistrationNumberInput, FindRegistrationNumber } from './CharityRegistrationNumberInput';

export function CharityBeneficiaryDetailsForm(props: BeneficiaryFormProps) {
  const [organizationName, setOrganizationName] = useState('');
  const [registrationNumber, setRegistrationNumber] = useState('');
  // The record is what gets submitted, the line is the text on display. They are set together, so
  // that the two can't drift apart.
  const [address, setAddress] = useState<{ record: CustomerAddress; line: string }>({ record: {}, line: '' });
  // Validity starts as false and changes only when an input reports it, so an untouched form can't
  // be submitted.
  const [isNameValid, setIsNameValid] = useState(false);
  const [isNumberValid, setIsNumberValid] = useState(false);
  const [isAddressValid, setIsAddressValid] = useState(false);
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const nameRef = useRef<CoreInputHandle>(null);
  const numberRef = useRef<CoreInputHandle>(null);
  const addressRef = useRef<CoreInputHandle>(null);
  // Being complete differs from being begun: any text in one field, even a single space, makes the
  // form begun, while the entity needs all three to be valid. Name and number are trimmed only in
  // the entity, so that the customer's typing isn't changed in the field.
  const isComplete = isNameValid && isNumberValid && isAddressValid;
  return (
    <BeneficiaryFormPage
      {...props}
      scrollViewRef={scrollViewRef}
      fields={[nameRef, numberRef, addressRef]}
      isBegun={[organizationName, registrationNumber, address.line].some(Boolean)}
      entity={
        isComplete && {
          type: 'charity',
          organizationName: organizationName.trim(),
          registrationNumber: registrationNumber.trim(),
          address: address.record,
        }
      }
    >
      <CharityNameInput
        ref={nameRef}
        scrollViewRef={scrollViewRef}
        value={organizationName}
        onChange={setOrganizationName}
        onIsValidChange={setIsNameValid}
        nextInputRef={numberRef}
      />
      <CharityRegistrationNumberInput
        ref={numberRef}
        scrollViewRef={scrollViewRef}
        value={registrationNumber}
        onChange={setRegistrationNumber}
        onIsValidChange={setIsNumberValid}
      />
      <FindRegistrationNumber />
      <BeneficiaryAddressInput
        ref={addressRef}
        scrollViewRef={scrollViewRef}
        address={address.record}
        value={address.line}
        onIsValidChange={setIsAddressValid}
        onAddressChange={(record, line) => setAddress({ record, line })}
      />
    </BeneficiaryFormPage>
  );
}
