import type { z } from 'zod';
import type {
  AccountResponseCfdSchema,
  AccountResponseCryptoSchema,
  AccountResponseEquityRawSchema,
} from '@/core/schemas/accountSummaries';
import type { OpenPositionSchema } from '@/core/schemas/openPosition';
import {
  cfdPositionsWsClient,
  cryptoPortfolioWsClient,
  equityPortfolioWsClient,
  getEquityPortfolioWsTickerId,
  splitEquityPortfolioWebSocketRequestByType,
} from '@/core/socket/portfolioRooms';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  useGetCfdAccountTradingData,
  useGetCryptoAccountTradingData,
  useGetEquityAccountTradingData,
} from '@/store/account/accountTradingData';
import type { Account } from '../customers';
import type { PendingOrder } from '../pendingOrders';
import { createRandom } from '../random';
import type { Service, Session } from '../service';
import type { Connection } from '../socket';

type Position = z.input<typeof OpenPositionSchema>;
/** None means all. */
type Tickers = readonly string[] | undefined;

/** What a CFD position takes of its worth. */
const MARGIN_RATE = 0.05;

const add = (amounts: readonly (number | null | undefined)[]) =>
  round(
    amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0),
    2,
  );
const toText = (time: number) => new Date(time).toISOString();

/** Cash, positions and pending orders of every account, from the ledger and the market's prices. */
export function answerPortfolio(service: Service): void {
  const { ledger, market } = service;
  openAccounts(service);

  const getOrders = (account: Account, tickers?: Tickers) =>
    service.pendingOrders.filter(({ accountId, ticker }) => accountId === account.id && (!tickers || tickers.includes(ticker)));

  const getPositions = (account: Account): Position[] =>
    ledger.holdings(account.id).map(({ id, ticker, quantity, averagePrice, openedAt }) => {
      const price = market.getPrice(ticker);
      const value = round(quantity * ((quantity > 0 ? price?.bid : price?.ask) ?? 0), 2);
      const investment = round(quantity * averagePrice, 2);
      const ppl = round(value - investment, 2);
      const created = toText(openedAt);
      const position = { code: ticker, created, positionId: id, humanId: id, ppl, quantity, value, averagePrice: round(averagePrice, 4) };
      if (account.tradingType === 'CFD') {
        return { ...position, margin: round(Math.abs(value) * MARGIN_RATE, 2), fxFee: 0, dividend: 0, interest: 0 };
      }
      const promised = getOrders(account, [ticker]).map((order) => Math.min(0, order.quantity ?? 0));
      return {
        ...position,
        investment,
        sellableQuantity: round(
          promised.reduce((rest, amount) => rest + amount, quantity),
          8,
        ),
        averagePriceConverted: position.averagePrice,
        fxPpl: 0,
        manualValue: value,
        manualPpl: ppl,
        manualInvestment: investment,
        manualOpenTime: created,
      };
    });

  const getReserved = ({ ticker, quantity = 0, value, limitPrice, stopPrice }: PendingOrder) =>
    Math.max(0, value ?? quantity * (limitPrice ?? stopPrice ?? market.getPrice(ticker)?.ask ?? 0));

  /** The cash is the whole account's, whatever else is asked for. */
  function getInvestSummary(account: Account, tickers?: Tickers): z.input<typeof AccountResponseEquityRawSchema> {
    const positions = getPositions(account);
    const blockedForStocks = add(getOrders(account).map(getReserved));
    const stockInvestment = add(positions.map(({ investment }) => investment));
    const ppl = add(positions.map((position) => position.ppl));
    const cash = ledger.cash(account.id);
    const netDeposit = ledger.netDeposit(account.id);
    const orders = getOrders(account, tickers).map(({ id, ticker, createdAt, ...order }) => ({
      ...order,
      orderId: id,
      code: ticker,
      created: toText(createdAt),
      status: 'CONFIRMED',
      filledQuantity: 0,
      filledValue: 0,
      currencyCode: account.currencyCode,
    }));
    return {
      cash: {
        ppl,
        result: add([cash, stockInvestment, -netDeposit]),
        total: add([cash, stockInvestment, ppl]),
        blockedForStocks,
        pieCash: 0,
        stockInvestment,
        investPot: add([cash, -blockedForStocks]),
        spendingPot: 0,
        netDeposit,
      },
      open: { items: positions.filter(({ code }) => !tickers || tickers.includes(code)) },
      orders: { items: orders.filter((order) => order.quantity !== undefined) },
      valueOrders: { items: orders.filter((order) => order.value !== undefined) },
    };
  }

  const getCryptoSummary = (account: Account, tickers?: Tickers) =>
    getInvestSummary(account, tickers) as z.input<typeof AccountResponseCryptoSchema>;

  function getCfdSummary(account: Account, tickers?: Tickers): z.input<typeof AccountResponseCfdSchema> {
    const positions = getPositions(account);
    const total = ledger.cash(account.id);
    const ppl = add(positions.map((position) => position.ppl));
    const margin = add(positions.map((position) => position.margin));
    const free = add([total, ppl, -margin]);
    const indicator = round(Math.max(0, (100 * free) / (total + ppl || 1)));
    return {
      cash: {
        ppl,
        result: add([total, -ledger.netDeposit(account.id)]),
        total,
        margin,
        free,
        indicator,
        fxFee: 0,
        dividend: 0,
        interest: 0,
      },
      open: { items: positions.filter(({ code }) => !tickers || tickers.includes(code)) },
      limitStop: {
        items: getOrders(account, tickers).map(({ id, ticker, createdAt, type, quantity, value, limitPrice, stopPrice }) => ({
          orderId: id,
          humanId: id,
          code: ticker,
          created: toText(createdAt),
          type: type === 'STOP' ? 'STOP' : 'LIMIT',
          quantity,
          value,
          targetPrice: limitPrice ?? stopPrice ?? 0,
        })),
      },
      ifThen: { items: [] },
    };
  }

  const orAll = (tickers: readonly string[]): Tickers => (tickers.length > 0 ? tickers : undefined);
  service.answer(useGetEquityAccountTradingData, ({ account, body }) => getInvestSummary(account, orAll(body)));
  service.answer(useGetCryptoAccountTradingData, ({ account, body }) => getCryptoSummary(account, orAll(body)));
  service.answer(useGetCfdAccountTradingData, ({ account, body }) => getCfdSummary(account, orAll(body)));

  /** One message about these of the tickers that the customer follows; without any it tells of the cash. */
  function tell(connection: Connection<Session>, tickers: readonly string[], isAnswer: boolean): void {
    const { account } = connection.session;
    const request = tickers.map(getEquityPortfolioWsTickerId);
    if (account.tradingType === 'CFD') {
      connection.emit(cfdPositionsWsClient, isAnswer ? 'pos-sync' : 'pos', {
        request: [...tickers],
        data: getCfdSummary(account, tickers),
      });
    } else if (account.tradingType === 'CRYPTO') {
      connection.emit(cryptoPortfolioWsClient, isAnswer ? 'crp-sync' : 'crp', { request, acc: getCryptoSummary(account, tickers) });
    } else {
      connection.emit(equityPortfolioWsClient, isAnswer ? 'eqp-sync' : 'eqp', { request, acc: getInvestSummary(account, tickers) });
    }
  }

  const rooms = [equityPortfolioWsClient, cryptoPortfolioWsClient, cfdPositionsWsClient];
  const getFollowed = (keys: Iterable<string>, { tradingType }: Account) =>
    tradingType === 'CFD' ? [...keys] : splitEquityPortfolioWebSocketRequestByType([...keys]).tickers;
  for (const room of rooms) {
    service.socket.onJoin(room, (connection, keys) => tell(connection, getFollowed(keys, connection.session.account), true));
  }

  const moved = new Set<string>();
  /** Once for all prices of a step. */
  const tellOfMoves = () => {
    for (const connection of service.socket.connections) {
      const { account } = connection.session;
      const joined = rooms.map((room) => connection.getJoined(room)).find(Boolean);
      if (!joined || !ledger.holdings(account.id).some(({ ticker }) => moved.has(ticker))) continue;
      const followed = getFollowed(joined, account).filter((ticker) => moved.has(ticker));
      tell(connection, followed, false);
    }
    moved.clear();
  };
  market.onPrice(({ ticker }) => {
    if (moved.size === 0) queueMicrotask(tellOfMoves);
    moved.add(ticker);
  });
}

