/*
 * Asks for the birthday of the spouse. What is being typed is kept in the store apart from the
 * finished date, which is set on completion.
 */
import { BirthdayInputContent } from '@/core/ui/datePicker/BirthdayInputContent';
import { useSpouseDetailsStore } from './spouseDetailsStore';
import { taxExemptionSpouseTaxIdScreen } from './taxExemptionSpouseScreens';

export function TaxExemptionSpouseBirthdayScreenContent() {
  return (
    <BirthdayInputContent
      dateInput={useSpouseDetailsStore((store) => store.birthdayInput)}
      onInputChange={(birthdayInput) => useSpouseDetailsStore.setState({ birthdayInput })}
      onComplete={(dateOfBirth) => {
        // Stored before the next screen opens, as the later steps read it from there.
        useSpouseDetailsStore.setState({ dateOfBirth });
        void taxExemptionSpouseTaxIdScreen.open();
      }}
    />
  );
}
