/*
 * Wraps the start data as an ONFIDO check, passes it through `useOnce` to `IdentityCheckContent`,
 * and hands on the remaining props as they are.
 */
import { useOnce } from '@/core/util/hooks';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';
import { IdentityCheckContent } from '../IdentityCheckContent';
import type { OnfidoStartData } from '../onfidoStartData';

export function OnfidoAuthenticationContent({
  startData,
  ...props
}: {
  startData: OnfidoStartData;
  isFailureShown?: boolean;
  onResult: (outcome: IdentityCheckOutcome) => void;
}) {
  return <IdentityCheckContent check={useOnce({ provider: 'ONFIDO', startData })} {...props} />;
}
