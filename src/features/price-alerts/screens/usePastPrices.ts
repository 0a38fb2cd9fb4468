import { useEffect, useState } from 'react';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getOppositeTradingDirection } from '@/core/util/tradingDirection';
import { getCandles } from '@/features/instruments/candleEndpoints';
import { TradingToPriceDirection } from '@/features/instruments/candles';
import type { Instrument } from '@/features/instruments/instrument';
import type { PastPrice } from './PriceAlertChart';

const DAYS = 90;

/** On the side that an alert of that direction watches. None while they load, or when they can't be had. */
export function usePastPrices({ ticker, category }: Instrument, direction: TradingDirection): readonly PastPrice[] {
  const [past, setPast] = useState<readonly PastPrice[]>([]);
  const priceType = category === 'CFD' ? TradingToPriceDirection[getOppositeTradingDirection(direction)] : undefined;
  useEffect(() => {
    const controller = new AbortController();
    const query = { ticker, period: 'ONE_DAY', priceType, size: DAYS, extHours: false } as const;
    void getCandles.execute({ path: { candleType: 'closes' }, query }, { signal: controller.signal }).then((result) => {
      if (result.ok) setPast(result.data.filter((candle) => candle !== null));
    });
    return () => controller.abort();
  }, [ticker, priceType]);
  return past;
}
