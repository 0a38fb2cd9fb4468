import { useReduxState } from '@/core/centralStore/centralStore';
import { useValueDidUpdate } from '@/core/util/hooks';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useEquityPositionLockedQuantityForInstrument } from '@/store/account/positions';
import { getAccountTradingType } from '@/store/customer/customer';
import { useGetCryptoInstrumentLockedQuantities } from '../cryptoOrderEndpoints';
import { useGetEquityInstrumentLockedQuantities } from '../equityOrderEndpoints';
import { getEquityTradeOrderDirection, getEquityTradeOrderTicker } from '../equityTradeSelectors';
import { getShouldDisplayAssetTradeOrderLockedQuantities } from './lockedQuantities';

/** Of the account's kind. */
export const getLockedQuantitiesEndpoint = () =>
  getAccountTradingType() === 'CRYPTO' ? useGetCryptoInstrumentLockedQuantities : useGetEquityInstrumentLockedQuantities;

/** Whether who sells with the open ticket must know that a part of the holding can't be sold now. */
export function useShouldDisplayLockedQuantitiesInfo(): boolean {
  const instrument = useInstrument(useReduxState(getEquityTradeOrderTicker)) ?? undefined;
  const direction = useReduxState(getEquityTradeOrderDirection);
  return getShouldDisplayAssetTradeOrderLockedQuantities(useEquityPositionLockedQuantityForInstrument(instrument), direction);
}

/** What was locked has changed: why is asked anew when somebody next wants to know. */
export function useInvalidateLockedQuantitiesBreakdown(instrument: Instrument | undefined): void {
  useValueDidUpdate(useEquityPositionLockedQuantityForInstrument(instrument), () => {
    if (instrument) getLockedQuantitiesEndpoint().invalidate({ query: { ticker: instrument.ticker } });
  });
}
