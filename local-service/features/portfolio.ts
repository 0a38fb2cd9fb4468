import { getCurrencyPairsConversionRate } from '@/core/api/sessionCalls';
import {
  cfdPositionsWsClient,
  cryptoPortfolioWsClient,
  equityPortfolioWsClient,
  getEquityPortfolioWsPieDetailsId,
  getEquityPortfolioWsTickerId,
  splitEquityPortfolioWebSocketRequestByType,
} from '@/core/socket/portfolioRooms';
import { uniq } from '@/core/util/collections';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  useGetCfdAccountTradingData,
  useGetCryptoAccountTradingData,
  useGetEquityAccountTradingData,
} from '@/store/account/accountTradingData';
import { type Tickers, getCfdSummary, getCryptoSummary, getInstrumentCurrency, getInvestSummary, getWallets } from '../accountSummaries';
import { convert, getRate } from '../currencies';
import type { Account } from '../customers';
import { followPrices } from '../orders';
import type { PendingOrder } from '../pendingOrders';
import { showPie } from '../pies';
import { createRandom } from '../random';
import type { Service, Session } from '../service';
import type { Connection } from '../socket';

/** Cash, positions and pending orders of every account, from the ledger and the market's prices. */
export function answerPortfolio(service: Service): void {
  const { ledger, market } = service;
  openAccounts(service);
  followPrices(service);

  const orAll = (tickers: readonly string[]): Tickers => (tickers.length > 0 ? tickers : undefined);
  service.answer(useGetEquityAccountTradingData, ({ account, body }) => getInvestSummary(service, account, orAll(body)));
  service.answer(useGetCryptoAccountTradingData, ({ account, body }) => getCryptoSummary(service, account, orAll(body)));
  service.answer(useGetCfdAccountTradingData, ({ account, body }) => getCfdSummary(service, account, orAll(body)));

  service.answer(getCurrencyPairsConversionRate, ({ query }) => {
    const rates: Record<string, Record<string, number>> = {};
    for (const pair of query.getAll('pairs')) {
      const [from, to] = [pair.slice(0, 3), pair.slice(3)];
      (rates[from] ??= {})[to] = getRate(from, to);
    }
    return rates;
  });

  /** Who follows a pie's details hears of its slices too. */
  function getPieUpdates(account: Account, ids: readonly string[]) {
    return uniq(splitEquityPortfolioWebSocketRequestByType(ids).pieIds).flatMap((id) => {
      const pie = service.pies.find((candidate) => candidate.id === id && candidate.accountId === account.id);
      if (!pie) return [];
      const { balanceState, progress, result, dividendDetails, instruments } = showPie(service, account, pie);
      const hasDetails = ids.includes(getEquityPortfolioWsPieDetailsId(id));
      return [{ id, balanceState, progress, result, dividendDetails, instruments: hasDetails ? instruments : undefined }];
    });
  }

  /** One message about these of the tickers and pies that the customer follows; without any it tells of the cash. */
  function tell(connection: Connection<Session>, tickers: readonly string[], isAnswer: boolean, pieIds: readonly string[] = []): void {
    const { account } = connection.session;
    const request = [...tickers.map(getEquityPortfolioWsTickerId), ...pieIds];
    if (account.tradingType === 'CFD') {
      connection.emit(cfdPositionsWsClient, isAnswer ? 'pos-sync' : 'pos', {
        request: [...tickers],
        data: getCfdSummary(service, account, tickers),
      });
    } else if (account.tradingType === 'CRYPTO') {
      connection.emit(cryptoPortfolioWsClient, isAnswer ? 'crp-sync' : 'crp', {
        request,
        acc: getCryptoSummary(service, account, tickers),
      });
    } else {
      const hasWallets = connection.getJoined(equityPortfolioWsClient)?.has('w');
      connection.emit(equityPortfolioWsClient, isAnswer ? 'eqp-sync' : 'eqp', {
        request: hasWallets ? [...request, 'w'] : request,
        acc: { ...getInvestSummary(service, account, tickers), wallets: hasWallets ? getWallets(service, account) : undefined },
        ...(pieIds.length > 0 && { pies: { items: getPieUpdates(account, pieIds) } }),
      });
    }
  }

  const rooms = [equityPortfolioWsClient, cryptoPortfolioWsClient, cfdPositionsWsClient];
  const getFollowed = (keys: Iterable<string>, { tradingType }: Account) =>
    tradingType === 'CFD' ? [...keys] : splitEquityPortfolioWebSocketRequestByType([...keys]).tickers;
  const getFollowedPies = (keys: Iterable<string>) => [...keys].filter((key) => /^pd?-/.test(key));
  for (const room of rooms) {
    service.socket.onJoin(room, (connection, keys) =>
      tell(connection, getFollowed(keys, connection.session.account), true, getFollowedPies(keys)),
    );
  }

  ledger.onWrite(({ accountId, ticker, pieId }) => {
    for (const connection of service.socket.connections) {
      const { account } = connection.session;
      const joined = rooms.map((room) => connection.getJoined(room)).find(Boolean);
      if (account.id !== accountId || !joined) continue;
      // Of an instrument that isn't followed it tells the cash alone.
      tell(
        connection,
        getFollowed(joined, account).filter((followed) => followed === ticker),
        false,
        getFollowedPies(joined).filter((key) => pieId !== undefined && key.endsWith(`-${pieId}`)),
      );
    }
  });

  const moved = new Set<string>();
  /** Once for all prices of a step. */
  const tellOfMoves = () => {
    for (const connection of service.socket.connections) {
      const { account } = connection.session;
      const joined = rooms.map((room) => connection.getJoined(room)).find(Boolean);
      if (!joined || !ledger.holdings(account.id).some(({ ticker }) => moved.has(ticker))) continue;
      // Prices are worked out from the time: the cash counts the newest of all holdings, so all that are followed go with it.
      tell(connection, getFollowed(joined, account), false, getFollowedPies(joined));
    }
    moved.clear();
  };
  market.onPrice(({ ticker }) => {
    if (moved.size === 0) queueMicrotask(tellOfMoves);
    moved.add(ticker);
  });
}

