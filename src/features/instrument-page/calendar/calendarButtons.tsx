import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FilterIconButton } from '@/core/ui/components/FilterIconButton';
import { CoreButton } from '@/core/ui/CoreButton';
import { datePickerScreen } from '@/core/ui/datePicker/datePickerScreen';
import { type CalendarDate, toCalendarDate, toDeviceDate } from '@/core/util/calendarDate';
import { getCalendarMaximumDate, getEconomicCalendarMinimumDate } from './calendarEventTexts';
import { economicCalendarEventFiltersFlyout } from './economicCalendarEventFiltersFlyout';
import { economicCalendarEventsSlice, selectCalendarDay, selectCalendarGlobal } from './economicCalendarEventsSlice';

function selectDate(date: CalendarDate): void {
  dispatch(economicCalendarEventsSlice.actions.global.setSelectedDateTimestamp(toDeviceDate(date).getTime()));
}

export function DatePickerHandle() {
  const day = useReduxState(selectCalendarDay);
  const open = datePickerScreen.useOpen(
    () => ({
      initiallySelectedDate: toCalendarDate(day),
      minDate: getEconomicCalendarMinimumDate(),
      maxDate: getCalendarMaximumDate(),
      onSelect: selectDate,
    }),
    { preferredSide: 'top', preferredAlignment: 'center' },
  );
  return <CoreButton.Icon icon="calendar-size-default" iconSize={22} aria-label={useTranslate()('ECalendar.pick-day')} onPress={open} />;
}

export function EconomicCalendarFilterIcon() {
  const { impactFilters, currencyFilters } = useReduxState(selectCalendarGlobal);
  return (
    <FilterIconButton
      hasSelection={impactFilters.length > 0 || currencyFilters.length > 0}
      onPress={() => economicCalendarEventFiltersFlyout.open()}
    />
  );
}
