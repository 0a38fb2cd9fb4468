/*
 * Asks for the first and last name of the spouse and goes on to the birthday. The form keeps no
 * copy here: values come from the spouse store and changes go straight back into it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { FormPage } from '@/core/ui/pages/FormPage';
import { PersonalDetailsForm, usePersonalDetailsForm } from '@/features/customer-details/PersonalDetailsForm';
import { isSpouseChanged, useSpouseDetailsStore } from './spouseDetailsStore';
import { taxExemptionSpouseBirthdayScreen } from './taxExemptionSpouseScreens';

export function TaxExemptionSpouseNameScreenContent() {
  const translate = useTranslate();
  // The names are in the store as they are typed, so leaving is judged by the store.
  useAskBeforeLosing(isSpouseChanged);
  const { firstName, lastName } = useSpouseDetailsStore();
  const { form, isComplete, check } = usePersonalDetailsForm({
    fields: ['firstName', 'lastName'],
    value: { firstName, lastName },
    onChange: (change) => useSpouseDetailsStore.setState(change),
  });
  return (
    <FormPage
      title={translate('tax-exemption.spouse.name')}
      button={{
        text: translate('UIControls.next'),
        faded: !isComplete,
        // A faded button can still be pressed: check runs then, and the next screen opens if it
        // passes.
        onPress: () => check() && taxExemptionSpouseBirthdayScreen.open(),
        testID: 'next-button',
      }}
    >
      <PersonalDetailsForm {...form} />
    </FormPage>
  );
}
