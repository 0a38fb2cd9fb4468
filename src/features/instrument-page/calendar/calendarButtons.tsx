/*
 * Two buttons for the calendar, one opening a date picker and the other the filters. Both read the
 * store, so they follow changes made elsewhere. Neither keeps a value of its own.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FilterIconButton } from '@/core/ui/components/FilterIconButton';
import { CoreButton } from '@/core/ui/CoreButton';
import { datePickerScreen } from '@/core/ui/datePicker/datePickerScreen';
import { toCalendarDate } from '@/core/util/calendarDate';
import { selectCalendarDate } from './calendarDays';
import { getCalendarMaximumDate, getEconomicCalendarMinimumDate } from './calendarEventTexts';
import { economicCalendarEventFiltersFlyout } from './economicCalendarEventFiltersFlyout';
import { selectCalendarDay, selectCalendarGlobal } from './economicCalendarEventsSlice';

export function DatePickerHandle() {
  const day = useReduxState(selectCalendarDay);
  // The store holds a timestamp and the picker works with calendar dates. The day is converted on
  // the way in, and `selectCalendarDate` converts the answer back before storing it.
  const open = datePickerScreen.useOpen(
    () => ({
      initiallySelectedDate: toCalendarDate(day),
      minDate: getEconomicCalendarMinimumDate(),
      maxDate: getCalendarMaximumDate(),
      onSelect: selectCalendarDate,
    }),
    { preferredSide: 'top', preferredAlignment: 'center' },
  );
  return <CoreButton.Icon icon="calendar-size-default" iconSize={22} aria-label={useTranslate()('ECalendar.pick-day')} onPress={open} />;
}

export function EconomicCalendarFilterIcon() {
  const { impactFilters, currencyFilters } = useReduxState(selectCalendarGlobal);
  // Marked as active if either list has an entry; two empty lists mean that nothing is filtered.
  return (
    <FilterIconButton
      hasSelection={impactFilters.length > 0 || currencyFilters.length > 0}
      onPress={() => economicCalendarEventFiltersFlyout.open()}
    />
  );
}
