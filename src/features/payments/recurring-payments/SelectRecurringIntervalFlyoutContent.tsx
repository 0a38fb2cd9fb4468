import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import {
  type RecurringInterval,
  type RecurringIntervalPeriod,
  RecurringIntervalPeriodSchema,
  RecurringIntervalWeekDaySchema,
} from '@/core/schemas/recurringPayments';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getCalendarDateParts, getWeekday } from '@/core/util/calendarDate';
import { getPaymentDay } from '../paymentDay';
import { RecurringFirstPayment } from '../RecurringFirstPayment';
import { getLocalizedRecurringIntervalPeriod, getLocalizedRecurringIntervalWeekDay } from '../recurringIntervals';
import type { SelectRecurringIntervalProps } from '../selectRecurringIntervalFlyout';

const monthDays = Array.from({ length: 31 }, (_, index) => index + 1);

export function SelectRecurringIntervalFlyoutContent({
  recurringInterval,
  withFirstPayment,
  presentPayment,
  canClear,
  onChange,
  close,
}: FlyoutContentProps<SelectRecurringIntervalProps>) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const [period, setPeriod] = useState<RecurringIntervalPeriod>(recurringInterval?.paymentPeriodicity ?? 'MONTH');
  // Whoever says nothing else pays again on the day of today.
  const [weekDay, setWeekDay] = useState(() =>
    recurringInterval && 'executionDayOfWeek' in recurringInterval
      ? recurringInterval.executionDayOfWeek
      : RecurringIntervalWeekDaySchema.options[getWeekday(getPaymentDay())]!,
  );
  const [monthDay, setMonthDay] = useState(() =>
    recurringInterval && 'executionDayOfMonth' in recurringInterval
      ? recurringInterval.executionDayOfMonth
      : getCalendarDateParts(getPaymentDay()).day,
  );
  const interval = createInterval(period, weekDay, monthDay);
  const choose = (chosen?: RecurringInterval) => {
    onChange(chosen);
    close();
  };
  return (
    <CoreView paddingHorizontal={20} paddingBottom={10} gap={20}>
      <Choices
        columns={2}
        label={translate('recurring.title')}
        choices={RecurringIntervalPeriodSchema.options}
        chosen={period}
        getText={(option) => getLocalizedRecurringIntervalPeriod(option, translate) ?? ''}
        onChoose={setPeriod}
      />
      {'executionDayOfWeek' in interval && (
        <Choices
          columns={7}
          label={translate('recurring.day')}
          choices={RecurringIntervalWeekDaySchema.options}
          chosen={weekDay}
          getText={(day) => getLocalizedRecurringIntervalWeekDay(day, languageCode, 'short')}
          onChoose={setWeekDay}
        />
      )}
      {'executionDayOfMonth' in interval && (
        <Choices
          columns={7}
          label={translate('recurring.day')}
          choices={monthDays}
          chosen={monthDay}
          getText={String}
          onChoose={setMonthDay}
        />
      )}
      {withFirstPayment && <RecurringFirstPayment recurringInterval={interval} presentPayment={presentPayment} />}
      <FlyoutActions
        primaryButton={{ text: translate('UIControls.confirm'), onPress: () => choose(interval), testID: 'recurring-confirm' }}
        secondaryButton={
          canClear && recurringInterval
            ? { text: translate('recurring.clear'), onPress: () => choose(), testID: 'recurring-clear' }
            : undefined
        }
      />
    </CoreView>
  );
}

function createInterval(
  period: RecurringIntervalPeriod,
  executionDayOfWeek: (typeof RecurringIntervalWeekDaySchema.options)[number],
  executionDayOfMonth: number,
): RecurringInterval {
  if (period === 'DAY') return { paymentPeriodicity: period };
  return period === 'WEEK' || period === 'TWO_WEEKS'
    ? { paymentPeriodicity: period, executionDayOfWeek }
    : { paymentPeriodicity: period, executionDayOfMonth };
}

type ChoicesProps<Choice> = {
  label: string;
  choices: readonly Choice[];
  chosen: Choice;
  columns: number;
  getText: (choice: Choice) => string;
  onChoose: (choice: Choice) => void;
};

function Choices<Choice extends string | number>({ label, choices, chosen, columns, getText, onChoose }: ChoicesProps<Choice>) {
  return (
    <CoreView role="radiogroup" aria-label={label} flexDirection="row" flexWrap="wrap" margin={-3}>
      {choices.map((choice) => {
        const isChosen = choice === chosen;
        return (
          <CoreView key={choice} width={`${100 / columns}%`} padding={3}>
            <CoreView
              role="radio"
              aria-checked={isChosen}
              minHeight={40}
              alignItems="center"
              justifyContent="center"
              borderRadius={10}
              borderWidth={1}
              borderColor={isChosen ? 'brand' : 'transparent'}
              backgroundColor={isChosen ? 'highlightBrand' : 'altBackground'}
              onPress={() => onChoose(choice)}
              pressDebounceDuration={0}
              testID={`recurring-${choice}`}
            >
              <CoreText.DescriptionRegular
                monospacedDigits
                numberOfLines={1}
                adjustsFontSizeToFit
                lineHeight="compact"
                color={isChosen ? 'brand' : 'text1'}
              >
                {getText(choice)}
              </CoreText.DescriptionRegular>
            </CoreView>
          </CoreView>
        );
      })}
    </CoreView>
  );
}
