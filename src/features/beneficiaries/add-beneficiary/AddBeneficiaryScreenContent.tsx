/*
 * Lets the customer choose between a person and a charity, and shows the form for that type. Each
 * form keeps its own input and reports upwards only whether it was begun. That decides which forms
 * stay mounted, whether leaving asks first, and whether submitting one form warns about the other.
 */
import { useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreView } from '@/core/ui/CoreView';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import type { AccountBeneficiary, AccountBeneficiaryType } from '../beneficiarySchemas';
import { CharityBeneficiaryDetailsForm } from './CharityBeneficiaryDetailsForm';
import { PersonBeneficiaryDetailsForm } from './PersonBeneficiaryDetailsForm';

const forms = { person: PersonBeneficiaryDetailsForm, charity: CharityBeneficiaryDetailsForm };
const types = ['person', 'charity'] as const;

export function AddBeneficiaryScreenContent({ onNewBeneficiary }: { onNewBeneficiary: (beneficiary: AccountBeneficiary) => void }) {
  const translate = useTranslate();
  const [type, setType] = useState<AccountBeneficiaryType>('person');
  // One flag for each form, since both can be begun at once. Updates merge into the latest state,
  // so that a report from one form doesn't undo the other's.
  const [begun, setBegun] = useState({ person: false, charity: false });
  const noteSaved = useAskBeforeLosing(() => begun.person || begun.charity);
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
      {/* What was typed in one form stays while the other is on display. */}
      {types.map((one) => {
        // A begun form is hidden, not unmounted, as its state would go with it. With a charity
        // begun and 'person' selected, both are mounted and the charity has display 'none'; a form
        // not begun is unmounted on switching.
        const Form = forms[one];
        return (
          (one === type || begun[one]) && (
            <CoreView key={one} flex={1} display={one === type ? 'flex' : 'none'}>
              <Form
                onBegunChange={(isBegun) => setBegun((now) => ({ ...now, [one]: isBegun }))}
                askBeforeSubmit={async () =>
                  !types.some((other) => other !== one && begun[other]) ||
                  showConfirmationActionSheet('beneficiaries.add.other-begun', 'beneficiaries.add.submit')
                }
                onStored={(stored) => {
                  // Comes before the callback, which may leave the screen: this form still counts
                  // as begun at that moment.
                  noteSaved();
                  onNewBeneficiary(stored);
                }}
              />
            </CoreView>
          )
        );
      })}
    </CoreView>
  );
}
