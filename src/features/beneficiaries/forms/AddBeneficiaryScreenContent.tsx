import { useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import type { AccountBeneficiary, AccountBeneficiaryType } from '../beneficiarySchemas';
import { CharityBeneficiaryDetailsForm } from './CharityBeneficiaryDetailsForm';
import { PersonBeneficiaryDetailsForm } from './PersonBeneficiaryDetailsForm';

export function AddBeneficiaryScreenContent({ onNewBeneficiary }: { onNewBeneficiary: (beneficiary: AccountBeneficiary) => void }) {
  const translate = useTranslate();
  const [type, setType] = useState<AccountBeneficiaryType>('person');
  const Form = type === 'person' ? PersonBeneficiaryDetailsForm : CharityBeneficiaryDetailsForm;
  return (
    <CoreView flex={1}>
      <CoreView paddingVertical={15} marginHorizontal={20}>
        <TavoSegmentedControl
          segments={[
            { id: 'person', value: translate('label.person') },
            { id: 'charity', value: translate('label.charity') },
          ]}
          selectedSegmentId={type}
          onValueChanged={(beneficiaryType) => {
            AmplitudeLogger.logEvent('account-beneficiaries-add-beneficiary-screen-beneficiary-type-changed', { beneficiaryType });
            setType(beneficiaryType);
          }}
        />
      </CoreView>
      <Form onAddBeneficiaryPress={onNewBeneficiary} />
    </CoreView>
  );
}
