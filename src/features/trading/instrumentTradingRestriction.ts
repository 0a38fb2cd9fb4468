import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useGetInstrumentTradingStatuses } from '@/features/instruments/instrumentEndpoints';

export type TradingRestrictedStatus = 'suspended' | 'close-only';

/** Nothing where it is traded as usual, or where nobody knows. */
export function useInstrumentTradingRestrictedStatus(instrument: { ticker: string } | undefined): TradingRestrictedStatus | undefined {
  const { data, error } = useGetInstrumentTradingStatuses(instrument ? { query: { ticker: instrument.ticker } } : null);
  if (error) return undefined;
  return data?.suspended ? 'suspended' : data?.closeOnly ? 'close-only' : undefined;
}

/** What can only be closed may still be sold. */
export const getAssetTradeShouldShowTradingRestricted = ({
  tradingRestrictedStatus,
  direction,
}: {
  tradingRestrictedStatus: TradingRestrictedStatus | undefined;
  direction: TradingDirection | undefined;
}): boolean => tradingRestrictedStatus === 'suspended' || (tradingRestrictedStatus === 'close-only' && direction === 'buy');
