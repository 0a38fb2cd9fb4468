/*
 * Shows the recurring payments with failed ones on top, placeholders during the first load, and a
 * retry if that fails with nothing to show. When it is given a payment to begin with, it opens
 * that one's editor over the list, once. The list comes from a shared query, which is reset when
 * the screen goes.
 */
import { useEffect, useRef } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { EmptyState, SetUpButton } from './EmptyState';
import { Item, ItemSkeleton } from './RecurringPaymentItem';
import { editRecurringPaymentScreen } from './recurringPaymentsScreen';

/** What was asked for opens once the list has come to rest. */
const OPENS_AFTER_MS = 600;

export function RecurringPaymentsScreenContent({
  preselectedRecurringPaymentId,
}: ScreenProps<{ preselectedRecurringPaymentId?: RecurringPaymentId }>) {
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetRecurringPayments({});
  const hasOpened = useRef(false);
  const isThere = data?.some(({ id }) => id === preselectedRecurringPaymentId) ?? false;
  useEffect(() => {
    if (!data || hasOpened.current) return undefined;
    // A first list without the payment settles the matter: if a later refresh brings it, nothing
    // opens.
    if (!isThere || preselectedRecurringPaymentId === undefined) {
      hasOpened.current = true;
      return undefined;
    }
    // The ref is set when the timer fires, not when it starts, so new data merely restarts the
    // wait. A list that is refreshed after 400 ms opens the editor at 1000 ms.
    const timer = setTimeout(() => {
      hasOpened.current = true;
      void editRecurringPaymentScreen.open({ id: preselectedRecurringPaymentId }, { strategy: 'modal' });
    }, OPENS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [data, isThere, preselectedRecurringPaymentId]);
  useEffect(() => () => useGetRecurringPayments.reset({}), []);

  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  // What failed comes first.
  const payments = data?.toSorted((one, other) => Number(!!other.lastPaymentError) - Number(!!one.lastPaymentError));
  return (
    <CoreScrollView bounces={!!data} contentContainerStyle={{ flexGrow: 1, paddingTop: 20 }}>
      {isLoadingWithNoData ? (
        repeat(3, <ItemSkeleton />)
      ) : (
        <CoreAnimations.FadeIn style={{ flexGrow: 1 }}>
          {payments?.length === 0 && <EmptyState />}
          {payments?.map((payment) => (
            <Item key={payment.id} recurringPayment={payment} />
          ))}
          {!!payments?.length && <SetUpButton />}
        </CoreAnimations.FadeIn>
      )}
    </CoreScrollView>
  );
}
