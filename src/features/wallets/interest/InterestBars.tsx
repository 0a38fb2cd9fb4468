/*
 * Draws a currency's recent interest payments as bars, with the first day and the marked payment's
 * day and amount below. The store's list mixes currencies, so the component filters it and keeps
 * requesting pages while too few bars are found. The measured width turns a finger's position into
 * a payment index, which picks the bar drawn in full colour and the label.
 */
import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { selectIsLoading, interestOnCashFetchPaymentsLoader } from '@/core/centralStore/loaders';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { readMoment } from '@/core/util/calendarDate';
import { selectInterestPayments, interestOnCashSlice } from './interestOnCashSlice';

const HEIGHT = 110;
const GAP = 6;
const MOST = 20;
/** With interest in several currencies a page has few days of each. */
const FEWEST = 14;
/** Who has had interest for years, but hardly any in this currency, would have all of it loaded. */
const MOST_SEARCHED = 200;

/** The last payments in a currency, from zero. A finger on one tells what it was. */
export function InterestBars({ currency }: { currency: string }) {
  const t = useTranslate();
  const { info, hasFetchFailed } = useReduxState(selectInterestPayments);
  const isLoading = useReduxState(selectIsLoading(interestOnCashFetchPaymentsLoader));
  const fetchMore = useReduxAction(interestOnCashSlice.actions.fetchPayments);
  const format = useCurrencyFormatter('precision-2', currency, 'exceptZero');
  // An index into payments, or undefined while no finger is down.
  const [touched, setTouched] = useState<number>();
  const [width, setWidth] = useState(0);

  // Filtering comes before the cut, so the 20 are all of this currency. The cut takes the head of
  // the list, which relies on the store holding the newest payments first; reversing then puts the
  // newest at the right.
  const payments = (info?.transactions ?? [])
    .filter((payment) => payment.currency === currency)
    .slice(0, MOST)
    .toReversed();
  const [first, last] = [payments[0], payments.at(-1)];
  const getYear = (payment: typeof first) => readMoment(payment?.executionDate)?.getFullYear();
  // Monthly ones reach back further than a year.
  const year = getYear(first) === getYear(last) ? undefined : 'numeric';
  const { format: formatDay } = useDateFormatter('custom', { day: 'numeric', month: 'long', year });
  // The limit counts loaded transactions of every currency, not only those drawn here.
  const mayHaveMore = info?.pagination.hasNext === true && info.transactions.length < MOST_SEARCHED;
  // With 9 matching payments among 120 loaded and a further page, this is true; at 200 loaded it
  // turns false. A failed fetch also ends it, or the effect would retry without end.
  const isShort = payments.length < FEWEST && mayHaveMore && !hasFetchFailed;
  // Runs again whenever loading ends, so pages follow one another until isShort is false. The
  // isLoading check prevents a second request during the first.
  useEffect(() => {
    if (isShort && !isLoading) fetchMore(undefined);
  }, [isShort, isLoading, fetchMore]);

  // After a failed first fetch there is no info, so the next line renders nothing instead of
  // leaving a skeleton up.
  if (!info && !hasFetchFailed) return <Skeleton.Bone height={HEIGHT + 24} />;
  if (!first || !last) return null;
  const marked = payments[touched ?? -1] ?? last;
  // The floor of 0.01 avoids dividing by zero when every payment is zero.
  const greatest = Math.max(0.01, ...payments.map(({ interestNetAmount }) => interestNetAmount));
  // Free slots on the left keep a few bars from growing wide: 5 payments leave 9 slots.
  const empty = Math.max(0, FEWEST - payments.length);
  // The children ignore pointer events, so locationX is measured from the row and not from a
  // single bar.
  const touch = ({ nativeEvent }: GestureResponderEvent) => {
    // With 5 payments and a width of 280, a touch at 210 falls in slot 10 of 14; less the 9 free
    // slots that is index 1. Touches on the free slots clamp to the first payment.
    const place = Math.floor((nativeEvent.locationX / width) * (empty + payments.length));
    setTouched(Math.max(0, Math.min(payments.length - 1, place - empty)));
  };
  const label = `${formatDay(marked.executionDate)} ${format(marked.interestNetAmount)}`;
  // The spacer's margin adds the gaps that its slots would have had between them, 8 × 6 for 9
  // slots, so bars stay aligned with the touch arithmetic. Refusing termination keeps a
  // surrounding scroll view from taking over the drag.
  return (
    <CoreView gap={8}>
      <CoreView
        height={HEIGHT}
        flexDirection="row"
        alignItems="flex-end"
        gap={GAP}
        role="img"
        aria-label={t('interest-on-cash.bars', { count: payments.length, from: formatDay(first.executionDate), last: label })}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={touch}
        onResponderMove={touch}
        onResponderRelease={() => setTouched(undefined)}
      >
        {empty > 0 && <CoreView flex={empty} marginRight={(empty - 1) * GAP} pointerEvents="none" />}
        {payments.map((payment) => (
          <CoreView
            key={payment.id}
            flex={1}
            height={Math.max(2, (HEIGHT * payment.interestNetAmount) / greatest)}
            borderRadius={3}
            backgroundColor="positive"
            opacity={payment === marked ? 1 : 0.28}
            pointerEvents="none"
          />
        ))}
      </CoreView>
      <CoreView flexDirection="row" justifyContent="space-between" gap={10}>
        <CoreText.FinePrint color="text2" lineHeight="compact">
          {formatDay(first.executionDate)}
        </CoreText.FinePrint>
        <CoreText.FinePrintStrong color="positive" lineHeight="compact" monospacedDigits testID="interest-marked-day">
          {label}
        </CoreText.FinePrintStrong>
      </CoreView>
    </CoreView>
  );
}
