/*
 * Checks the ticket's arithmetic with plain values, without a store or a service. The cases start
 * from a few shared tickets, which works because each function returns a ticket and leaves the one
 * it was given as it was. Most numbers follow from one answer for 10 units, where a unit is worth
 * 50 to who buys and 49.5 to who sells.
 */
import {
  type CfdTicket,
  type CfdTicketPosition,
  applyQuantityInfo,
  applyQuote,
  applyValueInfo,
  changeDirection,
  changeMeasure,
  enterBoth,
  enterQuantity,
  enterValue,
  followPosition,
  getCostsForDirection,
  getCostsRequest,
  getNoMarginRequiredQuantityThreshold,
  getPriceForEstimations,
  isAnswerMeant,
  isClosing,
} from './cfdTicket';

/**
 * Without a position both thresholds are 0 in either direction, so the same costs can stand for
 * buy and sell.
 */
const costs = getCostsForDirection('buy', 0);
const empty: CfdTicket = {
  ticker: 'A',
  instrumentType: 'INDEX',
  mode: 'create',
  tab: 'ORDER',
  direction: 'buy',
  isPendingOrder: false,
  isValueOrder: false,
  quantity: 0,
  orderValue: 0,
  quantityPrecision: 2,
  isSnappedToMaxValue: false,
  initialSuggestedQuantity: 0,
  initialSuggestedValue: 0,
  associatedOrderLoggingValue: {},
  sourceUI: 'test',
  costsByTradingDirection: { buy: costs, sell: costs },
};
/**
 * As the socket has it: who buys pays 100, and who sells gets 99.
 */
const quote = { buy: 99, sell: 100 };
/** Of ten, in an account where a unit is worth half of its price: a tenth is margin, and a hundredth is charged a night. */
const info = {
  ...{ buyValue: 500, sellValue: 495, spread: 5, totalClosingCost: 2.5 },
  ...{ buyMargin: 50, buySwap: -5, buySwapDailyRate: -0.01, sellMargin: 49.5, sellSwap: 0, sellSwapDailyRate: 0 },
};
/**
 * The answer sets fxRate to (500 / 10) / 100 = 0.5 and the margin rate to 50 / 500 = 0.1. The
 * estimates below rest on these.
 */
const priced = applyQuantityInfo(enterQuantity(empty, 10), info, 10, quote, false);

/** 10 bought; the ticket sells of them. */
const position: CfdTicketPosition = { quantity: 10, value: 495 };
/**
 * No position is passed, so the 10 don't count as a close yet, though they are all that there is.
 * A case that wants a close enters the amount again with the position.
 */
const selling: CfdTicket = { ...changeDirection(priced, 'sell'), mode: 'modify-open-position', existingOpenPositionId: 'P' };

const amounts = ({ quantity, orderValue, isSnappedToMaxValue }: CfdTicket) => [quantity, orderValue, isSnappedToMaxValue];
const getMargin = (ticket: CfdTicket) => ticket.costsByTradingDirection[ticket.direction].marginSwapData.margin;

