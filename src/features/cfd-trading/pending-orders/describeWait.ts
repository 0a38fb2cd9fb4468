import { translate } from '@/core/l10n/translate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { formatInstrumentPrice } from '@/features/instruments/instrumentFormatters';
import { getInstrument } from '@/features/instruments/instrumentsStore';

type Order = { ticker: string; direction: TradingDirection; price: number; isStop: boolean };

/** What an order waits for. */
export const describeWait = ({ ticker, direction, price, isStop }: Order): string =>
  translate(`cfd-trade.waits.${direction}.${isStop ? 'stop' : 'limit'}`, { price: formatInstrumentPrice(getInstrument(ticker), price) });
