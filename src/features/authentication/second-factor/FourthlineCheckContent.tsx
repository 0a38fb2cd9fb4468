/*
 * Starts an identity check with a fixed provider; the check goes through useOnce, as a bare
 * literal would be a new object at each render.
 */
import { useOnce } from '@/core/util/hooks';
import { IdentityCheckContent } from '@/features/verification/IdentityCheckContent';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';

export function FourthlineCheckContent({
  validationCode,
  onResult,
}: {
  validationCode: string;
  onResult: (outcome: IdentityCheckOutcome) => void;
}) {
  return <IdentityCheckContent check={useOnce({ provider: 'FOURTHLINE', validationCode })} onResult={onResult} />;
}
