import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { datePickerScreen } from '@/core/ui/datePicker/datePickerScreen';
import { ListItem } from '@/core/ui/ListItem';
import type { CalendarDate } from '@/core/util/calendarDate';

type Props = {
  title: string;
  date?: CalendarDate;
  minDate?: CalendarDate;
  maxDate?: CalendarDate;
  onDateSelected: (date: CalendarDate) => void;
  disabled?: boolean;
  /** Says why it is. */
  onPressDisabled?: () => void;
  bottomSeparator?: boolean;
  testID?: string;
};

/** An end of a period. */
export function DateRow({ title, date, minDate, maxDate, onDateSelected, disabled = false, onPressDisabled, ...props }: Props) {
  const format = useDateFormatter('1 Jan 1970');
  const open = datePickerScreen.useOpen(() => ({ onSelect: onDateSelected, initiallySelectedDate: date, minDate, maxDate }), {
    preferredSide: 'bottom',
    preferredAlignment: 'end',
  });
  return (
    <ListItem.DownArrow
      title={title}
      rightText={date && format(date)}
      faded={disabled}
      onPress={disabled ? onPressDisabled : open}
      {...props}
    />
  );
}
