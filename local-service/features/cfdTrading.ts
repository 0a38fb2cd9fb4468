/*
 * Runs CFD trading on the server's side: it prices orders, checks them, books them into the ledger
 * and reacts to new prices. A market order goes through tradeAtMarket, checkOrder and book, while
 * a waiting one stays in service.pendingOrders until the price handler finds its price reached.
 * That handler also moves trailing stops, closes positions at their protective prices, and warns
 * or closes when margin runs low. Positions aren't stored here but read through getCfdSummary, so
 * an answer built after a booking shows its effect. Protective prices sit in the shared
 * protections map under the position's id, and a timer books the interest of the night.
 */
import type { z } from 'zod';
import { positionsOpenCloseWsClient } from '@/core/socket/tradeEvents';
import { ceil, floor, round } from '@/core/util/rounding';
import { Time, delay } from '@/core/util/time';
import {
  type CfdQuantityInfo,
  useGetCfdInstrumentProfitLoss,
  useGetCfdInstrumentSettings,
  useGetTradingAdditionalInfoForQuantity,
  useGetTradingAdditionalInfoForValue,
} from '@/features/cfd-trading/cfdInstrumentEndpoints';
import {
  CfdAccountInfoDefaultsAutomaticFuturesRollover,
  CfdAccountInfoDefaultsStopOutStrategy,
  useGetCfdAccountInfo,
  useGetCfdStopOutStrategyValues,
  useSetAutomaticFuturesRollover,
  useSetCfdStopOutStrategy,
} from '@/features/trading/cfdAccountInfo';
import {
  type AssociatedOrdersSchema,
  useCancelAllCfdPendingOrders,
  useCancelCfdAssociatedOrdersForPosition,
  useCancelCfdPendingOrder,
  useCancelCfdPendingOrders,
  useCloseAllCfdOpenPositions,
  useCloseCfdPosition,
  useCreateCfdLimitStopQuantityOrder,
  useCreateCfdLimitStopValueOrder,
  useCreateCfdMarketQuantityOrder,
  useCreateCfdMarketValueOrder,
  useModifyCfdAssociatedOrdersForPosition,
  useModifyCfdLimitStopQuantityOrder,
  useModifyCfdLimitStopValueOrder,
  useModifyCfdPositionQuantity,
  useModifyCfdPositionValue,
} from '@/features/trading/cfdOrderEndpoints';
import { getCfdSummary, getFxFeeRate, getInstrumentCurrency, getResultFxFee } from '../accountSummaries';
import { type Protection, getMarginRate, overnightRates, protections } from '../cfdTerms';
import { convert } from '../currencies';
import type { Account } from '../customers';
import { withholdTax } from '../incomeTax';
import type { LedgerEntry } from '../ledger';
import { getListing } from '../listings';
import { cancelOrder, endOrder, getOrderAnswer, refuseRestricted, tellOfWaiting } from '../orders';
import type { PendingOrder } from '../pendingOrders';
import { Refusal, type Service } from '../service';
import { tellOfInstrument, tellOfTrade } from './messages';

/** Of one instrument, in pounds. */
const MOST_HELD = 1_000_000;
/** Less isn't worth an order. */
const LEAST_VALUE = 10;
/** The least in money still buys the least when the price has moved by that part. */
const ROOM = 0.005;
/** Below this level positions are closed, in the order that the customer chose. In percent. */
const STOP_OUT = 25;
/** Below this one the customer is asked for more money. */
const MARGIN_CALL = 50;

/** See the customer who is near their margin. */
const FALLING = 'ASIA50';

type Direction = 'buy' | 'sell';
type Target = LedgerEntry['target'];
/**
 * Direction is carried by the sign of an amount throughout: negative sells, positive buys. Zero
 * counts as a buy.
 */
const getDirection = (amount: number): Direction => (amount < 0 ? 'sell' : 'buy');
const opposite = { buy: 'sell', sell: 'buy' } as const;

/**
 * Returning never lets it stand behind ?? in an expression: what follows can rely on the value
 * being there.
 */
const refuse = (type: string, context: object = {}): never => {
  throw new Refusal(400, { code: 'BusinessException', context: { type, ...context } });
};

/**
 * Shared by positions and waiting orders and counted across all accounts, so no number is given
 * out twice while the module stays loaded.
 */
let lastId = 0;