// Some of the sums: 199.99 / 50 is 3.9998, cut to 3.99; a price of 110 makes a unit worth 55, so 4
// are worth 220; selling for 400 takes 400 / 49.5, cut to 8.08. Where the position has turned to
// -3, the order stops being a close and its value is estimated again, as 10 * 49.5.
test.each<[what: string, ticket: CfdTicket, expected: [quantity: number, value: number, isClosing: boolean]]>([
  ['a quantity has its value', enterQuantity(priced, 4), [4, 200, false]],
  ['money buys no more than it is for', enterValue(priced, 199.99), [3.99, 199.99, false]],
  ['a value follows the price', applyQuote(enterQuantity(priced, 4), { buy: 109, sell: 110 }), [4, 220, false]],
  ['an entered value stays as the price moves', applyQuote(enterValue(priced, 200), { buy: 49, sell: 50 }), [8, 200, false]],
  ['a sale counts at the price to sell', enterQuantity(changeDirection(priced, 'sell'), 4), [4, 198, false]],
  ['another measure keeps the order', changeMeasure(changeMeasure(enterQuantity(priced, 3.33), true), false), [3.33, 166.5, false]],
  ['before the first price nobody knows a value', enterQuantity(empty, 4), [4, 0, false]],

  ['a part stays a part', enterQuantity(selling, 4, position), [4, 198, false]],
  ['all that there is closes the position', enterQuantity(selling, 10, position), [10, 495, true]],
  ['its whole worth too', enterValue(selling, 495, position), [10, 495, true]],
  [
    'as much as there is closes it, too, once the customer sells',
    changeDirection(enterQuantity({ ...selling, direction: 'buy' }, 10, position), 'sell', position),
    [10, 495, true],
  ],
  ['who adds to a position never closes it', enterQuantity({ ...selling, direction: 'buy' }, 10, position), [10, 500, false]],
  ['nor who has none', enterQuantity({ ...selling, existingOpenPositionId: undefined }, 10, position), [10, 495, false]],
  ['a close follows the position', followPosition(enterQuantity(selling, 10, position), { quantity: 12, value: 600 }), [12, 600, true]],
  [
    'a part doesn’t, when the position comes to be worth just that',
    followPosition(enterValue(selling, 400, position), { quantity: 10, value: 400 }),
    [8.08, 400, false],
  ],
  ['what is typed after a close is a part', enterQuantity(enterQuantity(selling, 10, position), 5, position), [5, 247.5, false]],
  [
    'nothing is left to close in a position that has turned',
    followPosition(enterQuantity(selling, 10, position), { quantity: -3, value: -150 }),
    [10, 495, false],
  ],
  ['a price doesn’t change a close', applyQuote(enterQuantity(selling, 10, position), { buy: 1, sell: 2 }), [10, 495, true]],
  [
    'a suggestion closes only what it reduces',
    enterBoth({ ...selling, direction: 'buy' }, { quantity: 10, orderValue: 495 }, { shouldSnapToMaxValue: true }, position),
    [10, 495, false],
  ],
  [
    'a part that can’t be less than all closes the position, whatever the price does',
    applyQuote(enterBoth({ ...selling, isValueOrder: true }, { quantity: 10, orderValue: 494 }, {}, position), { buy: 90, sell: 91 }),
    [10, 495, true],
  ],
])('%s', (_what, ticket, expected) => expect(amounts(ticket)).toEqual(expected));

test('costs are there with the amount, and follow the price', () => {
  const { buy } = enterQuantity(priced, 4).costsByTradingDirection;
  // For 4 units worth 200: margin 200 * 0.1, swap 200 * -0.01, spread 4 * 0.5, closing cost 4 *
  // 0.25.
  expect(buy).toMatchObject({ marginSwapData: { margin: 20, swap: -2, swapDailyRate: -0.01 }, spread: 2, totalClosingCost: 1 });
  expect(getMargin(applyQuote(enterQuantity(priced, 4), { buy: 199, sell: 200 }))).toBe(40);
  expect(getMargin(enterQuantity(priced, 0))).toBe(0);
});

test('figures that come before the first price hold once it is there', () => {
  // Without a price fxRate stays 1, but the unit's worth of 50 is kept in the rates. The first
  // quote then gives 50 / 100 = 0.5, as if the price had been there from the start.
  const early = applyQuantityInfo(enterQuantity(empty, 10), info, 10, null, false);
  expect(applyQuote(early, quote).costsByTradingDirection).toEqual(applyQuote(priced, quote).costsByTradingDirection);
});

test('what turns a short position of 5 needs no margin up to 10', () => {
  expect(getNoMarginRequiredQuantityThreshold('buy', 0, { quantity: -5 })).toBe(10);
  // A position that the order adds to gives no threshold, so the quantity held decides: 3 held can
  // be sold without margin, -3 cannot.
  expect([getNoMarginRequiredQuantityThreshold('sell', 3, { quantity: -5 }), getNoMarginRequiredQuantityThreshold('sell', -3)]).toEqual([
    3, 0,
  ]);
  const buy = getCostsForDirection('buy', 10, { quantity: -5 });
  // Only the 2 units above the threshold of 10 bear the margin of 10, so the rate is 10 / (2 * 50)
  // = 0.1. For 14 units that makes 4 * 50 * 0.1 = 20.
  const ticket = applyQuantityInfo(
    { ...enterQuantity(empty, 12), costsByTradingDirection: { buy, sell: costs } },
    { ...info, buyValue: 600, buyMargin: 10 },
    12,
    quote,
    false,
  );
  expect([9, 10, 14].map((quantity) => getMargin(enterQuantity(ticket, quantity)))).toEqual([0, 0, 20]);
});

