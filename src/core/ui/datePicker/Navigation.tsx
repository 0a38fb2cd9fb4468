import { memo } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFlyoutName } from '@/core/layout/flyouts/useFlyoutName';
import { type CalendarDate, getCalendarDateParts } from '@/core/util/calendarDate';
import { capitalise } from '@/core/util/text';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import { MostFontScaleInBars } from '../fontScale';
import { Icon } from '../Icon';
import { getFirstDayInMonth } from './months';

type Props = {
  year: number;
  /** 0 is January. */
  month: number;
  /** Shows the year alone, and steps through years. */
  isMonthlyMode: boolean;
  minDate?: CalendarDate;
  maxDate?: CalendarDate;
  onPress: () => void;
  onBackwardsPress: () => void;
  onForwardsPress: () => void;
  isPressDisabled?: boolean;
};

export const Navigation = memo(function Navigation({
  year,
  month,
  isMonthlyMode,
  minDate,
  maxDate,
  onPress,
  onBackwardsPress,
  onForwardsPress,
  isPressDisabled = false,
}: Props) {
  const translate = useTranslate();
  const { format } = useDateFormatter('custom', { month: 'long' });
  const title = isMonthlyMode ? String(year) : `${capitalise(format(getFirstDayInMonth(month, year)))} ${year}`;
  useFlyoutName(title);

  const shown = isMonthlyMode ? year : 12 * year + month;
  const count = (date: CalendarDate) => {
    const parts = getCalendarDateParts(date);
    return isMonthlyMode ? parts.year : 12 * parts.year + parts.month - 1;
  };
  const button = (direction: 'back' | 'forward', label: string, isAllowed: boolean, onButtonPress: () => void) => (
    <CoreButton.Icon
      icon={`direction-direction-${direction}-thickness-default`}
      iconSize={15}
      aria-label={label}
      testID={`date-picker-${direction}`}
      pressDebounceDuration={0}
      disabled={!isAllowed}
      fadedOpacity={0.1}
      onPress={onButtonPress}
    />
  );
  return (
    <CoreRow paddingLeft={5} marginBottom={10} marginRight={-5}>
      <CoreRow
        gap={10}
        height={40}
        flexShrink={1}
        onPress={isPressDisabled ? undefined : onPress}
        aria-expanded={isPressDisabled ? undefined : isMonthlyMode}
      >
        <CoreText.ContentTitle
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={MostFontScaleInBars}
          flexShrink={1}
          selectable={false}
          aria-live="polite"
          testID="date-picker-title"
        >
          {title}
        </CoreText.ContentTitle>
        {!isPressDisabled && (
          <Icon
            name="direction-direction-down-thickness-default"
            size={14}
            color="icon"
            style={isMonthlyMode && { transform: [{ rotate: '180deg' }] }}
          />
        )}
      </CoreRow>
      <CoreView flex={1} />
      {button(
        'back',
        translate(isMonthlyMode ? 'Accessibility.previousYear' : 'Accessibility.previousMonth'),
        !minDate || count(minDate) < shown,
        onBackwardsPress,
      )}
      {button(
        'forward',
        translate(isMonthlyMode ? 'Accessibility.nextYear' : 'Accessibility.nextMonth'),
        !maxDate || count(maxDate) > shown,
        onForwardsPress,
      )}
    </CoreRow>
  );
});
