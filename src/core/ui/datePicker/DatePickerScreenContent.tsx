import { memo, useMemo, useState } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { type CalendarDate, getCalendarDateParts, getToday } from '@/core/util/calendarDate';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { MostFontScaleInBars } from '../fontScale';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { getChosen } from '../Tag';
import { useWeekdays } from './calendarLabels';
import type { DatePickerProps } from './datePickerScreen';
import { MonthMatrixView, useCalendarFieldLook } from './MonthMatrixView';
import { getDayMatrix, getFirstDayInMonth, getNextMonth, getPreviousMonth } from './months';
import { Navigation } from './Navigation';

const DAY_HEIGHT = 44;
const WEEKDAYS_HEIGHT = 30;

const useDayMatrix = (month: number, year: number) => useMemo(() => getDayMatrix(month, year), [month, year]);

type Bounds = Pick<DatePickerProps, 'minDate' | 'maxDate'>;

const isWithin = (date: CalendarDate, { minDate, maxDate }: Bounds): boolean =>
  !(minDate && date < minDate) && !(maxDate && date > maxDate);

const findNearest = (date: CalendarDate, { minDate, maxDate }: Bounds): CalendarDate =>
  minDate && date < minDate ? minDate : maxDate && date > maxDate ? maxDate : date;

function toMonth(date: CalendarDate): [month: number, year: number] {
  const { month, year } = getCalendarDateParts(date);
  return [month - 1, year];
}

export function DatePickerScreenContent({ onSelect, initiallySelectedDate, minDate, maxDate, close }: FlyoutContentProps<DatePickerProps>) {
  const today = useOnce(getToday());
  const [[month, year], setMonth] = useState(() => toMonth(initiallySelectedDate ?? findNearest(today, { minDate, maxDate })));
  const [isMonthlyMode, setIsMonthlyMode] = useState(false);
  const weekdays = useWeekdays();
  const days = useDayMatrix(month, year);
  const insets = useContainerSafeAreaInsets();
  const isSheet = useFlyoutPresentationStyle() === 'flyout';

  const turn = (back: boolean) =>
    setMonth(
      isMonthlyMode
        ? toMonth(findNearest(getFirstDayInMonth(month, year + (back ? -1 : 1)), { minDate, maxDate }))
        : (back ? getPreviousMonth : getNextMonth)(month, year),
    );
  const select = useEventCallback((date: CalendarDate) => {
    onSelect(date);
    close();
  });
  return (
    <CoreView paddingTop={isSheet ? 0 : 10} paddingHorizontal={15} paddingBottom={isSheet ? getFooterBottomOffset(insets) : 10}>
      <Navigation
        {...{ year, month, isMonthlyMode, minDate, maxDate }}
        onPress={useEventCallback(() => setIsMonthlyMode(!isMonthlyMode))}
        onBackwardsPress={useEventCallback(() => turn(true))}
        onForwardsPress={useEventCallback(() => turn(false))}
        isPressDisabled={minDate !== undefined && minDate.slice(0, 7) === maxDate?.slice(0, 7)}
      />
      <CoreView height={WEEKDAYS_HEIGHT + 6 * DAY_HEIGHT}>
        {isMonthlyMode ? (
          <MonthMatrixView
            {...{ year, today, minDate, maxDate, initiallySelectedDate }}
            onSelect={(chosen) => {
              setMonth([chosen, year]);
              setIsMonthlyMode(false);
            }}
          />
        ) : (
          <>
            <CoreView flexDirection="row" height={WEEKDAYS_HEIGHT}>
              {weekdays.map(({ weekday, shortLabel }) => (
                <CoreText.Caption key={weekday} plain maxFontSizeMultiplier={MostFontScaleInBars} flex={1} textAlign="center" color="text2">
                  {shortLabel}
                </CoreText.Caption>
              ))}
            </CoreView>
            {days.map((week) => (
              <CoreView key={week[0]} flexDirection="row">
                {week.map((date) => (
                  <DayField
                    key={date}
                    date={date}
                    isOfMonth={getCalendarDateParts(date).month === month + 1}
                    isCurrent={date === today}
                    isSelected={date === initiallySelectedDate}
                    isDisabled={!isWithin(date, { minDate, maxDate })}
                    onSelect={select}
                  />
                ))}
              </CoreView>
            ))}
          </>
        )}
      </CoreView>
    </CoreView>
  );
}

type DayFieldProps = {
  date: CalendarDate;
  isOfMonth: boolean;
  isCurrent: boolean;
  isSelected: boolean;
  isDisabled: boolean;
  onSelect: (date: CalendarDate) => void;
};

const DayField = memo(function DayField({ date, isOfMonth, isCurrent, isSelected, isDisabled, onSelect }: DayFieldProps) {
  const format = useDateFormatter('1 January 1970');
  const look = useCalendarFieldLook(isCurrent, isSelected);
  return (
    <CoreView
      flex={1}
      height={DAY_HEIGHT}
      alignItems="center"
      justifyContent="center"
      opacity={isDisabled ? 0.25 : isOfMonth ? 1 : 0.5}
      disabled={isDisabled}
      aria-label={format(date)}
      {...getChosen(isSelected)}
      onPress={() => onSelect(date)}
    >
      <CoreView width={40} height={40} borderRadius={20} alignItems="center" justifyContent="center" backgroundColor={look.backgroundColor}>
        <CoreText.ContentLight
          plain
          monospacedDigits
          maxFontSizeMultiplier={MostFontScaleInBars}
          color={look.color}
          weight={look.weight}
          selectable={false}
        >
          {getCalendarDateParts(date).day}
        </CoreText.ContentLight>
      </CoreView>
    </CoreView>
  );
});
