import { useReduxState } from '@/core/centralStore/centralStore';
import { useValueDidUpdate } from '@/core/util/hooks';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useEquityPositionLockedQuantityForInstrument } from '@/store/account/positions';
import { useGetEquityInstrumentLockedQuantities } from './equityOrderEndpoints';
import { getEquityTradeOrderDirection, getEquityTradeOrderTicker } from './equityTradeSelectors';
import { getShouldDisplayAssetTradeOrderLockedQuantities } from './lockedQuantities';

/** Whether who sells with the open ticket must know that a part of the holding can't be sold now. */
export function useShouldDisplayLockedQuantitiesInfo(): boolean {
  const instrument = useInstrument(useReduxState(getEquityTradeOrderTicker)) ?? undefined;
  const direction = useReduxState(getEquityTradeOrderDirection);
  return getShouldDisplayAssetTradeOrderLockedQuantities(useEquityPositionLockedQuantityForInstrument(instrument), direction);
}

/** What was locked has changed: why is asked anew when somebody next wants to know. */
export function useInvalidateLockedQuantitiesBreakdown(instrument: Instrument | undefined): void {
  useValueDidUpdate(useEquityPositionLockedQuantityForInstrument(instrument), () => {
    if (instrument) useGetEquityInstrumentLockedQuantities.invalidate({ query: { ticker: instrument.ticker } });
  });
}
