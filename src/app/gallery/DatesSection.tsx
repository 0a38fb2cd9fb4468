/*
 * Offers two date pickers and a birthday input that all write to one shared date, which both
 * picker rows show on their right. The pickers are bound through useOpen, which is a hook, so
 * these calls have to stay unconditional and in the same order.
 */
import { useState } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import type { BirthdayInput } from '@/core/ui/datePicker/birthdayInput';
import { BirthdayInputContent } from '@/core/ui/datePicker/BirthdayInputContent';
import { datePickerScreen } from '@/core/ui/datePicker/datePickerScreen';
import { ListItem } from '@/core/ui/ListItem';
import { type CalendarDate, addDays, addMonths, getToday } from '@/core/util/calendarDate';

export function DatesSection() {
  const format = useDateFormatter('1 Jan 1970');
  // Undefined until a date is chosen; rightText is then undefined too, and format is not called.
  const [date, setDate] = useState<CalendarDate>();
  // Kept apart from the date: edits change only this value, and onComplete is what sets the date.
  const [birthday, setBirthday] = useState<BirthdayInput>([0, 4, 0, 3, 1, 9]);
  // Limits the second picker: with 10 May as today, it accepts 7 May to 10 August.
  const today = getToday();
  const rightText = date && format(date);
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20 }}>
      <ListItem.DownArrow
        title="Any day"
        rightText={rightText}
        bottomSeparator
        onPress={datePickerScreen.useOpen(() => ({ initiallySelectedDate: date, onSelect: setDate }), { preferredAlignment: 'end' })}
      />
      <ListItem.DownArrow
        title="Within three months"
        rightText={rightText}
        bottomSeparator
        onPress={datePickerScreen.useOpen(
          () => ({ initiallySelectedDate: today, minDate: addDays(today, -3), maxDate: addMonths(today, 3), onSelect: setDate }),
          { preferredAlignment: 'end' },
        )}
      />
      <ListItem.DownArrow title="Not now" disabled faded />
      <CoreView height={500}>
        <BirthdayInputContent dateInput={birthday} onInputChange={setBirthday} onComplete={setDate} />
      </CoreView>
    </CoreScrollView>
  );
}
