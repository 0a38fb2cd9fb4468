import { useOnce } from '@/core/util/hooks';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';
import { IdentityCheckContent } from '../IdentityCheckContent';
import type { OnfidoStartData } from '../onfidoStartData';

export function OnfidoAuthenticationContent({
  startData,
  onResult,
}: {
  startData: OnfidoStartData;
  onResult: (outcome: IdentityCheckOutcome) => void;
}) {
  return <IdentityCheckContent check={useOnce({ provider: 'ONFIDO', startData })} onResult={onResult} />;
}
