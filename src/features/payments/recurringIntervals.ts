import { formatWeekDay } from '@/core/l10n/dateFormatters';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import {
  type RecurringInterval,
  type RecurringIntervalPeriod,
  type RecurringIntervalWeekDay,
  RecurringIntervalWeekDaySchema,
} from '@/core/schemas/recurringPayments';

type WeekDayStyle = 'long' | 'short';

const periods: Record<RecurringIntervalPeriod, readonly [key: string, count?: string]> = {
  DAY: ['RecurringInterval.daily'],
  WEEK: ['RecurringInterval.weekly'],
  TWO_WEEKS: ['RecurringInterval.everyWeek', '2'],
  MONTH: ['RecurringInterval.monthly'],
  TWO_MONTHS: ['RecurringInterval.everyMonth', '2'],
  SIX_MONTHS: ['RecurringInterval.everyMonth', '6'],
};

/** Nothing for a period that only newer versions know. */
export function getLocalizedRecurringIntervalPeriod(periodicity: string, translate: Translate): string | undefined {
  if (!Object.hasOwn(periods, periodicity)) return undefined;
  const [key, count] = periods[periodicity as RecurringIntervalPeriod];
  return count === undefined ? translate(key) : translate(key, { count });
}

export const getLocalizedRecurringIntervalWeekDay = (
  weekDay: RecurringIntervalWeekDay,
  languageCode: string,
  style?: WeekDayStyle,
): string => formatWeekDay(languageCode, RecurringIntervalWeekDaySchema.options.indexOf(weekDay), style);

/** "15th" */
export const getLocalizedMonthDay = (day: number, languageCode: string, translate: Translate): string =>
  translate('RecurringInterval.month-day', { day: NumberFormatters.localised.number.ordinal(languageCode)(day) });

/** "Monthly, on the 15th" */
export function getLocalizedRecurringInterval(
  interval: RecurringInterval,
  languageCode: string,
  translate: Translate,
  weekDayStyle?: WeekDayStyle,
): string {
  const type = getLocalizedRecurringIntervalPeriod(interval.paymentPeriodicity, translate);
  if (type === undefined) return translate('RecurringInterval.other');
  if ('executionDayOfWeek' in interval) {
    const day = getLocalizedRecurringIntervalWeekDay(interval.executionDayOfWeek, languageCode, weekDayStyle);
    return translate('RecurringInterval.format', { type, day });
  }
  if ('executionDayOfMonth' in interval) {
    const day = getLocalizedMonthDay(interval.executionDayOfMonth, languageCode, translate);
    return translate('RecurringInterval.format', { type, day });
  }
  return type;
}

/** For components. */
export function useRecurringIntervalFormatter(weekDayStyle?: WeekDayStyle): (interval: RecurringInterval) => string {
  const languageCode = useTranslationLanguageCode();
  const translate = useTranslate();
  return (interval) => getLocalizedRecurringInterval(interval, languageCode, translate, weekDayStyle);
}
