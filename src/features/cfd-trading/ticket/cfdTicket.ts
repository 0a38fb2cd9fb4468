import type { OpenPosition } from '@/core/schemas/openPosition';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { Quote } from '@/core/socket/quotes';
import { floor, round } from '@/core/util/rounding';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import type { InstrumentType } from '@/features/instruments/instrument';
import type { CfdQuantityInfo, CfdValueInfo } from '../cfdInstrumentEndpoints';

// The arithmetic of the ticket: nothing here reads a store. One amount is entered, the other follows it, and so do the costs: at once
// by estimate, exactly when the service has answered. All amounts are without sign.

export type CfdTradeMode = 'create' | 'modify-open-position' | 'modify-pending-order';
export type CfdTradeTab = 'ORDER' | 'MODIFY-POSITION' | 'MODIFY-PROFIT-LOSS' | 'INFO' | 'HISTORY';
export type SuggestedOrderValueParams = { pillKind: 'open' | 'close'; pillPercentage: number };

export type CfdTradeCosts = {
  /** Up to these quantities an order needs no overnight interest, and no more margin than there is. */
  noSwapRequiredQuantityThreshold: number;
  noMarginRequiredQuantityThreshold: number;
  /** What the service leaves out nobody knows. `fxRate` turns the instrument's price into what one unit is worth in the account's currency. */
  marginSwapData: { margin: number | undefined; swap: number | undefined; swapDailyRate: number; fxRate: number };
  /** What it costs that who buys pays more than who sells gets. */
  spread: number;
  fxFee?: number;
  totalClosingCost?: number;
  lastNonZeroTotalClosingCostInfoForEstimationPurposes?: { totalClosingCost: number; forQuantity: number };
  /** By the last answer: margin and interest as parts of what they are for, spread and fee of one unit. */
  rates?: { margin: number | undefined; swap: number | undefined; spread: number; fxFee: number; unitPrice: number };
};

export type CfdTicket = {
  ticker: string;
  instrumentType: InstrumentType;
  mode: CfdTradeMode;
  tab: CfdTradeTab;
  direction: TradingDirection;
  /** What the ticket changes. */
  existingOpenPositionId?: string;
  existingPendingOrderId?: string;
  isPendingOrder: boolean;
  limitStopPrice?: number;
  /** Whether money is entered, or a quantity. */
  isValueOrder: boolean;
  quantity: number;
  orderValue: number;
  /** Decimals of a quantity. */
  quantityPrecision: number;
  /** The order closes the position, however much that is by then. */
  isSnappedToMaxValue: boolean;
  initialSuggestedQuantity: number;
  initialSuggestedValue: number;
  suggestedOrderValueParams?: SuggestedOrderValueParams;
  /** For analytics: how the protective orders were entered. */
  associatedOrderLoggingValue: Record<string, unknown>;
  /** Where it was opened. */
  sourceUI: string;
  /** What who buys pays, and who sells gets. */
  quoteForEstimations?: Record<TradingDirection, number>;
  costsByTradingDirection: Record<TradingDirection, CfdTradeCosts>;
};

export type CfdTicketPosition = Pick<OpenPosition, 'quantity' | 'value'>;

const directions = ['buy', 'sell'] as const;
const forBoth = <Value>(getValue: (direction: TradingDirection) => Value) =>
  Object.fromEntries(directions.map((direction) => [direction, getValue(direction)])) as Record<TradingDirection, Value>;

// Costs at the opening

type Quantity = { quantity: number };

/** What turns a position into one as large the other way needs no more than the position does. */
export function getNoMarginRequiredQuantityThreshold(direction: TradingDirection, held: number, position?: Quantity): number {
  const isOpposite = (quantity: number) => quantity !== 0 && getTradingDirectionFromNumber(quantity) !== direction;
  if (position && isOpposite(position.quantity)) return 2 * Math.abs(position.quantity);
  return isOpposite(held) ? Math.abs(held) : 0;
}

