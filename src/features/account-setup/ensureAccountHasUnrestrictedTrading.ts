import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { CloseOnlyReasonNone, useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import {
  getAccountTradingType,
  getAccountType,
  getCustomerIsReadyToTradeWithActivationStatusCheck,
  useAccountType,
} from '@/store/customer/customer';
import { limitedTradingFunctionalityFlyout } from './limitedTradingFunctionalityFlyout';

/**
 * Whether the account is known to take on nothing new. The service itself refuses what isn't allowed: without an answer nobody waits long,
 * and what was known last holds.
 */
export async function fetchIsTradingRestricted(): Promise<boolean> {
  if (getAccountType() === 'DEMO' || !getCustomerIsReadyToTradeWithActivationStatusCheck()) return false;
  const known = useGetCustomerCloseOnlyReason.getData({});
  if (known === CloseOnlyReasonNone) return false;
  const answer = await awaitBriefly(useGetCustomerCloseOnlyReason.execute({}, { staleAfterMs: 0 }));
  return answer ? answer.ok && answer.data !== CloseOnlyReasonNone : known !== null;
}

/** The same for what is on display. */
export function useIsTradingRestricted(): boolean {
  const isPractice = useAccountType() === 'DEMO';
  const { data } = useGetCustomerCloseOnlyReason(isPractice ? null : {});
  return !!data && data !== CloseOnlyReasonNone;
}

/** Whether the account may take on something new. Tells the customer when it may only close what it has. */
export async function ensureAccountHasUnrestrictedTrading(): Promise<boolean> {
  const session = getSessionStamp();
  const isRestricted = await continuePress(coverWhileSlow(fetchIsTradingRestricted()));
  // What was wanted was meant for the account that they have left.
  if (!isCurrentSession(session)) return false;
  if (!isRestricted) return true;
  void limitedTradingFunctionalityFlyout.open({ allowReducing: getAccountTradingType() !== 'CFD', forceRefetchReason: false });
  return false;
}

/** The same for what is traded at once: who isn't known to be restricted never waits. */
export async function ensureMayBuyAtOnce(): Promise<boolean> {
  return useGetCustomerCloseOnlyReason.getData({}) === null || ensureAccountHasUnrestrictedTrading();
}
