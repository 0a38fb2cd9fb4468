/*
 * Lets the customer pick a day, today at first, and opens the confirmation of holdings for it. The
 * day goes into both the file name and the request.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { getToday } from '@/core/util/calendarDate';
import { DateRow } from '../filters/DateRow';
import { useFirstDay } from './PeriodRows';
import { openStatement } from './statements';

/** What the customer held at the end of a day. */
export function ConfirmationOfHoldingsTabView() {
  const t = useTranslate();
  const [date, setDate] = useState(getToday);
  // Only the end of the period is set, since the paper is about one day; openStatementAt then
  // leaves from out of the address.
  const open = () =>
    openStatement('CONFIRMATION_OF_HOLDINGS', {
      title: t('documents.categories.CONFIRMATION_OF_HOLDINGS'),
      fileName: `holdings-${date}.pdf`,
      period: { to: date },
    });
  return (
    <CoreScrollView bottomActionsProps={{ primaryButton: { text: t('documents.open'), onPress: open, testID: 'open-statement' } }}>
      <DateRow title={t('documents.holdings-on')} date={date} minDate={useFirstDay()} maxDate={getToday()} onDateSelected={setDate} />
    </CoreScrollView>
  );
}