export const getCostsForDirection = (
  direction: TradingDirection,
  noMarginRequiredQuantityThreshold: number,
  position?: Quantity,
): CfdTradeCosts => ({
  noSwapRequiredQuantityThreshold: getNoMarginRequiredQuantityThreshold(direction, position?.quantity ?? 0),
  noMarginRequiredQuantityThreshold,
  marginSwapData: { margin: 0, swap: 0, swapDailyRate: 0, fxRate: 1 },
  spread: 0,
  fxFee: position && 0,
  totalClosingCost: position && 0,
});

// Estimates

const quotedInMoney: readonly string[] = ['XAUUSD', 'XAGUSD'];

export const getLimitStopPrice = ({ isPendingOrder, limitStopPrice }: CfdTicket): number | undefined =>
  isPendingOrder ? limitStopPrice : undefined;

/** 0 where there is none. What one unit of a currency is worth moves with its quote, whatever an order waits for. */
export function getPriceForEstimations(ticket: CfdTicket, direction: TradingDirection): number {
  const price = ticket.quoteForEstimations?.[direction] ?? 0;
  const isCurrency = ticket.instrumentType === 'FOREX' || quotedInMoney.includes(ticket.ticker);
  return isCurrency ? price : (getLimitStopPrice(ticket) ?? price);
}

const getUnitValue = (ticket: CfdTicket, direction: TradingDirection): number =>
  getPriceForEstimations(ticket, direction) * ticket.costsByTradingDirection[direction].marginSwapData.fxRate;

/** Nothing where nobody knows what one is worth. */
export function estimateValue(ticket: CfdTicket, quantity: number): number | undefined {
  const unitValue = getUnitValue(ticket, ticket.direction);
  return unitValue ? round(quantity * unitValue, 2) : undefined;
}

/** No more than the money is for. */
export function estimateQuantity(ticket: CfdTicket, value: number): number | undefined {
  const unitValue = getUnitValue(ticket, ticket.direction);
  return unitValue ? floor(value / unitValue, ticket.quantityPrecision) : undefined;
}

function estimateCosts(ticket: CfdTicket, direction: TradingDirection): CfdTradeCosts {
  const { quantity } = ticket;
  const costs = ticket.costsByTradingDirection[direction];
  const { rates, lastNonZeroTotalClosingCostInfoForEstimationPurposes: closing, totalClosingCost, fxFee } = costs;
  const none = { margin: 0, swap: 0, spread: 0, fxFee: 0 };
  if (!rates && quantity > 0) return costs;
  const { margin, swap, spread, fxFee: fee } = rates ?? none;
  const estimate = (rate: number | undefined, free: number, digits: number) =>
    rate === undefined ? undefined : round(Math.max(0, quantity - free) * getUnitValue(ticket, direction) * rate, digits);
  return {
    ...costs,
    marginSwapData: {
      ...costs.marginSwapData,
      margin: estimate(margin, costs.noMarginRequiredQuantityThreshold, 2),
      swap: estimate(swap, costs.noSwapRequiredQuantityThreshold, 4),
    },
    spread: round(quantity * spread, 2),
    fxFee: fxFee === undefined ? undefined : round(quantity * fee, 2),
    totalClosingCost: closing ? round((closing.totalClosingCost / closing.forQuantity) * quantity, 2) : totalClosingCost,
  };
}

const follow = (ticket: CfdTicket): CfdTicket => followCosts(followAmount(ticket));

const followCosts = (ticket: CfdTicket): CfdTicket => ({
  ...ticket,
  costsByTradingDirection: forBoth((direction) => estimateCosts(ticket, direction)),
});

/** The amount that wasn't entered follows the other one; of a position that closes, both are the position's own. */
function followAmount(ticket: CfdTicket): CfdTicket {
  if (ticket.isSnappedToMaxValue) return ticket;
  return ticket.isValueOrder
    ? { ...ticket, quantity: estimateQuantity(ticket, ticket.orderValue) ?? 0 }
    : { ...ticket, orderValue: estimateValue(ticket, ticket.quantity) ?? 0 };
}

