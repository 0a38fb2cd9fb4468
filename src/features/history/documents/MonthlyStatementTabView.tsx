/*
 * Lists the months that have a statement, one year at a time, and opens the one that is pressed.
 * The allowed range is spread into months, the years are read off those months, and the chosen
 * year filters them again. A row's month gives the paper its title, file name and period.
 */
import { useState } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import type { CalendarDate } from '@/core/util/calendarDate';
import { uniq } from '@/core/util/collections';
import { useGetAllowedMonthsForMonthlyStatement } from '../documentCentral';
import { getStatementFileName, listMonths, toMonthPeriod } from './allowedMonths';
import { openStatement } from './statements';

/**
 * The year comes first in the text: "2024-03-01" gives "2024".
 */
const getYear = (month: CalendarDate) => month.slice(0, 4);

/** A month is a row; its press opens the paper. */
export function MonthlyStatementTabView() {
  const t = useTranslate();
  const { data: allowed, error, isLoading, isLoadingWithNoData, refresh } = useGetAllowedMonthsForMonthlyStatement({});
  const { format: formatMonth } = useDateFormatter('custom', { month: 'long' });
  const { format: formatTitle } = useDateFormatter('custom', { month: 'long', year: 'numeric' });
  // Unset until a year is pressed. The fallback to years[0] is worked out at each render, so it
  // follows the data.
  const [chosen, setChosen] = useState<string>();
  if (error && !allowed) return <Retry onRetry={refresh} isLoading={isLoading} />;
  // Has to come before the next line: missing data also stands for an answer without months, and
  // the empty text would otherwise show during the request.
  if (isLoadingWithNoData) return <Loader />;
  if (!allowed) return <EmptyState textKey="documents.no-months" />;
  // The newest month comes first, and years[0] relies on that. A range from 2023-11-01 to
  // 2024-01-01 gives January, December and November, so 2024 is shown first, with one row. A range
  // whose from lies after its to gives no months and no rows.
  const months = listMonths(allowed);
  const years = uniq(months.map(getYear));
  const year = chosen ?? years[0];
  const shown = months.filter((month) => getYear(month) === year);
  return (
    <CoreView flex={1} gap={5} paddingTop={5}>
      {years.length > 1 && (
        <TagsHorizontalList
          tags={years.map((id) => ({ id, props: { text: id } }))}
          selectedTagId={year}
          onTagPress={({ id }) => setChosen(id)}
          testID="statement-year"
        />
      )}
      <CoreScrollView aria-label={t('documents.categories.MONTHLY_STATEMENT')}>
        {shown.map((month, index) => (
          <ListItem.RightArrow
            key={month}
            title={formatMonth(month)}
            bottomSeparator={index < shown.length - 1}
            onPress={() =>
              openStatement('MONTHLY_STATEMENT', {
                title: formatTitle(month),
                fileName: getStatementFileName(month),
                period: toMonthPeriod(month),
              })
            }
            testID={`statement-${month.slice(0, 7)}`}
          />
        ))}
      </CoreScrollView>
    </CoreView>
  );
}
