import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { CalendarDate } from '@/core/util/calendarDate';

export type DatePickerProps = {
  onSelect: (date: CalendarDate) => void;
  initiallySelectedDate?: CalendarDate;
  /** Both may be chosen themselves. */
  minDate?: CalendarDate;
  maxDate?: CalendarDate;
};

/** A month to pick a day from. It closes itself. */
export const datePickerScreen = registerFlyout<DatePickerProps>({
  id: 'datePicker',
  header: { headerVisibility: 'never' },
  content: lazy(() => import('./DatePickerScreenContent').then((module) => module.DatePickerScreenContent)),
  layout: { type: 'condition', if: { minWidth: 600 }, then: { type: 'anchored' }, else: { type: 'flyout' } },
});
