import { useMemo } from 'react';
import { formatWeekDay } from '@/core/l10n/dateFormatters';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { range } from '@/core/util/collections';
import { getFirstDayInMonth, getWeekdayOrder } from './months';

/** Where the platform's own short names are numbers or too long. */
const shortMonthNames: Readonly<Record<string, readonly string[]>> = {
  bg: ['ян.', 'февр.', 'март', 'апр.', 'май', 'юни', 'юли', 'авг.', 'септ.', 'окт.', 'ноем.', 'дек.'],
  lt: ['saus.', 'vas.', 'kov.', 'bal.', 'geg.', 'birž.', 'liep.', 'rugp.', 'rugs.', 'spal.', 'lapkr.', 'gruod.'],
};

/** From Monday to Sunday. `weekday` is 0 for Sunday, `order` 1 for Monday. */
export function useWeekdays() {
  const languageCode = useTranslationLanguageCode();
  return useMemo(
    () =>
      [1, 2, 3, 4, 5, 6, 0].map((weekday) => {
        const order = getWeekdayOrder(weekday);
        return { weekday, order, shortLabel: formatWeekDay(languageCode, order - 1, 'short') };
      }),
    [languageCode],
  );
}

/** A quarter a row. `order` is 0 for January. */
export function useMonthMatrix() {
  const languageCode = useTranslationLanguageCode();
  const { format } = useDateFormatter('custom', { month: 'short' });
  return useMemo(
    () =>
      range(0, 4).map((row) =>
        range(3 * row, 3 * row + 3).map((order) => ({
          order,
          shortLabel: shortMonthNames[languageCode]?.[order] ?? format(getFirstDayInMonth(order, 2024)),
        })),
      ),
    [languageCode, format],
  );
}
