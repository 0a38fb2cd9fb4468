import type { TradingSessionType } from '@/store/account/pendingOrders';

/** Of the sessions in which an order may run; nothing for the regular one alone. */
export function getTradingSessionIcon(
  session: TradingSessionType | undefined,
  isSmall = false,
): { name: string; size: number } | undefined {
  if (session === 'REGULAR_EXTENDED') return { name: 'market-state-state-extended-hours-size-default', size: 24 };
  if (session !== 'REGULAR_EXTENDED_OVERNIGHT') return undefined;
  return isSmall ? { name: 'market-state-state-24-5-size-small', size: 16 } : { name: 'market-state-state-24-5-size-default', size: 24 };
}
