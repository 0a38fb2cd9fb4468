import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getAccountTradingType, isTradingTypeIsa } from '@/store/customer/customer';
import { isaDeclarationRenewalScreen } from '../isaDeclarationRenewalScreen';
import { useGetIsaDelayedPaymentsAmount } from '../isaDelayedPayments';

export const IsaDeclarationRenewalLayerPriorityId = 'isa-declaration';

/** Of who has money waiting for it. */
export async function maybeFetchIsaPendingDepositAndScheduleDeclarationRenewalOnLogin(): Promise<void> {
  if (!isTradingTypeIsa(getAccountTradingType())) return;
  const stamp = getSessionStamp();
  const delayed = await useGetIsaDelayedPaymentsAmount.execute({}, { staleAfterMs: 0 });
  if (!delayed.ok || !delayed.data.amount || !isCurrentSession(stamp)) return;
  // The schedule may show it much later.
  void isaDeclarationRenewalScreen.open(
    { sourceUI: 'login' },
    { strategy: 'modal', modalLayerPriority: { id: IsaDeclarationRenewalLayerPriorityId, schedule: 'when-free' } },
  );
}