test('an answer counts for the order that it is about alone', () => {
  const asked = enterQuantity(priced, 4);
  const request = getCostsRequest(asked)!;
  // Each differs in one thing that the request holds. The second has the same number, 4, but as
  // money; the last has no amount and so no request to compare.
  const others = [
    enterQuantity(asked, 5),
    enterValue(asked, 4),
    { ...asked, ticker: 'B' },
    { ...asked, existingOpenPositionId: 'P' },
    { ...asked, isPendingOrder: true, limitStopPrice: 90 },
    enterQuantity(asked, 0),
  ];
  // The tab isn't part of a request, so changing it doesn't make an answer void.
  expect([asked, { ...asked, tab: 'INFO' as const }, ...others].map((ticket) => isAnswerMeant(ticket, request))).toEqual([
    true,
    true,
    ...others.map(() => false),
  ]);
});

test('an answer brings the other amount, but not that of a close', () => {
  const value = { ...info, buyQuantity: 4.1, buySpread: 2, sellQuantity: 4.2, sellSpread: 2 };
  // The estimate was 200 / 50 = 4, and the answer's 4.1 replaces it.
  expect(applyValueInfo(enterValue(priced, 200), value, 200, quote, false).quantity).toBe(4.1);
  const closing = enterValue(selling, 495, position);
  expect(isClosing(closing, position.quantity)).toBe(true);
  // The answer says 4.2 for a sale, but a close keeps the position's own 10.
  expect(applyValueInfo(closing, value, 495, quote, true).quantity).toBe(10);
});

test('a quantity that was cut to its decimals doesn’t change what a unit is worth', () => {
  const cut = { ...info, buyQuantity: 0.01, buySpread: 0, sellQuantity: 0.01, sellSpread: 0 };
  // 0.9 for 0.01 units would make one worth 90, but the cut leaves anything from 0.9 / 0.02 = 45
  // upwards possible. The known 50 lies between and is kept.
  const answered = applyValueInfo(enterValue(priced, 0.9), cut, 0.9, quote, false);
  // 0.6 / 50 is 0.012, cut to 0.01. At 90 a unit it would come to 0.
  expect(enterValue(answered, 0.6).quantity).toBe(0.01);
  // One that contradicts it does.
  expect(enterValue(applyValueInfo(enterValue(priced, 9), cut, 9, quote, false), 18).quantity).toBe(0.02);
});

test('a margin that the answer leaves out isn’t 0, whatever the amount', () => {
  // The rate becomes undefined as well, rather than keeping the last one, so later estimates can't
  // turn an unknown margin into a number.
  const ticket = applyQuantityInfo(priced, { ...info, buyMargin: undefined }, 10, quote, false);
  expect([ticket, enterQuantity(ticket, 20), applyQuote(ticket, { buy: 199, sell: 200 })].map(getMargin)).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('figures that an answer has as 0 keep what was known', () => {
  const { buy } = applyQuantityInfo(
    priced,
    { ...info, buySwapDailyRate: 0, totalClosingCost: 0 },
    10,
    quote,
    false,
  ).costsByTradingDirection;
  expect(buy.marginSwapData.swapDailyRate).toBe(-0.01);
  // The quantity is kept with the cost because estimates scale by it: 2.5 / 10 for each unit.
  expect(buy.lastNonZeroTotalClosingCostInfoForEstimationPurposes).toEqual({ totalClosingCost: 2.5, forQuantity: 10 });
});

// A limit price counts only while the order is pending, so one left over on a market order is
// ignored. Currencies and XAUUSD go by the quote even then.
test.each<[Partial<CfdTicket>, number]>([
  [{}, 100],
  [{ isPendingOrder: true, limitStopPrice: 80 }, 80],
  [{ isPendingOrder: false, limitStopPrice: 80 }, 100],
  [{ isPendingOrder: true, limitStopPrice: 80, instrumentType: 'FOREX' }, 100],
  [{ isPendingOrder: true, limitStopPrice: 80, ticker: 'XAUUSD' }, 100],
])('%o is estimated at %d', (change, price) => expect(getPriceForEstimations({ ...priced, ...change }, 'buy')).toBe(price));
