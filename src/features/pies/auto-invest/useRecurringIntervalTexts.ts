/*
 * Splits a pie's recurring interval into two translated texts, one for how often it pays and one
 * for when. Both day texts are worked out first, and the periodicity then picks the one that
 * applies. Without an interval the result is undefined.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { PieId } from '@/core/schemas/pies';
import {
  getLocalizedMonthDay,
  getLocalizedRecurringIntervalPeriod,
  getLocalizedRecurringIntervalWeekDay,
} from '@/features/payments/recurringIntervals';
import { usePieRecurringInterval } from '../pieStore';

type Texts = { periodicity: string; executionDate: string };

/** "Every month on the" and "1st", of the pie's plan. */
export function useRecurringIntervalTexts(pieId: PieId): Texts | undefined {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const interval = usePieRecurringInterval(pieId);
  if (!interval) return undefined;
  // Each day field is looked for before use, as an interval needn't carry it; the text is empty
  // when it doesn't.
  const weekDay = 'executionDayOfWeek' in interval ? getLocalizedRecurringIntervalWeekDay(interval.executionDayOfWeek, languageCode) : '';
  const monthDay = 'executionDayOfMonth' in interval ? getLocalizedMonthDay(interval.executionDayOfMonth, languageCode, translate) : '';
  switch (interval.paymentPeriodicity) {
    case 'DAY':
      return { periodicity: translate('label.frequency'), executionDate: getLocalizedRecurringIntervalPeriod('DAY', translate) ?? '' };
    case 'WEEK':
      return { periodicity: translate('pies.autoinvest.scheduled.week'), executionDate: weekDay };
    case 'TWO_WEEKS':
      // Two weeks share the weekday with a single week; only the count differs. TWO_MONTHS and
      // SIX_MONTHS likewise pass '2' and '6' to one text and show the day of the month.
      return { periodicity: translate('pies.autoinvest.scheduled.multiple-weeks', { numberOfWeeks: '2' }), executionDate: weekDay };
    case 'MONTH':
      return { periodicity: translate('pies.autoinvest.scheduled.month'), executionDate: monthDay };
    case 'TWO_MONTHS':
      return { periodicity: translate('pies.autoinvest.scheduled.multiple-months', { numberOfMonths: '2' }), executionDate: monthDay };
    case 'SIX_MONTHS':
      return { periodicity: translate('pies.autoinvest.scheduled.multiple-months', { numberOfMonths: '6' }), executionDate: monthDay };
    default:
      // A periodicity not listed above still gets a general label instead of leaving the caller
      // without texts.
      return { periodicity: translate('label.frequency'), executionDate: translate('RecurringInterval.other') };
  }
}