// The position that the ticket changes

export const isReducing = ({ existingOpenPositionId, direction }: CfdTicket, quantity: number | undefined): boolean =>
  !!existingOpenPositionId && !!quantity && getTradingDirectionFromNumber(quantity) !== direction;

export const isClosing = (ticket: CfdTicket, quantity: number | undefined): boolean =>
  ticket.isSnappedToMaxValue && isReducing(ticket, quantity);

const getWhole = ({ quantity, value }: CfdTicketPosition) => ({ quantity: Math.abs(quantity), orderValue: round(Math.abs(value ?? 0), 2) });

/** Who enters all that there is closes the position. Only what is entered does that: its worth may pass an amount by chance. */
function snapIfWhole(ticket: CfdTicket, position: CfdTicketPosition | undefined): CfdTicket {
  if (!position || !isReducing(ticket, position.quantity)) return ticket;
  const whole = getWhole(position);
  const isWhole = ticket.isValueOrder ? !!whole.orderValue && ticket.orderValue === whole.orderValue : ticket.quantity === whole.quantity;
  return isWhole ? followCosts({ ...ticket, ...whole, isSnappedToMaxValue: true }) : ticket;
}

/** While it closes the position, the order is as large as that is now. */
export function followPosition(ticket: CfdTicket, position: CfdTicketPosition | undefined): CfdTicket {
  if (!ticket.isSnappedToMaxValue || !position) return ticket;
  if (!isReducing(ticket, position.quantity)) return follow({ ...ticket, isSnappedToMaxValue: false });
  const whole = getWhole(position);
  const isSame = whole.quantity === ticket.quantity && whole.orderValue === ticket.orderValue;
  return isSame ? ticket : followCosts({ ...ticket, ...whole });
}

// What the customer does

const enter = (ticket: CfdTicket, change: Partial<CfdTicket>, position?: CfdTicketPosition): CfdTicket =>
  snapIfWhole(follow({ ...ticket, isSnappedToMaxValue: false, suggestedOrderValueParams: undefined, ...change }), position);

export const enterQuantity = (ticket: CfdTicket, quantity: number, position?: CfdTicketPosition): CfdTicket =>
  enter(ticket, { isValueOrder: false, quantity }, position);

export const enterValue = (ticket: CfdTicket, orderValue: number, position?: CfdTicketPosition): CfdTicket =>
  enter(ticket, { isValueOrder: true, orderValue: round(orderValue, 2) }, position);

type Suggestion = { shouldSnapToMaxValue?: boolean; suggestedOrderValueParams?: SuggestedOrderValueParams };

/** As a suggestion has worked them out. Only an order that reduces a position can close it; a part that was rounded up to all does, too. */
export function enterBoth(
  ticket: CfdTicket,
  amounts: Pick<CfdTicket, 'orderValue' | 'quantity'>,
  { shouldSnapToMaxValue = false, suggestedOrderValueParams }: Suggestion,
  position?: CfdTicketPosition,
): CfdTicket {
  const isAll = shouldSnapToMaxValue || amounts.quantity === Math.abs(position?.quantity ?? 0);
  const isSnappedToMaxValue = isAll && isReducing(ticket, position?.quantity);
  const next = { ...ticket, ...amounts, isSnappedToMaxValue, suggestedOrderValueParams };
  return isSnappedToMaxValue ? followPosition(followCosts(next), position) : followCosts(next);
}

/** From money to a quantity and back: what was the estimate is now entered. */
export const changeMeasure = (ticket: CfdTicket, isValueOrder: boolean): CfdTicket => ({ ...ticket, isValueOrder });

export const changeDirection = (ticket: CfdTicket, direction: TradingDirection, position?: CfdTicketPosition): CfdTicket =>
  ticket.direction === direction ? ticket : enter(ticket, { direction }, position);

/** Without one, at the market. */
export const changePendingOrder = (ticket: CfdTicket, change: Partial<Pick<CfdTicket, 'isPendingOrder' | 'limitStopPrice'>>): CfdTicket =>
  follow({ ...ticket, ...change });

