import { useState } from 'react';
import { Platform } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { type CalendarDate, toCalendarDate, toDeviceDate } from '@/core/util/calendarDate';
import { DateWheel } from '@/platform/DateWheel';

type Props = {
  selectedDate: CalendarDate;
  minimumDate?: CalendarDate;
  maximumDate?: CalendarDate;
  onDateSelected: (date: CalendarDate) => void;
};

/** The system's date wheel. The other system has none, and nothing is drawn there. */
export function IOSDatePickerFlyoutContent({
  selectedDate: initialDate,
  minimumDate,
  maximumDate,
  onDateSelected,
  close,
}: FlyoutContentProps<Props>) {
  const translate = useTranslate();
  const locale = useTranslationLanguageCode();
  const [selectedDate, setSelectedDate] = useState(initialDate);
  const submit = () => {
    onDateSelected(selectedDate);
    close();
  };
  if (Platform.OS !== 'ios') return null;
  return (
    <>
      <DateWheel
        value={toDeviceDate(selectedDate)}
        minimumDate={minimumDate && toDeviceDate(minimumDate)}
        maximumDate={maximumDate && toDeviceDate(maximumDate)}
        locale={locale}
        onChange={(date) => setSelectedDate(toCalendarDate(date))}
      />
      <FlyoutActions primaryButton={{ text: translate('UIControls.done'), onPress: submit }} />
    </>
  );
}