/** CFD positions and orders: what they cost, opening, changing, protecting and closing them. */
export function answerCfdTrading(service: Service): void {
  const { ledger, market, now, socket } = service;

  const getPositions = (account: Account) => getCfdSummary(service, account).open.items;
  // Requests may carry either form of the id, so both are compared. Code that goes on to the
  // ledger or to protections needs the positionId of what is found.
  const getPosition = (account: Account, id: string) => getPositions(account).find((open) => open.positionId === id || open.humanId === id);
  /** Who buys pays the higher price. Trades run at what customers see, as results are reckoned. */
  const getPrice = (ticker: string, direction: Direction) => market.getToldPrice(ticker)?.[direction === 'buy' ? 'ask' : 'bid'] ?? 0;
  // A ticker without a listing counts as closed. Phases other than CLOSED count as open for
  // trading.
  const isTraded = (ticker: string) => {
    const exchangeId = getListing(ticker)?.exchangeId;
    return exchangeId !== undefined && market.schedules.getPhase(exchangeId, now()).type !== 'CLOSED';
  };
  const toAccount = (account: Account, ticker: string, amount: number) =>
    convert(amount, getInstrumentCurrency(ticker), account.currencyCode);

  // What an order comes to

  /** Of an order that changes a position, by how much that changes: what reduces it needs nothing. */
  function getCosts(account: Account, ticker: string, direction: Direction, quantity: number, held = 0, targetPrice?: number) {
    // The quantity is positive and direction gives its side, while held carries a sign. A target
    // price replaces both market prices, so a waiting order is reckoned without a spread.
    const price = targetPrice ?? getPrice(ticker, direction);
    // A position is worth what it would be closed at.
    const closePrice = targetPrice ?? getPrice(ticker, opposite[direction]);
    const after = held + (direction === 'buy' ? quantity : -quantity);
    const getWorth = (units: number) => toAccount(account, ticker, Math.abs(units) * closePrice);
    // Margin is needed just for what makes the position larger. Buying 5 on top of 10 adds 5;
    // selling 15 against 10 leaves -5, which is smaller than before and adds nothing.
    const added = Math.max(0, Math.abs(after) - Math.abs(held));
    // The part of this trade that stays open overnight on its own side. Selling 15 against 10
    // leaves 5 sold, so 5 are charged; selling 4 against 10 leaves a bought position, so none are.
    const carried = after !== 0 && getDirection(after) === direction ? Math.min(quantity, Math.abs(after)) : 0;
    return {
      value: round(toAccount(account, ticker, quantity * price), 2),
      margin: round(getWorth(added) * getMarginRate(account, ticker), 2),
      swap: round(getWorth(carried) * overnightRates[direction], 4),
      swapDailyRate: overnightRates[direction],
    };
  }

  /** One half of the difference between both prices is paid on the way in, the other on the way out. */
  const getHalfSpread = (account: Account, ticker: string, quantity: number) =>
    round((toAccount(account, ticker, getPrice(ticker, 'buy') - getPrice(ticker, 'sell')) * quantity) / 2, 2);

  const getHeld = (account: Account, positionId: string | null) =>
    (positionId ? getPosition(account, positionId)?.quantity : undefined) ?? 0;

  /** For the result of so much of a position. */
  function getClosingFxFee(account: Account, positionId: string | null, quantity: number): number {
    // The position's fee is a negative amount and is turned into a positive cost, in proportion to
    // what is closed. With -3 on 10 units, closing 4 costs 1.20, and closing 15 costs no more than
    // 3.
    const position = positionId ? getPosition(account, positionId) : undefined;
    return position ? round(-(position.fxFee ?? 0) * Math.min(1, quantity / Math.abs(position.quantity)), 2) : 0;
  }

  service.answer(useGetTradingAdditionalInfoForQuantity, ({ account, query }) => {
    const ticker = query.get('instrumentCode') ?? '';
    const quantity = Number(query.get('quantity'));
    // A missing target price becomes 0 and then undefined, which makes getCosts use the market's
    // prices.
    const targetPrice = Number(query.get('targetPrice')) || undefined;
    const held = getHeld(account, query.get('positionId'));
    // The customer hasn't chosen a side yet, so both are worked out for the same quantity.
    const [buy, sell] = (['buy', 'sell'] as const).map((direction) => getCosts(account, ticker, direction, quantity, held, targetPrice));
    const spread = getHalfSpread(account, ticker, quantity);
    const fxFee = getClosingFxFee(account, query.get('positionId'), quantity);
    return {
      ...{ buyMargin: buy!.margin, buySwap: buy!.swap, buySwapDailyRate: buy!.swapDailyRate, buyValue: buy!.value, buyFxFee: fxFee },
      ...{
        sellMargin: sell!.margin,
        sellSwap: sell!.swap,
        sellSwapDailyRate: sell!.swapDailyRate,
        sellValue: sell!.value,
        sellFxFee: fxFee,
      },
      ...{ spread, totalClosingCost: round(spread + fxFee, 2) },
    } satisfies CfdQuantityInfo;
  });

  /** No more than the money is for. */
  function toQuantity(account: Account, ticker: string, value: number, targetPrice?: number): number {
    const price = targetPrice ?? getPrice(ticker, getDirection(value));
    // Rounding down keeps the cost within the value. With a price of 30 and a precision of 2, a
    // value of -100 gives -3.33: the sign is put back after rounding.
    const quantity = floor(Math.abs(value) / toAccount(account, ticker, price), getListing(ticker)?.quantityPrecision);
    return value < 0 ? -quantity : quantity;
  }

  service.answer(useGetTradingAdditionalInfoForValue, ({ account, query }) => {
    const ticker = query.get('instrumentCode') ?? '';
    const value = Number(query.get('value'));
    const targetPrice = Number(query.get('targetPrice')) || undefined;
    const held = getHeld(account, query.get('positionId'));
    // The same money buys and sells different quantities, as buying runs at the higher price. The
    // negated value makes toQuantity use the selling price, and its sign is then dropped.
    const [buyQuantity, sellQuantity] = [value, -value].map((amount) => Math.abs(toQuantity(account, ticker, amount, targetPrice))) as [
      number,
      number,
    ];
    const buy = getCosts(account, ticker, 'buy', buyQuantity, held, targetPrice);
    const sell = getCosts(account, ticker, 'sell', sellQuantity, held, targetPrice);
    const [buySpread, sellSpread] = [getHalfSpread(account, ticker, buyQuantity), getHalfSpread(account, ticker, sellQuantity)];
    const fxFee = getClosingFxFee(account, query.get('positionId'), buyQuantity);
    return {
      ...{ buyMargin: buy.margin, buySwap: buy.swap, buySwapDailyRate: buy.swapDailyRate, buyQuantity, buySpread, buyFxFee: fxFee },
      ...{
        sellMargin: sell.margin,
        sellSwap: sell.swap,
        sellSwapDailyRate: sell.swapDailyRate,
        sellQuantity,
        sellSpread,
        sellFxFee: fxFee,
      },
      totalClosingCost: round(buySpread + fxFee, 2),
    };
  });

  service.answer(useGetCfdInstrumentProfitLoss, ({ account, body }) => ({
    data: body.map((ticker) => {
      // What one point of price is worth in the account's currency, with the fee making profits
      // smaller and losses larger. At a rate of 0.8 and a fee of 0.005 a point brings 0.796 or
      // costs 0.804.
      const [point, fee] = [toAccount(account, ticker, 1), getFxFeeRate(account, ticker)];
      return { profit: point * (1 - fee), loss: point * (1 + fee) };
    }),
  }));

  const getLeast = (account: Account, ticker: string) => {
    const unit = toAccount(account, ticker, getPrice(ticker, 'buy'));
    // Rounded up so that the least value is really reached: 10 at a price of 300 is 0.0333, which
    // becomes 0.04 at a precision of 2. Without a price the least is one unit.
    return unit ? ceil(convert(LEAST_VALUE, 'GBP', account.currencyCode) / unit, getListing(ticker)?.quantityPrecision) : 1;
  };
  const getMostOpen = (account: Account, ticker: string, direction: Direction) => {
    // Positions on the other side don't count, so buying and selling have separate limits.
    const held = getCfdSummary(service, account)
      .open.items.filter(({ code, quantity }) => code === ticker && getDirection(quantity) === direction)
      .reduce((sum, { quantity }) => sum + Math.abs(quantity), 0);
    const unit = toAccount(account, ticker, getPrice(ticker, direction));
    // Without a price nothing can be opened. Holdings that have grown past the limit give 0
    // instead of a negative number.
    const most = unit ? convert(MOST_HELD, 'GBP', account.currencyCode) / unit : 0;
    return Math.max(0, floor(most - held, getListing(ticker)?.quantityPrecision));
  };

  service.answer(useGetCfdInstrumentSettings, ({ account, body: { ticker, targetPrice } }) => {
    const free = Math.max(0, getCfdSummary(service, account).cash.free ?? 0);
    const getUnit = (direction: Direction) => toAccount(account, ticker, targetPrice ?? getPrice(ticker, direction));
    const getMost = (direction: Direction) => {
      const unit = getUnit(direction);
      // Free money covers the margin and not the whole value: 1000 free at a price of 50 and a
      // margin rate of 0.2 allows 100 units. The limit per instrument may lower that.
      const quantity = unit ? floor(free / (unit * getMarginRate(account, ticker)), getListing(ticker)?.quantityPrecision) : 0;
      return Math.min(quantity, getMostOpen(account, ticker, direction));
    };
    const [maxBuy, maxSell] = [getMost('buy'), getMost('sell')];
    const [maxOpenBuy, maxOpenSell] = [getMostOpen(account, ticker, 'buy'), getMostOpen(account, ticker, 'sell')];
    const minTrade = getLeast(account, ticker);
    // Most values are rounded down and the least one up, so that an amount typed in at the edge
    // stays within the limits.
    return {
      ...{ code: ticker, maxBuy, maxSell, maxOpenBuy, maxOpenSell, minTrade },
      maxBuyValue: floor(maxBuy * getUnit('buy'), 2),
      maxSellValue: floor(maxSell * getUnit('sell'), 2),
      maxOpenBuyValue: floor(maxOpenBuy * getUnit('buy'), 2),
      maxOpenSellValue: floor(maxOpenSell * getUnit('sell'), 2),
      minTradeValue: ceil(minTrade * getUnit('buy') * (1 + ROOM), 2),
    };
  });

  // Protective orders

  /** Prices on the wrong side would close it at once. */
  function checkProtection({ limitPrice, stopPrice, trailingStop }: Protection, direction: Direction, closePrice: number): void {
    // The sign turns a sold position round, so one comparison serves both sides. For a bought one
    // that would close at 100, the limit must be above 100 and the stop below it; 100 itself is
    // refused for either. Prices that aren't given aren't checked.
    const sign = direction === 'buy' ? 1 : -1;
    const isWrong =
      (limitPrice !== undefined && sign * (limitPrice - closePrice) <= 0) ||
      (stopPrice !== undefined && sign * (stopPrice - closePrice) >= 0) ||
      (trailingStop !== undefined && trailingStop <= 0);
    if (isWrong) refuse('InvalidProtectivePrice');
  }

  // Replaces whatever protection the position had. A trailing stop starts at its distance from the
  // closing price: at 100 with a distance of 5 that is 95 for a bought position and 105 for a sold
  // one.
  const protect = (positionId: string, direction: Direction, { trailingStop, ...prices }: Protection, closePrice: number) =>
    protections.set(positionId, {
      ...prices,
      ...(trailingStop && { trailingStop, trailingStopPrice: closePrice - (direction === 'buy' ? trailingStop : -trailingStop) }),
    });

  service.answer(useModifyCfdAssociatedOrdersForPosition, ({ account, path, body }) => {
    const position = getPosition(account, path.id) ?? refuse('PositionNotFound');
    const direction = getDirection(position.quantity);
    const closePrice = getPrice(position.code, opposite[direction]);
    const { tp_sl, ts }: z.output<typeof AssociatedOrdersSchema> = body;
    // The request describes the whole protection that is wanted: a price missing from it is
    // undefined here and so removed.
    const wanted: Protection = { limitPrice: tp_sl?.takeProfit, stopPrice: tp_sl?.stopLoss, trailingStop: ts?.distance };
    checkProtection(wanted, direction, closePrice);
    // When the distance hasn't changed, wanted is laid over the old entry. It has no
    // trailingStopPrice, so the price reached so far is kept, while its undefined limit or stop
    // clears the old one.
    const before = protections.get(position.positionId);
    // One that stays goes on from where it is.
    if (before?.trailingStop === wanted.trailingStop) protections.set(position.positionId, { ...before, ...wanted });
    else protect(position.positionId, direction, wanted, closePrice);
    return { account: getCfdSummary(service, account) };
  });
  service.answer(useCancelCfdAssociatedOrdersForPosition, ({ account, path }) => {
    // A position that isn't open is not refused here; the customer just gets the current account
    // back.
    protections.delete(getPosition(account, path.id)?.positionId ?? '');
    return { account: getCfdSummary(service, account) };
  });

  // Trading

  const countPositions = (account: Account, ticker: string) =>
    ledger.holdings(account.id).filter((holding) => holding.ticker === ticker).length;

  /** The one place where CFD trades reach the ledger. What reduces a position brings its part of the result. */
  function book(account: Account, ticker: string, quantity: number, positionId: string, target?: Target): number {
    // One price serves both parts of the trade. The positions are counted before anything is
    // written, as the events at the end compare that count with the one afterwards.
    const price = getPrice(ticker, getDirection(quantity));
    const held = ledger.holdings(account.id).find(({ id }) => id === positionId);
    const before = countPositions(account, ticker);
    const write = (part: number, booked: { cents: number; tax?: number; fxFee?: number }) =>
      ledger.write({
        ...{ accountId: account.id, currency: account.currencyCode, at: now(), kind: part > 0 ? 'buy' : 'sell' },
        ...{ ...booked, ticker, quantity: part, price, positionId, target },
      });
    // Splits the trade into what closes and what opens, both with the sign of the trade. Against
    // 10 held, -4 closes 4; -15 closes 10 and opens 5 on the other side, as a second entry under
    // the same id.
    const closed = held && held.quantity * quantity < 0 ? Math.sign(quantity) * Math.min(Math.abs(quantity), Math.abs(held.quantity)) : 0;
    if (held && closed) {
      // All of it brings what is on display, to the penny.
      const isWhole = round(held.quantity + closed, 8) === 0;
      // This has to be read before write, since the booking takes the position away. Its ppl is
      // after the fee and the fee is negative, so subtracting it gives the gross result.
      const shown = isWhole ? getPosition(account, positionId) : undefined;
      // The closed part has the opposite sign of the position, which makes a gain come out
      // positive: bought at 10 and sold at 12, (10 - 12) * -5 is 10.
      const gross = shown ? shown.ppl - (shown.fxFee ?? 0) : toAccount(account, ticker, (held.averagePrice - price) * closed);
      const fxFee = round(getResultFxFee(account, ticker, gross) * 100);
      // The fee comes off before tax is reckoned, so tax applies to what is left. The entry holds
      // the net cents, with the fee beside them for the history to add back.
      write(closed, { ...withholdTax(service, account, round(gross * 100) - fxFee), ...(fxFee && { fxFee }) });
    }
    // Rounding keeps a remainder of floating point from being booked as a tiny new position.
    // Opening has no result, hence 0 cents.
    const opened = round(quantity - closed, 8);
    if (opened) write(opened, { cents: 0 });
    // Protection goes when the position ends or changes sides, because its prices would be on the
    // wrong side. After a mere reduction from 10 to 6 it stays.
    if (closed && (opened || round(held!.quantity + closed, 8) === 0)) protections.delete(positionId);

    const after = countPositions(account, ticker);
    // A position that grows, shrinks or turns to the other side leaves the count as it was and
    // sends neither event.
    if (after > before) socket.emitToCustomer(account.customerId, positionsOpenCloseWsClient, 'opened-position', { ticker });
    if (after < before) socket.emitToCustomer(account.customerId, positionsOpenCloseWsClient, 'closed-position', { data: { ticker } });
    return price;
  }

  // Throws at the first rule that is broken and changes nothing, so it has to run before anything
  // is booked or stored. The sign of held against that of quantity tells whether the order reduces
  // a position.
  function checkOrder(account: Account, ticker: string, quantity: number, held = 0, targetPrice?: number, granted = 0): void {
    if (!account.readyToTrade) throw new Refusal(403, { code: 'WrongReadyToTradeState' });
    const direction = getDirection(quantity);
    const amount = Math.abs(quantity);
    const isReducing = held * quantity < 0;
    // A restricted account may still reduce or close what it has, but not open more or go beyond
    // zero.
    if (!isReducing || amount > Math.abs(held)) refuseRestricted(service, account);
    const [min, max] = [getLeast(account, ticker), getMostOpen(account, ticker, direction)];
    // Closing exactly what is left is allowed below the least quantity; otherwise a small
    // remainder could not be sold.
    if (amount < min && !(isReducing && amount === Math.abs(held))) refuse('MinQuantityNotReached', { min });
    if (!isReducing && amount > max) refuse('MaxQuantityExceeded', { max });
    const { margin } = getCosts(account, ticker, direction, amount, held, targetPrice);
    // An order being changed may need as much as it did before, even with no money free. If it
    // needed 150 and now needs 120, it passes with 0 free.
    if (margin > Math.max(granted, getCfdSummary(service, account).cash.free ?? 0)) refuse('InsufficientFunds');
  }

  /** As the README lists it of the same company's shares. */
  async function tradeAtMarket<Answer>(ticker: string, trade: () => Answer): Promise<Answer> {
    const outcome = getOrderAnswer(ticker);
    if (outcome === 'refused') throw new Refusal(409, { code: 'OrderRejected' });
    // A lost order waits a day before it is traded, while a silent one is traded at once and just
    // its answer is held back.
    if (outcome === 'lost') await delay(Time.DAY);
    if (!isTraded(ticker)) refuse('MarketClosed');
    // The trade runs without an await inside, so prices and money can't change between its checks
    // and its booking.
    const answer = trade();
    if (outcome === 'silent') await delay(Time.DAY);
    return answer;
  }

  type Distances = { limitDistance?: number; stopDistance?: number; trailingStopDistance?: number };
  const open = (account: Account, ticker: string, quantity: number, distances: Distances) =>
    tradeAtMarket(ticker, () => {
      checkOrder(account, ticker, quantity);
      const direction = getDirection(quantity);
      const [sign, price, closePrice] = [Math.sign(quantity), getPrice(ticker, direction), getPrice(ticker, opposite[direction])];
      const { limitDistance, stopDistance, trailingStopDistance: trailingStop } = distances;
      // Distances are measured from the price paid, with side telling gain from loss. At 100 with
      // distances of 5 and 3, a buy gets a limit of 105 and a stop of 97, a sale 95 and 103.
      const toPrice = (distance: number | undefined, side: number) =>
        distance === undefined ? undefined : round(price + side * sign * distance, getListing(ticker)?.digitsPrecision);
      const protection = { limitPrice: toPrice(limitDistance, 1), stopPrice: toPrice(stopDistance, -1), trailingStop };
      // Checked against the closing price, so the spread matters: bought at 100 with a bid of 99,
      // a stop at a distance of 0.5 is 99.5 and is refused, as it would be hit at once.
      checkProtection(protection, direction, closePrice);
      const positionId = `${account.id}-C${++lastId}`;
      protect(positionId, direction, protection, closePrice);
      const executedPrice = book(account, ticker, quantity, positionId);
      return { account: getCfdSummary(service, account), positionId, executedPrice, quantity };
    });
  service.answer(useCreateCfdMarketQuantityOrder, ({ account, body }) => open(account, body.instrumentCode, body.quantity, body));
  service.answer(useCreateCfdMarketValueOrder, ({ account, body }) =>
    open(account, body.ticker, toQuantity(account, body.ticker, body.value), body),
  );

  const change = (account: Account, id: string, getQuantity: (ticker: string) => number) => {
    const position = getPosition(account, id) ?? refuse('PositionNotFound');
    const { code: ticker, positionId } = position;
    return tradeAtMarket(ticker, () => {
      // The quantity is a signed change and not the new size: -4 on a position of 10 leaves 6. A
      // value is turned into a quantity here, at the price of the moment of the trade.
      const quantity = getQuantity(ticker);
      checkOrder(account, ticker, quantity, position.quantity);
      const executedPrice = book(account, ticker, quantity, positionId);
      return { account: getCfdSummary(service, account), executedPrice };
    });
  };
  service.answer(useModifyCfdPositionQuantity, ({ account, path, body }) => change(account, path.id, () => body.quantity));
  service.answer(useModifyCfdPositionValue, ({ account, path, body }) =>
    change(account, path.humanId, (ticker) => toQuantity(account, ticker, body.value)),
  );

  /** Says at what price it went, or nothing when its market is closed. */
  function close(account: Account, positionId: string, target?: Target): { quantity: number; executedPrice: number } | undefined {
    const position = getPosition(account, positionId);
    if (!position || !isTraded(position.code)) return undefined;
    // Books the opposite of the whole position. The quantity returned is what was held, with its
    // sign.
    return { quantity: position.quantity, executedPrice: book(account, position.code, -position.quantity, positionId, target) };
  }
  service.answer(useCloseCfdPosition, ({ account, path }) => {
    // Checked first because close gives undefined for both reasons, and the customer should learn
    // which one it was.
    if (!getPosition(account, path.id)) refuse('PositionNotFound');
    const closed = close(account, path.id) ?? refuse('MarketClosed');
    return { account: getCfdSummary(service, account), ...closed };
  });
  service.answer(useCloseAllCfdOpenPositions, ({ account, body }) => {
    // One failure doesn't stop the rest: ids that aren't open or whose market is closed are
    // collected and returned.
    const failedClosures = body.positionIds.filter((id) => !close(account, id));
    return { account: getCfdSummary(service, account), failedClosures };
  });

  // Orders that wait for a price

  /** A change that needs no more is always taken. */
  function getMarginOfOrder(account: Account, { ticker, quantity, value = 0, limitPrice, stopPrice }: PendingOrder): number {
    // Reckoned as for a new position at the order's own price, in the same way as checkOrder does
    // for a waiting order. That makes the two margins comparable when the order is changed.
    const targetPrice = limitPrice ?? stopPrice;
    const amount = quantity ?? toQuantity(account, ticker, value, targetPrice);
    return getCosts(account, ticker, getDirection(amount), Math.abs(amount), 0, targetPrice).margin;
  }

  type Waiting = { targetPrice: number; takeProfit?: number; stopLoss?: number; trailingStopDistance?: number };
  function place(account: Account, ticker: string, amount: { quantity: number } | { value: number }, terms: Waiting, id?: string) {
    const { targetPrice, takeProfit: limitPrice, stopLoss: stopPrice, trailingStopDistance: trailingStop } = terms;
    // Used for the checks alone. An order for a value is stored as a value and becomes a quantity
    // again when it is executed.
    const quantity = 'quantity' in amount ? amount.quantity : toQuantity(account, ticker, amount.value, targetPrice);
    const direction = getDirection(quantity);
    checkOrder(account, ticker, quantity, 0, targetPrice, id === undefined ? 0 : getMarginOfOrder(account, findOrder(account, id)));
    const protection = { limitPrice, stopPrice, trailingStop };
    checkProtection(protection, direction, targetPrice);
    // A target that is better than the market waits as a limit, a worse one as a stop. With a
    // price of 100, buying at 95 is a limit and buying at 105 a stop; for selling it is the other
    // way round.
    const isBetter = (direction === 'buy' ? 1 : -1) * (targetPrice - getPrice(ticker, direction)) <= 0;
    const createdAt = id === undefined ? now() : findOrder(account, id).createdAt;
    const order = {
      ...amount,
      id: id ?? `${account.id}-W${++lastId}`,
      ...{ accountId: account.id, ticker, createdAt },
      ...(isBetter ? { type: 'LIMIT', limitPrice: targetPrice } : { type: 'STOP', stopPrice: targetPrice }),
      ...((limitPrice || stopPrice || trailingStop) && { protection }),
    } as PendingOrder;
    // An order that is changed keeps its id and its time of creation and takes the old one's place
    // in a single step, so both are never waiting together.
    service.pendingOrders = [...service.pendingOrders.filter((other) => other.id !== id), order];
    tellOfWaiting(service, account, order);
    return { account: getCfdSummary(service, account) };
  }
  service.answer(useCreateCfdLimitStopQuantityOrder, ({ account, body }) => place(account, body.ticker, { quantity: body.quantity }, body));
  service.answer(useCreateCfdLimitStopValueOrder, ({ account, body }) => place(account, body.ticker, { value: body.value }, body));

  // The account is compared too, so an order of another account is treated as not found.
  const findOrder = (account: Account, id: string): PendingOrder =>
    service.pendingOrders.find((order) => order.id === id && order.accountId === account.id) ?? refuse('OrderNotFound');
  service.answer(useModifyCfdLimitStopQuantityOrder, ({ account, path: { orderId }, body }) =>
    place(account, findOrder(account, orderId).ticker, { quantity: body.quantity }, body, orderId),
  );
  service.answer(useModifyCfdLimitStopValueOrder, ({ account, path: { humanId }, body }) =>
    place(account, findOrder(account, humanId).ticker, { value: body.value }, body, humanId),
  );

  const cancel = (account: Account, isMeant: (id: string) => boolean) => {
    // The filter makes a list of its own, so the loop isn't disturbed when ended orders leave
    // service.pendingOrders.
    const orders = service.pendingOrders.filter(({ accountId, id }) => accountId === account.id && isMeant(id));
    for (const order of orders) endOrder(service, account, order, 'CANCELLED');
    return { account: getCfdSummary(service, account) };
  };
  service.answer(useCancelCfdPendingOrder, ({ account, path }) => {
    cancelOrder(service, account, path.id);
    return { account: getCfdSummary(service, account) };
  });
  service.answer(useCancelAllCfdPendingOrders, ({ account }) => cancel(account, () => true));
  service.answer(useCancelCfdPendingOrders, ({ account, body: { orderIds } }) => {
    // Noted before anything is cancelled; afterwards the cancelled orders would be missing as well
    // and would be reported as failed.
    const waiting = new Set(service.pendingOrders.filter(({ accountId }) => accountId === account.id).map(({ id }) => id));
    return { ...cancel(account, (id) => orderIds.includes(id)), failedToCancelOrderIds: orderIds.filter((id) => !waiting.has(id)) };
  });

  // What prices do

  const getAccounts = () => service.customers.flatMap(({ accounts }) => accounts).filter(({ tradingType }) => tradingType === 'CFD');

  function executeWaiting(account: Account, order: PendingOrder): void {
    const { ticker, limitPrice, stopPrice, protection } = order;
    const sign = Math.sign(order.quantity ?? order.value ?? 0);
    const price = getPrice(ticker, sign < 0 ? 'sell' : 'buy');
    // A limit is reached when the price is as good or better, a stop when it is as bad or worse.
    // Buying with a limit of 95 waits for 95 or less, with a stop of 105 for 105 or more.
    const isReached = limitPrice !== undefined ? sign * (price - limitPrice) <= 0 : sign * (price - (stopPrice ?? Infinity)) >= 0;
    if (!isReached) return;
    const quantity = order.quantity ?? toQuantity(account, ticker, order.value, limitPrice ?? stopPrice);
    // The account may have changed since the order was placed, so the rules are checked again.
    // Nobody is waiting for an answer here: a refusal ends the order and is told as a message.
    try {
      checkOrder(account, ticker, quantity);
    } catch {
      // The money has gone elsewhere.
      endOrder(service, account, order, 'REJECTED');
      return tellOfInstrument(service, account, 'pending-order-cancelled', ticker);
    }
    // Taken off the list before it is booked, so the next price can't execute it a second time.
    service.pendingOrders = service.pendingOrders.filter((other) => other !== order);
    const positionId = `${account.id}-C${++lastId}`;
    const direction = getDirection(quantity);
    // The limit and stop are those given with the order, while a trailing stop starts from the
    // market's price at this moment.
    if (protection) protect(positionId, direction, protection, getPrice(ticker, opposite[direction]));
    const placedAt = order.createdAt;
    const target = limitPrice ? { type: 'LIMIT' as const, price: limitPrice } : { type: 'STOP' as const, price: stopPrice! };
    // The target is kept in the ledger entry, from which the history reads the order's type, its
    // price and when it was placed.
    book(account, ticker, quantity, positionId, { ...target, placedAt });
    tellOfTrade(service, account);
  }

  /** Moves a trailing stop along, and closes what has come to one of its prices. */
  function followProtection(account: Account, positionId: string, quantity: number, closePrice: number): void {
    const protection = protections.get(positionId);
    if (!protection) return;
    const sign = Math.sign(quantity);
    const { limitPrice, stopPrice, trailingStop, trailingStopPrice } = protection;
    if (trailingStop && trailingStopPrice !== undefined) {
      // The stop follows in the position's favour and doesn't go back. With a distance of 5 on a
      // bought position, a price of 103 moves it from 95 to 98, and a fall to 100 leaves it there.
      const moved = closePrice - sign * trailingStop;
      if (sign * (moved - trailingStopPrice) > 0) protection.trailingStopPrice = moved;
    }
    // Of the fixed and the trailing stop, the first one reached is used, the fixed one being
    // looked at first. The limit below takes precedence over both.
    const stop = [stopPrice, protection.trailingStopPrice].find((price) => price !== undefined && sign * (closePrice - price) <= 0);
    if (limitPrice !== undefined && sign * (closePrice - limitPrice) >= 0) {
      closeUnasked(account, positionId, 'cfd-position-closed-by-take-profit', { type: 'LIMIT', price: limitPrice });
    } else if (stop !== undefined) closeUnasked(account, positionId, 'cfd-position-closed-by-stop-loss', { type: 'STOP', price: stop });
  }

  /** Whoever loses a position so hears of it at once, wherever they are. */
  function closeUnasked(account: Account, positionId: string, key: string, target?: Target): void {
    // Read before closing, because the message needs the instrument and the result, which are gone
    // from the open positions afterwards.
    const position = getPosition(account, positionId);
    if (position && close(account, positionId, target)) tellOfInstrument(service, account, key, position.code, position.ppl);
  }

  const calledForMargin = new Set<number>();
  /** Once, until there is enough again. */
  function maybeCallForMargin(account: Account, ticker: string, level: number): void {
    // Reaching the level again clears the mark, so a later fall brings a new message. In between,
    // further prices stay silent.
    if (level >= MARGIN_CALL) calledForMargin.delete(account.id);
    else if (!calledForMargin.has(account.id)) {
      calledForMargin.add(account.id);
      tellOfInstrument(service, account, 'cfd-margin-call', ticker);
    }
  }

  const strategies = new Map<number, string>();
  const getFirstToClose = (account: Account) => {
    const isByResult = strategies.get(account.id) === 'LOWEST_RESULT_FIRST';
    // Positions whose market is closed can't be sold and are passed over. The first is the one
    // with the lowest result or, under any other strategy, the one that ties up the most margin.
    // With nothing to close it is undefined.
    return getPositions(account)
      .filter(({ code }) => isTraded(code))
      .toSorted((a, b) => (isByResult ? a.ppl - b.ppl : (b.margin ?? 0) - (a.margin ?? 0)))[0];
  };

  market.onPrice(({ ticker }) => {
    if (!isTraded(ticker)) return;
    for (const account of getAccounts()) {
      const waiting = service.pendingOrders.filter((order) => order.accountId === account.id && order.ticker === ticker);
      // Waiting orders come first, and holdings are read after them, so a position opened by this
      // price is already followed and counted for margin.
      for (const order of waiting) executeWaiting(account, order);
      const holdings = ledger.holdings(account.id);
      if (holdings.length === 0) calledForMargin.delete(account.id);
      const held = holdings.filter((holding) => holding.ticker === ticker);
      // A bought position is measured at the selling price and a sold one at the buying price, as
      // that is where it would be closed.
      for (const { id, quantity } of held) followProtection(account, id, quantity, getPrice(ticker, quantity > 0 ? 'sell' : 'buy'));
      if (held.length === 0) continue;
      // Read after the protective orders have run, as those may have freed margin. An account
      // without a level counts as 100 and is left in peace.
      const level = getCfdSummary(service, account).cash.indicator ?? 100;
      // One position is closed per price, and the next price looks at the level again. At 20 the
      // first one goes, at 40 the customer is warned, and from 50 on the warning is reset.
      const first = level < STOP_OUT && getFirstToClose(account);
      if (first) closeUnasked(account, first.positionId, 'cfd-position-closed-for-margin');
      else maybeCallForMargin(account, ticker, level);
    }
  });

  // Whose account is near its margin sees what comes of that: their index falls while they look on, to a half at most.
  setInterval(() => {
    const price = getPrice(FALLING, 'sell');
    const isWatched = [...socket.connections].some(({ session: { account } }) => account.start.marginLevel);
    // Each step takes 0.3 percent off, so 1000 becomes 997. It stops at half the listed price and
    // rests while no such customer is connected; unref keeps the timer from holding the process
    // open.
    if (isWatched && price > (getListing(FALLING)?.price ?? 0) / 2) market.movePrice(FALLING, price * 0.997);
  }, 5 * Time.SECOND).unref?.();

  const chargeNight = () => {
    for (const account of getAccounts()) {
      for (const { positionId, code: ticker, quantity, value } of getCfdSummary(service, account).open.items) {
        // Charged on the position's current value, at the rate of its side. The position's id in
        // the entry marks it as a night's fee for the history.
        const cents = round(Math.abs(value ?? 0) * overnightRates[getDirection(quantity)] * 100);
        ledger.write({ accountId: account.id, currency: account.currencyCode, at: now(), kind: 'interest', cents, ticker, positionId });
      }
    }
    // Each night sets the timer for the next one, so the time is worked out afresh and delays
    // don't add up.
    scheduleNight();
  };
  /** At ten in the evening, as the instrument's details say. */
  const scheduleNight = () => {
    // Reckoned in UTC. At 21:00 it waits one hour and at 23:00 it waits 23. At exactly 22:00 the
    // result is 0, which is replaced by a full day so the same night isn't charged twice.
    const untilTen = (22 * Time.HOUR - (now() % Time.DAY) + Time.DAY) % Time.DAY;
    setTimeout(chargeNight, untilTen || Time.DAY).unref?.();
  };
  scheduleNight();

  // The account's terms

  const rollovers = new Map<number, boolean>();
  // Choices are kept by account id in memory, and an account that made none gets the client's
  // defaults.
  service.answer(useGetCfdAccountInfo, ({ account }) => ({
    accountType:
      account.type === 'DEMO' ? ('DEMO_STANDARD' as const) : account.isProfessional ? ('PROFESSIONAL' as const) : ('STANDARD_EU' as const),
    automaticFuturesRollover: rollovers.get(account.id) ?? CfdAccountInfoDefaultsAutomaticFuturesRollover,
    stopOutStrategy: strategies.get(account.id) ?? CfdAccountInfoDefaultsStopOutStrategy,
    predefinedQuantityToFreeFundRatio: 0.1,
  }));
  service.answer(useGetCfdStopOutStrategyValues, () => ({
    stopOutStrategyValues: [CfdAccountInfoDefaultsStopOutStrategy, 'LOWEST_RESULT_FIRST'],
    defaultStopOutStrategy: CfdAccountInfoDefaultsStopOutStrategy,
  }));
  // The strategy stored here is what getFirstToClose reads at the next price. void drops the Map
  // that set returns, so the answer is empty.
  service.answer(useSetCfdStopOutStrategy, ({ account, body }) => void strategies.set(account.id, body.stopOutStrategy));
  service.answer(useSetAutomaticFuturesRollover, ({ account, body }) => void rollovers.set(account.id, body.automaticFuturesRollover));
}
