import type { CfdInstrumentSettings } from '@/core/schemas/orders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getQuote } from '@/core/socket/quotes';
import { getLinearTradeQuantities, getMaxQuantity, getMaxValue, roundQuantity } from '@/core/util/quantities';
import { floor } from '@/core/util/rounding';
import { extractInstrumentQuantityPrecision } from '@/features/instruments/instrumentFacts';
import { getInstrument, getSignificantQuantityPrecisionForTicker } from '@/features/instruments/instrumentsStore';
import { getCfdAccountPredefinedQuantityFreeFundRatio } from '@/features/trading/cfdAccountInfo';
import { getAccountCash } from '@/store/account/cash';
import type { CfdPendingOrder } from '@/store/account/pendingOrders';
import { getAccountType } from '@/store/customer/customer';
import { getCfdInstrumentProfitLoss } from '../cfdInstrumentEndpoints';
import { getMostThatLasts } from '../marginLevel';
import type { CfdTradeMode } from '../ticket/cfdTicket';
import { useCfdTradeInstrument } from '../ticket/cfdTradeHooks';
import {
  getCfdTradeScreenState,
  getCfdTradeScreenTicker,
  useCfdTradeIsClosingPosition,
  useCfdTradeIsReducingPosition,
  useCfdTradeIsValueOrder,
} from '../ticket/cfdTradeStore';
import { getCfdInstrumentSettings } from './cfdTradeAmounts';
import { getPredefinedQuantity } from './predefinedQuantity';

type Opening = {
  mode: CfdTradeMode;
  ticker: string;
  direction: TradingDirection;
  limitStopPrice?: number;
  existingPendingOrder?: CfdPendingOrder;
};

/** Of the most that the funds are good for, what leaves a position open: all of it would be closed at once for want of margin. */
function getLastingShare(limits: CfdInstrumentSettings, direction: TradingDirection): number {
  const { total, margin, free } = getAccountCash() ?? {};
  const most = getMaxValue(limits, direction);
  if (total == null || margin == null || !free || free < 0 || !most) return 1;
  const ticket = getCfdTradeScreenState();
  const rates = ticket?.ticker === limits.code ? ticket.costsByTradingDirection[direction].rates : undefined;
  const quote = getQuote(limits.code);
  const spreadRate = quote ? (quote.sell - quote.buy) / quote.sell : 0;
  return Math.min(1, getMostThatLasts({ total, margin }, rates?.margin || free / most, spreadRate) / most);
}

/** The quantity that a ticket opens with. One that changes a position starts from no change. */
export function getCfdTradePreselectedQuantity({ mode, ticker, direction, limitStopPrice, existingPendingOrder }: Opening): number {
  if (mode === 'modify-pending-order') return Math.abs(existingPendingOrder?.quantity ?? 0);
  const limits = getCfdInstrumentSettings(ticker, limitStopPrice);
  const accountType = getAccountType();
  if (mode === 'modify-open-position' || !limits || !accountType) return 0;
  const maximum = getMaxQuantity(limits, direction);
  const precision = getSignificantQuantityPrecisionForTicker(ticker) ?? 0;
  const profitLoss = getCfdInstrumentProfitLoss(ticker);
  const point = Math.max(profitLoss?.profit ?? 0, profitLoss?.loss ?? 0);
  const ratio = getCfdAccountPredefinedQuantityFreeFundRatio();
  const { value } = getPredefinedQuantity({
    accountType,
    direction,
    gate: ratio,
    fallback: limits.minTrade,
    stops: getLinearTradeQuantities({ maximum, limit: maximum, minimum: limits.minTrade, precision }),
    limits,
    profitLoss,
    // The limits tell already what all of the funds are good for: what a point is worth counts for nothing more.
    unitPrices: { buy: point, sell: point },
    divisor: 1,
    factorA: maximum,
    factorB: ratio,
  });
  // Who has no funds for the least has none for a suggestion.
  return value <= maximum * getLastingShare(limits, direction) ? value : 0;
}

export function getCfdTradePreselectedValue({ mode, ticker, direction, limitStopPrice, existingPendingOrder }: Opening): number {
  if (mode === 'modify-pending-order') return Math.abs(existingPendingOrder?.value ?? 0);
  const limits = getCfdInstrumentSettings(ticker, limitStopPrice);
  if (mode === 'modify-open-position' || !limits) return 0;
  const maximum = getMaxValue(limits, direction);
  const most = maximum * getLastingShare(limits, direction);
  const wanted = Math.min(most, maximum * getCfdAccountPredefinedQuantityFreeFundRatio());
  if (wanted < limits.minTradeValue) return 0;
  return floor(Math.min(most, roundQuantity(wanted, 2, 'max')), 2);
}

/** What a new order comes to that uses that share of the free funds as margin, or as much of it as leaves the position open. */
export function getCfdTradeCreateOrderValueForPercent(fundsPercent: number, ticker: string): number {
  const ticket = getCfdTradeScreenState();
  const limits = getCfdInstrumentSettings(ticker, ticket?.isPendingOrder ? ticket.limitStopPrice : undefined);
  if (!ticket || !limits) return 0;
  return floor(Math.min(fundsPercent, getLastingShare(limits, ticket.direction)) * getMaxValue(limits, ticket.direction), 2);
}

/** Only what closes a position may have all of its decimals. */
export function getCfdTradeMaximumQuantityPrecisionForValueOrders(isClosingPosition: boolean): number {
  const ticker = getCfdTradeScreenTicker();
  const instrument = getInstrument(ticker);
  return isClosingPosition && instrument
    ? extractInstrumentQuantityPrecision(instrument)
    : (getSignificantQuantityPrecisionForTicker(ticker) ?? 0);
}

export function useCfdTradeQuantityFractionDigits(): { minimumFractionDigits: number; maximumFractionDigits: number } {
  const instrument = useCfdTradeInstrument();
  const isValueOrder = useCfdTradeIsValueOrder();
  const isClosingPosition = useCfdTradeIsClosingPosition();
  const isReducingPosition = useCfdTradeIsReducingPosition();
  const significant = getSignificantQuantityPrecisionForTicker(instrument?.ticker) ?? 0;
  const full = instrument?.quantityPrecision ?? 0;
  return {
    minimumFractionDigits: isValueOrder ? significant : 0,
    maximumFractionDigits: (isValueOrder ? isClosingPosition : isReducingPosition) ? full : significant,
  };
}
