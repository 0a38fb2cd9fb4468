import { useId, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { CustomerAddress } from '@/core/schemas/customer';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { useBusy } from '@/core/util/hooks';
import { BeneficiaryAddressInput } from '@/features/customer-details/BeneficiaryAddressInput';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { BeneficiaryFormPage } from './BeneficiaryFormPage';
import { CharityNameInput } from './CharityNameInput';
import { CharityRegistrationNumberInput, FindRegistrationNumber } from './CharityRegistrationNumberInput';
import { submitNewBeneficiary } from './submitNewBeneficiary';

export function CharityBeneficiaryDetailsForm({ onAddBeneficiaryPress }: { onAddBeneficiaryPress: (stored: AccountBeneficiary) => void }) {
  const form = useId();
  const [organizationName, setOrganizationName] = useState('');
  const [registrationNumber, setRegistrationNumber] = useState('');
  const [address, setAddress] = useState<{ record: CustomerAddress; line: string }>({ record: {}, line: '' });
  const [isNameValid, setIsNameValid] = useState(false);
  const [isNumberValid, setIsNumberValid] = useState(false);
  const [isAddressValid, setIsAddressValid] = useState(false);
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const nameRef = useRef<CoreInputHandle>(null);
  const numberRef = useRef<CoreInputHandle>(null);
  const addressRef = useRef<CoreInputHandle>(null);

  const [isSubmitting, submit] = useBusy(async () => {
    const stored = await submitNewBeneficiary({ type: 'charity', organizationName, registrationNumber, address: address.record }, form);
    if (stored) onAddBeneficiaryPress(stored);
  });
  return (
    <BeneficiaryFormPage
      scrollViewRef={scrollViewRef}
      fields={[nameRef, numberRef, addressRef]}
      isComplete={isNameValid && isNumberValid && isAddressValid}
      isLoading={isSubmitting}
      onSubmit={submit}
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