/** Writes what each account starts with, bought at prices a little off today's. */
function openAccounts(service: Service): void {
  const { customers, ledger, market, pendingOrders, now } = service;
  const random = createRandom(1);
  for (const account of customers.flatMap((customer) => customer.accounts)) {
    const { id: accountId, currencyCode: currency, tradingType } = account;
    const { deposit, holdings = {}, orders = [], exchanged = {}, marginLevel } = account.start;
    const at = now() - 90 * Time.DAY;
    if (deposit > 0) {
      ledger.write({ accountId, currency, at, kind: 'deposit', cents: deposit * 100 });
      ledger.write({ accountId, currency, at: at + 30 * Time.DAY, kind: 'interest', cents: round(deposit * 0.15) });
    }
    for (const [target, amount] of Object.entries(exchanged)) {
      const worth = round(convert(amount, target, currency), 2);
      // Less than nothing: that much was sold.
      const conversion =
        amount > 0
          ? { from: currency, sold: worth, fee: 0, rate: getRate(currency, target), to: target, bought: amount }
          : { from: target, sold: -amount, fee: 0, rate: getRate(target, currency), to: currency, bought: -worth };
      const exchange = { accountId, at: at + 31 * Time.DAY, kind: 'exchange', conversion } as const;
      ledger.write({ ...exchange, currency: target, cents: round(amount * 100) });
      ledger.write({ ...exchange, currency, cents: -round(worth * 100) });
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
      else ledger.write({ ...trade, cents: -round(convert(price * quantity, getInstrumentCurrency(ticker), currency) * 100) });
    }
    if (marginLevel) {
      const { margin, total } = getCfdSummary(service, account).cash;
      ledger.write({ accountId, currency, at, kind: 'deposit', cents: round(((margin ?? 0) / (1 - marginLevel / 100) - total) * 100) });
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
