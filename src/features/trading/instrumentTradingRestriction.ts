import { useGetInstrumentTradingStatuses } from '@/features/instruments/instrumentEndpoints';

/** Nothing where it is traded as usual, or where nobody knows. */
export function useInstrumentTradingRestrictedStatus(instrument: { ticker: string } | undefined): 'suspended' | 'close-only' | undefined {
  const { data, error } = useGetInstrumentTradingStatuses(instrument ? { query: { ticker: instrument.ticker } } : null);
  if (error) return undefined;
  return data?.suspended ? 'suspended' : data?.closeOnly ? 'close-only' : undefined;
}
