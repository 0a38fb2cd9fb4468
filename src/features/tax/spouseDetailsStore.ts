import { type BirthdayInput, getDateOfBirthInputFromSelectedDate } from '@/core/ui/datePicker/birthdayInput';
import { readCalendarDate } from '@/core/util/calendarDate';
import { createAccountStore } from '@/core/util/stores';
import { type SpouseDetails, changeTaxExemption, useTaxExemptionStore } from './taxExemptionStore';

/** What the customer is entering. It joins the order when it is complete. */
export const useSpouseDetailsStore = createAccountStore<SpouseDetails & { birthdayInput: BirthdayInput }>(() => ({
  firstName: '',
  lastName: '',
  taxId: '',
  /** A calendar date */
  dateOfBirth: '',
  birthdayInput: [],
}));

/** Begins with what the order has. */
export function startSpouseDetails(): void {
  const { spouseDetails } = useTaxExemptionStore.getState();
  const birthday = readCalendarDate(spouseDetails?.dateOfBirth);
  const birthdayInput = birthday ? getDateOfBirthInputFromSelectedDate(birthday) : [];
  useSpouseDetailsStore.setState({ ...useSpouseDetailsStore.getInitialState(), ...spouseDetails, birthdayInput }, true);
}

export function finishSpouseDetails(): void {
  const { birthdayInput: _, ...spouseDetails } = useSpouseDetailsStore.getState();
  changeTaxExemption({ type: 'spouse', spouseDetails });
}
