import type { TradingType } from '@/core/schemas/accountKinds';
import { isTradingTypeIsa } from '@/store/customer/customer';
import type { CanWithdrawStatus } from '../withdrawalEndpoints';

type Known = { canWithdraw?: boolean; status?: CanWithdrawStatus; tradingType?: TradingType };

/** Why no money can go out, as far as is known; the service has the last word. */
export function findWithdrawalRestriction({
  canWithdraw,
  status,
  tradingType,
}: Known): 'pension' | 'limit-reached' | 'other-account' | 'action-required' | undefined {
  if (tradingType === 'SIPP') return 'pension';
  if (status === 'NO_LIMIT_REACHED') return 'limit-reached';
  if (status === 'ONLY_EQUITY_ISA' && tradingType !== 'EQUITY' && !isTradingTypeIsa(tradingType)) return 'other-account';
  return canWithdraw === false || status?.startsWith('NO_') ? 'action-required' : undefined;
}