/** Writes what each account starts with, bought at prices a little off today's. */
function openAccounts({ customers, ledger, market, pendingOrders, now }: Service): void {
  const random = createRandom(1);
  for (const account of customers.flatMap((customer) => customer.accounts)) {
    const { id: accountId, currencyCode: currency, tradingType } = account;
    const { deposit, holdings = {}, orders = [] } = account.start;
    const at = now() - 90 * Time.DAY;
    if (deposit > 0) {
      ledger.write({ accountId, currency, at, kind: 'deposit', cents: deposit * 100 });
      ledger.write({ accountId, currency, at: at + 30 * Time.DAY, kind: 'interest', cents: round(deposit * 0.15) });
    }
    for (const [index, [ticker, quantity]] of Object.entries(holdings).entries()) {
      const price = round((market.getPrice(ticker)?.ask ?? 0) * (0.85 + random() * 0.2), 4);
      const trade = {
        accountId,
        currency,
        at: at + (index + 1) * Time.HOUR,
        kind: quantity > 0 ? 'buy' : 'sell',
        ticker,
        quantity,
        price,
      } as const;
      if (tradingType === 'CFD') ledger.write({ ...trade, cents: 0, positionId: `${accountId}-P${index + 1}` });
      else ledger.write({ ...trade, cents: -round(price * quantity * 100) });
    }
    for (const [index, order] of orders.entries()) {
      pendingOrders.push({
        ...order,
        id: `${accountId}-O${index + 1}`,
        accountId,
        createdAt: now() - Time.DAY + index * Time.MINUTE,
      } as PendingOrder);
    }
  }
}
