import { useValidateExemptionTaxIdMutation } from '@/core/api/sharedEndpoints';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { type BirthdayInput, getDateOfBirthInputFromSelectedDate } from '@/core/ui/datePicker/birthdayInput';
import { readCalendarDate } from '@/core/util/calendarDate';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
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

export function isSpouseChanged(): boolean {
  const entered = useSpouseDetailsStore.getState();
  const { spouseDetails } = useTaxExemptionStore.getState();
  return (['firstName', 'lastName', 'dateOfBirth', 'taxId'] as const).some(
    (field) => entered[field].trim() !== (spouseDetails?.[field] ?? ''),
  );
}

export const spouseTaxType = { countryCode: 'DE', type: 'TAX_ID', descriptionKey: 'steuer-id' };

/** The spouse joins the order once the service takes their number for the day of their birth. If it doesn't, the customer knows why. */
export async function finishSpouseDetails(): Promise<boolean> {
  const { dateOfBirth, ...entered } = useSpouseDetailsStore.getState();
  const spouseDetails = {
    firstName: entered.firstName.trim(),
    lastName: entered.lastName.trim(),
    taxId: entered.taxId.trim(),
    dateOfBirth,
  };
  const { countryCode, type } = spouseTaxType;
  const stamp = getSessionStamp();
  const body = { category: 'TAX_COUNTRY', birthday: dateOfBirth, countryCode, taxId: spouseDetails.taxId, type } as const;
  const result = await holdWhile(useValidateExemptionTaxIdMutation.execute({ body }));
  if (!isCurrentSession(stamp)) return false;
  if (result.ok) changeTaxExemption({ type: 'spouse', spouseDetails });
  else result.error.handle();
  return result.ok;
}
