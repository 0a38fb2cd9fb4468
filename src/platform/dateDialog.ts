import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { Platform } from 'react-native';

type Options = { selectedDate: Date; minimumDate: Date; maximumDate: Date; onDateSelected: (date: Date) => void };

const open = ({ selectedDate, minimumDate, maximumDate, onDateSelected }: Options) =>
  DateTimePickerAndroid.open({
    mode: 'date',
    // A calendar opens at one month: a year of birth is far from it.
    display: 'spinner',
    value: selectedDate,
    minimumDate,
    maximumDate,
    onValueChange: (_event, date) => onDateSelected(date),
  });

const isAndroid = Platform.OS === 'android';

/** The system's own dialog, where it has one. Who dismisses it has chosen nothing. */
export const openDatePicker = isAndroid ? open : undefined;

export function closeDatePicker(): void {
  if (isAndroid) void DateTimePickerAndroid.dismiss('date');
}
