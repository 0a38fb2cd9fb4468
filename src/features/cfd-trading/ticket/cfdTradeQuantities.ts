/*
 * Works out the amounts that a ticket starts with or jumps to, and how many decimals a quantity
 * may show. The preselected quantity and value follow the same path: a pending order keeps its own
 * size, a change to a position starts at zero, and a new order takes a share of what the limits
 * allow. The limits come from answers already fetched, so an amount asked for before they arrive
 * is zero. The functions for percentages and precision read the open ticket instead of taking it
 * as an argument.
 */
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getPredefinedQuantity } from '@/core/util/predefinedQuantity';
import { getLinearTradeQuantities, getMaxQuantity, getMaxValue, roundQuantity } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';
import { extractInstrumentQuantityPrecision } from '@/features/instruments/instrumentFacts';
import { getInstrument, getSignificantQuantityPrecisionForTicker } from '@/features/instruments/instrumentsStore';
import type { CfdPendingOrder } from '@/store/account/pendingOrders';
import { getAccountType } from '@/store/customer/customer';
import { getCfdAccountPredefinedQuantityFreeFundRatio } from '../cfdAccountInfo';
import { getCfdInstrumentProfitLoss } from '../cfdInstrumentEndpoints';
import { useCfdTradeInstrument } from '../cfdTradeHooks';
import type { CfdTradeMode } from './cfdTicket';
import { getCfdInstrumentSettings } from './cfdTradeAmounts';
import {
  getCfdTradeScreenState,
  getCfdTradeScreenTicker,
  useCfdTradeIsClosingPosition,
  useCfdTradeIsReducingPosition,
  useCfdTradeIsValueOrder,
} from './cfdTradeStore';

/**
 * The limit or stop price selects which limits apply. The pending order matters in the mode that
 * modifies one; its size is taken over unchanged.
 */
type Opening = {
  mode: CfdTradeMode;
  ticker: string;
  direction: TradingDirection;
  limitStopPrice?: number;
  existingPendingOrder?: CfdPendingOrder;
};

/** The quantity that a ticket opens with. One that changes a position starts from no change. */
export function getCfdTradePreselectedQuantity({ mode, ticker, direction, limitStopPrice, existingPendingOrder }: Opening): number {
  // An order's quantity may carry a sign, while the ticket keeps size and direction apart: -3
  // becomes 3.
  if (mode === 'modify-pending-order') return Math.abs(existingPendingOrder?.quantity ?? 0);
  const limits = getCfdInstrumentSettings(ticker, limitStopPrice);
  const accountType = getAccountType();
  if (mode === 'modify-open-position' || !limits || !accountType) return 0;
  const maximum = getMaxQuantity(limits, direction);
  const precision = getSignificantQuantityPrecisionForTicker(ticker) ?? 0;
  const profitLoss = getCfdInstrumentProfitLoss(ticker);
  // Profit and loss per point may differ, so the larger one stands for both directions. It is 0
  // while neither is known.
  const point = Math.max(profitLoss?.profit ?? 0, profitLoss?.loss ?? 0);
  const ratio = getCfdAccountPredefinedQuantityFreeFundRatio();
  // The smallest tradable quantity is the fallback, even when the funds don't reach that far. With
  // a minimum of 1 and a maximum of 0.4, a fallback of 1 is above the maximum, and the check at
  // the end turns it into 0.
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
  return value <= maximum ? value : 0;
}

export function getCfdTradePreselectedValue({ mode, ticker, direction, limitStopPrice, existingPendingOrder }: Opening): number {
  if (mode === 'modify-pending-order') return Math.abs(existingPendingOrder?.value ?? 0);
  const limits = getCfdInstrumentSettings(ticker, limitStopPrice);
  if (mode === 'modify-open-position' || !limits) return 0;
  const maximum = getMaxValue(limits, direction);
  // With a maximum of 1000 and a ratio of 0.1 the wanted value is 100. If the least allowed value
  // is 150, the ticket starts from 0 instead of being raised to 150. Otherwise the rounded value
  // is capped, so rounding can't carry it above the maximum.
  const wanted = maximum * getCfdAccountPredefinedQuantityFreeFundRatio();
  if (wanted < limits.minTradeValue) return 0;
  return round(Math.min(maximum, roundQuantity(wanted, 2, 'max')), 2);
}

/** What a new order comes to that uses that share of the free funds as margin. */
export function getCfdTradeCreateOrderValueForPercent(fundsPercent: number, ticker: string): number {
  // The share is a fraction, not a number up to 100: 0.25 of a maximum of 4000 gives 1000. Without
  // a ticket or limits the result is 0.
  const ticket = getCfdTradeScreenState();
  const limits = getCfdInstrumentSettings(ticker, ticket?.isPendingOrder ? ticket.limitStopPrice : undefined);
  return ticket && limits ? round(fundsPercent * getMaxValue(limits, ticket.direction), 2) : 0;
}

/** Only what closes a position may have all of its decimals. */
export function getCfdTradeMaximumQuantityPrecisionForValueOrders(isClosingPosition: boolean): number {
  const ticker = getCfdTradeScreenTicker();
  const instrument = getInstrument(ticker);
  return isClosingPosition && instrument
    ? extractInstrumentQuantityPrecision(instrument)
    : (getSignificantQuantityPrecisionForTicker(ticker) ?? 0);
}

/**
 * An order for money pads its quantity with zeros to the significant precision; one for a quantity
 * doesn't. Full precision needs a close in the first case and a mere reduction in the second. With
 * a significant precision of 1 and a full one of 3, an order for money that opens a position shows
 * 2 as 2.0, while one that closes it may show 2.125.
 */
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
