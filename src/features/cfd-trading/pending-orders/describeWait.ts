import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getInstrument } from '@/features/instruments/instrumentsStore';

type Order = { ticker: string; direction: TradingDirection; price: number; isStop: boolean };

/** What an order waits for. */
export function describeWait({ ticker, direction, price, isStop }: Order): string {
  const { currency, digitsPrecision = 2 } = getInstrument(ticker) ?? {};
  const format = NumberFormatters.localised.currency['const-precision'](getCurrentTranslationLanguageCode(), currency, digitsPrecision);
  return translate(`cfd-trade.waits.${direction}.${isStop ? 'stop' : 'limit'}`, { price: format(price) });
}