// What the service tells

type Prices = Pick<Quote, 'buy' | 'sell'>;

/** In a quote `buy` is what who sells gets. */
const toPrices = ({ buy, sell }: Prices) => ({ buy: sell, sell: buy });

export function applyQuote(ticket: CfdTicket, quote: Prices): CfdTicket {
  const next = { ...ticket, quoteForEstimations: toPrices(quote) };
  return follow(ticket.quoteForEstimations ? next : withLateRate(next));
}

/** The service's figures may come before the first price: only now can they tell what turns one into the other. */
const withLateRate = (ticket: CfdTicket): CfdTicket => ({
  ...ticket,
  costsByTradingDirection: forBoth((direction) => {
    const costs = ticket.costsByTradingDirection[direction];
    const fxRate = divide(costs.rates?.unitPrice ?? 0, getPriceForEstimations(ticket, direction));
    return fxRate ? { ...costs, marginSwapData: { ...costs.marginSwapData, fxRate } } : costs;
  }),
});

/** What an answer is for. */
export type CfdCostsRequest = Pick<CfdTicket, 'ticker' | 'existingOpenPositionId' | 'isValueOrder'> & {
  amount: number;
  targetPrice: number | undefined;
};

/** Nothing while there is no amount. */
export function getCostsRequest(ticket: CfdTicket): CfdCostsRequest | undefined {
  const { ticker, existingOpenPositionId, isValueOrder, quantity, orderValue } = ticket;
  const amount = isValueOrder ? orderValue : quantity;
  return amount ? { ticker, existingOpenPositionId, isValueOrder, amount, targetPrice: getLimitStopPrice(ticket) } : undefined;
}

/** One for another order, or for a ticket that has been closed, says nothing about this one. */
export function isAnswerMeant(ticket: CfdTicket, request: CfdCostsRequest): boolean {
  const current = getCostsRequest(ticket);
  return (
    current?.ticker === request.ticker &&
    current.existingOpenPositionId === request.existingOpenPositionId &&
    current.isValueOrder === request.isValueOrder &&
    current.amount === request.amount &&
    current.targetPrice === request.targetPrice
  );
}

/** Of one direction. */
type Figures = {
  margin: number | undefined;
  swap: number | undefined;
  swapDailyRate: number;
  fxFee: number | undefined;
  spread: number;
  totalClosingCost: number | undefined;
  quantity: number;
  unitPrice: number;
  /** A quantity that was cut to its decimals leaves open what one unit is worth: between this and `unitPrice`. */
  leastUnitPrice?: number;
};

const divide = (amount: number, by: number) => (by ? amount / by : 0);

const readQuantityInfo = (info: CfdQuantityInfo, quantity: number, direction: TradingDirection): Figures => ({
  ...readCommon(info, direction),
  spread: info.spread,
  quantity,
  unitPrice: divide(info[`${direction}Value`], quantity),
});

const readValueInfo = (info: CfdValueInfo, value: number, direction: TradingDirection, quantityPrecision: number): Figures => ({
  ...readCommon(info, direction),
  spread: info[`${direction}Spread`],
  quantity: info[`${direction}Quantity`],
  unitPrice: divide(value, info[`${direction}Quantity`]),
  leastUnitPrice: value / (info[`${direction}Quantity`] + 10 ** -quantityPrecision),
});

const readCommon = (info: CfdQuantityInfo | CfdValueInfo, direction: TradingDirection) => ({
  margin: info[`${direction}Margin`],
  swap: info[`${direction}Swap`],
  swapDailyRate: info[`${direction}SwapDailyRate`] ?? 0,
  fxFee: info[`${direction}FxFee`],
  totalClosingCost: info.totalClosingCost,
});

