import { useEffect } from 'react';

const suspenders = new Set<object>();

export const getIsIdentityVerificationFlowSuspended = (): boolean => suspenders.size > 0;

/** Holds identity verification back for as long as the caller is on display. */
export function useSuspendIdentityVerificationFlow(): void {
  useEffect(() => {
    const suspender = {};
    suspenders.add(suspender);
    return () => void suspenders.delete(suspender);
  }, []);
}
