/*
 * Lets the customer choose a period and opens the statement of transactions for it. The period is
 * held here and changed by the rows, and goes into both the file name and the request.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { addYears, getToday } from '@/core/util/calendarDate';
import { PeriodRows, useFirstDay } from './PeriodRows';
import { openStatement } from './statements';

/** What has moved in a period. */
export function TransactionsStatementTabView() {
  const t = useTranslate();
  const first = useFirstDay();
  // Starts a year back, or on the first day if that is later: on 2024-05-10, with a first day of
  // 2024-01-15, it runs from 2024-01-15 to 2024-05-10.
  const [period, setPeriod] = useState(() => {
    const [to, yearAgo] = [getToday(), addYears(getToday(), -1)];
    return { from: yearAgo > first ? yearAgo : first, to };
  });
  const open = () =>
    openStatement('TRANSACTIONS_STATEMENT', {
      title: t('documents.categories.TRANSACTIONS_STATEMENT'),
      fileName: `transactions-${period.from}-to-${period.to}.pdf`,
      period,
    });
  return (
    <CoreScrollView bottomActionsProps={{ primaryButton: { text: t('documents.open'), onPress: open, testID: 'open-statement' } }}>
      <PeriodRows period={period} onChange={setPeriod} />
    </CoreScrollView>
  );
}