function applyFigures(costs: CfdTradeCosts, figures: Figures, price: number): CfdTradeCosts {
  const { margin, swap, swapDailyRate, fxFee, spread, totalClosingCost, quantity, leastUnitPrice = Infinity } = figures;
  const known = price * costs.marginSwapData.fxRate;
  const unitPrice = known > leastUnitPrice && known < figures.unitPrice ? known : figures.unitPrice;
  const before = costs.rates ?? { margin: 0, swap: 0, spread: 0, fxFee: 0, unitPrice: 0 };
  const getRate = (amount: number | undefined, free: number, last: number | undefined) =>
    amount === undefined ? undefined : quantity > free && unitPrice ? amount / ((quantity - free) * unitPrice) : last;
  return {
    ...costs,
    marginSwapData: {
      margin,
      swap,
      swapDailyRate: swapDailyRate || costs.marginSwapData.swapDailyRate,
      fxRate: price && unitPrice ? unitPrice / price : costs.marginSwapData.fxRate,
    },
    ...{ spread, fxFee, totalClosingCost },
    lastNonZeroTotalClosingCostInfoForEstimationPurposes:
      totalClosingCost && quantity
        ? { totalClosingCost, forQuantity: quantity }
        : costs.lastNonZeroTotalClosingCostInfoForEstimationPurposes,
    rates: {
      margin: getRate(margin, costs.noMarginRequiredQuantityThreshold, before.margin),
      swap: getRate(swap, costs.noSwapRequiredQuantityThreshold, before.swap),
      spread: quantity ? spread / quantity : before.spread,
      fxFee: quantity ? (fxFee ?? 0) / quantity : before.fxFee,
      unitPrice: unitPrice || before.unitPrice,
    },
  };
}

function applyCosts(ticket: CfdTicket, read: (direction: TradingDirection) => Figures, quote: Prices | null): CfdTicket {
  const next = quote ? { ...ticket, quoteForEstimations: toPrices(quote) } : ticket;
  return {
    ...next,
    costsByTradingDirection: forBoth((direction) =>
      applyFigures(ticket.costsByTradingDirection[direction], read(direction), getPriceForEstimations(next, direction)),
    ),
  };
}

/** `isClosingPosition`: both amounts are the position's, whatever the answer makes of them. */
export function applyQuantityInfo(
  ticket: CfdTicket,
  info: CfdQuantityInfo,
  quantity: number,
  quote: Prices | null,
  isClosingPosition: boolean,
): CfdTicket {
  const next = applyCosts(ticket, (direction) => readQuantityInfo(info, quantity, direction), quote);
  const value = round(info[`${ticket.direction}Value`], 2);
  const { initialSuggestedQuantity, initialSuggestedValue } = ticket;
  const isSuggested = initialSuggestedQuantity !== 0 && initialSuggestedQuantity === ticket.quantity;
  return {
    ...next,
    orderValue: isClosingPosition ? ticket.orderValue : value,
    initialSuggestedValue: initialSuggestedValue || (isSuggested ? value : 0),
  };
}

export function applyValueInfo(
  ticket: CfdTicket,
  info: CfdValueInfo,
  value: number,
  quote: Prices | null,
  isClosingPosition: boolean,
): CfdTicket {
  const next = applyCosts(ticket, (direction) => readValueInfo(info, value, direction, ticket.quantityPrecision), quote);
  const quantity = info[`${ticket.direction}Quantity`];
  const { initialSuggestedQuantity, initialSuggestedValue } = ticket;
  const isSuggested = initialSuggestedValue !== 0 && initialSuggestedValue === ticket.orderValue;
  return {
    ...next,
    quantity: isClosingPosition ? ticket.quantity : quantity,
    initialSuggestedQuantity: initialSuggestedQuantity || (isSuggested ? quantity : 0),
  };
}

/** Of another quantity than the ticket's: what it tells is good for estimates alone. */
export const applyInfoForEstimations = (ticket: CfdTicket, info: CfdQuantityInfo, quantity: number, quote: Prices | null): CfdTicket =>
  follow(applyCosts(ticket, (direction) => readQuantityInfo(info, quantity, direction), quote));
