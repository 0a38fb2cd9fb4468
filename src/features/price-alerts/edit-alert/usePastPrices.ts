import { useEffect, useState } from 'react';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { Time } from '@/core/util/time';
import { getOppositeTradingDirection } from '@/core/util/tradingDirection';
import { getCandles } from '@/features/instruments/candleEndpoints';
import { TradingToPriceDirection } from '@/features/instruments/candles';
import type { Instrument } from '@/features/instruments/instrument';
import type { PastPrice } from './PriceAlertChart';

const DAYS = 90;
const PAUSE_AFTER_FAILURE = 5 * Time.SECOND;

/** On the side that an alert of that direction watches. None while they load, or when they can't be had. */
export function usePastPrices({ ticker, category }: Instrument, direction: TradingDirection): readonly PastPrice[] {
  const [past, setPast] = useState<readonly PastPrice[]>([]);
  const priceType = category === 'CFD' ? TradingToPriceDirection[getOppositeTradingDirection(direction)] : undefined;
  useEffect(() => {
    const controller = new AbortController();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const query = { ticker, period: 'ONE_DAY', priceType, size: DAYS, extHours: false } as const;
    const ask = async () => {
      const result = await getCandles.execute({ path: { candleType: 'ohlc' }, query }, { signal: controller.signal });
      if (controller.signal.aborted) return;
      if (result.ok) setPast(result.data.filter((candle) => candle !== null));
      // A refusal would only come again.
      else if ((result.error.statusCode ?? 500) >= 500) timer = setTimeout(ask, PAUSE_AFTER_FAILURE);
    };
    void ask();
    return () => {
      controller.abort();
      clearTimeout(timer);
    };
  }, [ticker, priceType]);
  return past;
}
