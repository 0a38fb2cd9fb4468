import { useEffect, useState } from 'react';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { getAccountType } from '@/store/customer/customer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';

type Status = NonNullable<CustomerActivationState['documents']['poa']>['status'];

const SHORTEST_WAIT = 2 * Time.SECOND;
const LONGEST_WAIT = 20 * Time.SECOND;

/** Calls back once the service has decided on the new address, or nobody should wait any longer. What it knew of the old one doesn't count. */
export function useWaitForPoaStatusUpdate(onEnd: (status: Status | undefined) => void): void {
  const [startedAt] = useState(() => performance.now());
  const [status, setStatus] = useState<Status>();
  const end = useEventCallback(() => onEnd(status));
  useEffect(() => {
    const stopFollowing = useGetCustomerActivationState.onDataUpdated(({ documents }) => setStatus(documents.poa?.status));
    void useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
    // Documents are no matter of a practice account: nobody would answer.
    const timer = setTimeout(end, getAccountType() === 'DEMO' ? SHORTEST_WAIT : LONGEST_WAIT);
    return () => {
      stopFollowing();
      clearTimeout(timer);
    };
  }, [end]);
  useEffect(() => {
    if (status !== 'VERIFIED' && status !== 'REQUIRED') return;
    const timer = setTimeout(end, Math.max(0, startedAt + SHORTEST_WAIT - performance.now()));
    return () => clearTimeout(timer);
  }, [status, startedAt, end]);
}
