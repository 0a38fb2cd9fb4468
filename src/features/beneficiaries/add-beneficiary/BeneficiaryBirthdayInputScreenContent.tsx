/*
 * Holds the birthday being typed and hands it to the shared birthday input, with age validation
 * turned off for beneficiaries.
 */
import { type ComponentProps, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type BirthdayInput, getDateOfBirthInputFromSelectedDate } from '@/core/ui/datePicker/birthdayInput';
import { BirthdayInputContent } from '@/core/ui/datePicker/BirthdayInputContent';
import type { CalendarDate } from '@/core/util/calendarDate';

type Props = { initialDateOfBirth?: CalendarDate } & Pick<ComponentProps<typeof BirthdayInputContent>, 'onComplete'>;

export function BeneficiaryBirthdayInputScreenContent({ initialDateOfBirth, onComplete }: Props) {
  // The initial date is turned into input once, on mounting; a later change of the prop doesn't
  // replace what was typed. Without a date the input starts empty.
  const [input, setInput] = useState<BirthdayInput>(() =>
    initialDateOfBirth ? getDateOfBirthInputFromSelectedDate(initialDateOfBirth) : [],
  );
  return (
    <BirthdayInputContent
      dateInput={input}
      onInputChange={setInput}
      onComplete={onComplete}
      disableAgeValidation
      nextButtonText={useTranslate()('label.confirm')}
    />
  );
}
