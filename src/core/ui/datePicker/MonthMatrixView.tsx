import { memo } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import type { CalendarDate } from '@/core/util/calendarDate';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { MostFontScaleInBars } from '../fontScale';
import { getChosen } from '../Tag';
import { useColors } from '../theme';
import { useMonthMatrix } from './calendarLabels';
import { getFirstDayInMonth } from './months';

type Props = {
  year: number;
  today: CalendarDate;
  /** Takes 0 for January. */
  onSelect: (month: number) => void;
  minDate?: CalendarDate;
  maxDate?: CalendarDate;
  initiallySelectedDate?: CalendarDate;
};

/** "YYYY-MM": compares as it reads. */
const toMonth = (date: CalendarDate): string => date.slice(0, 7);

export const MonthMatrixView = memo(function MonthMatrixView({ year, today, onSelect, minDate, maxDate, initiallySelectedDate }: Props) {
  const rows = useMonthMatrix();
  return (
    <CoreView marginTop={30} gap={13}>
      {rows.map((row) => (
        <CoreView key={row[0]!.order} flexDirection="row" gap={20}>
          {row.map(({ order, shortLabel }) => {
            const date = getFirstDayInMonth(order, year);
            const isSame = (other: CalendarDate | undefined) => other !== undefined && toMonth(other) === toMonth(date);
            return (
              <MonthField
                key={order}
                label={shortLabel}
                {...{ date, order, onSelect }}
                isCurrent={isSame(today)}
                isSelected={isSame(initiallySelectedDate)}
                isDisabled={
                  (minDate !== undefined && toMonth(date) < toMonth(minDate)) || (maxDate !== undefined && toMonth(date) > toMonth(maxDate))
                }
              />
            );
          })}
        </CoreView>
      ))}
    </CoreView>
  );
});

type FieldProps = {
  label: string;
  date: CalendarDate;
  order: number;
  isCurrent: boolean;
  isSelected: boolean;
  isDisabled: boolean;
  onSelect: (month: number) => void;
};

const MonthField = memo(function MonthField({ label, date, order, isCurrent, isSelected, isDisabled, onSelect }: FieldProps) {
  const { format } = useDateFormatter('custom', { month: 'long', year: 'numeric' });
  const look = useCalendarFieldLook(isCurrent, isSelected);
  return (
    <CoreView
      flex={1}
      height={40}
      borderRadius={20}
      alignItems="center"
      justifyContent="center"
      backgroundColor={look.backgroundColor}
      opacity={isDisabled ? 0.4 : 1}
      disabled={isDisabled}
      aria-label={format(date)}
      {...getChosen(isSelected)}
      onPress={() => onSelect(order)}
    >
      <CoreText.ContentLight plain maxFontSizeMultiplier={MostFontScaleInBars} color={look.color} weight={look.weight} selectable={false}>
        {label}
      </CoreText.ContentLight>
    </CoreView>
  );
});

/** Of a day or a month: `isCurrent` is today's. */
export function useCalendarFieldLook(isCurrent: boolean, isSelected: boolean) {
  const { brand, highlightBrand, mainBackground, text1, white } = useColors();
  return {
    backgroundColor: !isSelected ? mainBackground : isCurrent ? brand : highlightBrand,
    color: isCurrent && isSelected ? white : isCurrent || isSelected ? brand : text1,
    weight: isSelected ? 500 : 350,
  } as const;
}
