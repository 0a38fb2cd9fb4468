import { useEffect } from 'react';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { useDebouncedValue } from '@/core/util/hooks';
import { paymentsWsClient } from '../paymentsWsClient';
import { useGetRecurringPayment, useGetRecurringPayments } from '../recurringPaymentEndpoints';
import { recurringPaymentsArch } from '../recurringPaymentsArch';
import { type TrueLayerMandateStatus, useGetTrueLayerMandateInfo } from '../trueLayerEndpoints';

/** As long as a deposit's outcome: what gives way to another one within that time is never shown. */
const DEBOUNCE = 2200;

/** Whether the bank lets be collected what was asked of it; "INITIATED" until that is known. @public */
export function useMandateStatus(mandateId: string | undefined): TrueLayerMandateStatus {
  const { data, refresh } = useGetTrueLayerMandateInfo(mandateId ? { path: { mandateId } } : null, { refreshOnReconnect: 'always' });
  const isInitiated = data?.status === 'INITIATED';
  useEffect(
    () => (isInitiated ? registerAppStatusChangeListener((status) => void (status === 'active' && refresh())) : undefined),
    [isInitiated, refresh],
  );
  return useDebouncedValue(data?.status ?? 'INITIATED', DEBOUNCE);
}

/** Called after the first log-in. */
export function followRecurringPayments(): void {
  paymentsWsClient.subscribe('truelayer-mandate-updates', ({ payload: { mandate } }) => {
    useGetTrueLayerMandateInfo.setData({ path: { mandateId: mandate.mandateId } }, mandate);
    recurringPaymentsArch.emit('mandateChanged');
  });
  // One that was refused moves no money: only a message tells of it.
  paymentsWsClient.subscribe('platform-message', () => {
    useGetRecurringPayments.invalidate({});
    useGetRecurringPayment.invalidate(() => true);
  });
}
