import type { z } from 'zod';
import type {
  AccountResponseCfdSchema,
  AccountResponseCryptoSchema,
  AccountResponseEquityRawSchema,
} from '@/core/schemas/accountSummaries';
import type { OpenPositionSchema } from '@/core/schemas/openPosition';
import type { WalletsByCurrencySchema } from '@/core/schemas/wallets';
import { round } from '@/core/util/rounding';
import { RESULT_FX_FEE, getMarginRate, protections } from './cfdTerms';
import { convert } from './currencies';
import type { Account } from './customers';
import { listings } from './listings';
import { priceOrder } from './orderCosts';
import type { PendingOrder } from './pendingOrders';
import type { Service } from './service';

type Position = z.input<typeof OpenPositionSchema>;
/** None means all. */
export type Tickers = readonly string[] | undefined;

const currencies = new Map(listings.map(({ ticker, currency }) => [ticker, currency]));
export const getInstrumentCurrency = (ticker: string): string => currencies.get(ticker) ?? 'GBP';

/** Only what is exchanged costs something: pence are pounds. */
export function getFxFeeRate({ currencyCode }: Pick<Account, 'currencyCode'>, ticker: string): number {
  const currency = getInstrumentCurrency(ticker);
  return currency === currencyCode || (currency === 'GBX' && currencyCode === 'GBP') ? 0 : RESULT_FX_FEE;
}
/** Of what a CFD has gained or lost. */
export const getResultFxFee = (account: Pick<Account, 'currencyCode'>, ticker: string, result: number): number =>
  Math.abs(result) * getFxFeeRate(account, ticker);

const add = (amounts: readonly (number | null | undefined)[]) =>
  round(
    amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0),
    2,
  );
const toText = (time: number) => new Date(time).toISOString();

type Wanted = Pick<Service, 'ledger' | 'market' | 'pendingOrders' | 'now'>;

const walletsOf = ({ ledger }: Pick<Service, 'ledger'>, { id, currencyCode }: Account) =>
  Object.entries(ledger.wallets(id)).map(([currency, pots]) => {
    const toAccount = (amount: number) => round(convert(amount, currency, currencyCode), 2);
    return { currency, pots, converted: { investPot: toAccount(pots.investPot), spendingPot: toAccount(pots.spendingPot) } };
  });

/** All that it holds, that of its pies too, in its own currency. */
export const getCash = (service: Pick<Service, 'ledger'>, account: Account): number =>
  add([
    ...walletsOf(service, account).flatMap(({ converted }) => [converted.investPot, converted.spendingPot]),
    service.ledger.pieCash(account.id),
  ]);

const getSpendingPot = (service: Pick<Service, 'ledger'>, account: Account): number =>
  add(walletsOf(service, account).map(({ converted }) => converted.spendingPot));

/** Of an account that holds several currencies; its own is always there. What orders will take isn't in them any more. */
export function getWallets(service: Wanted, account: Account): z.input<typeof WalletsByCurrencySchema> {
  const { currencyCode } = account;
  const empty = { investPot: 0, spendingPot: 0 };
  const own = { [currencyCode]: { ...empty, primary: true, converted: { currencyCode, ...empty } } };
  const held = walletsOf(service, account).map(({ currency, pots }) => {
    const orders = getOrders(service, account).filter((order) => (order.currency ?? currencyCode) === currency);
    const investPot = add([pots.investPot, ...orders.map((order) => -getReserved(service, account, order))]);
    const toAccount = (amount: number) => round(convert(amount, currency, currencyCode), 2);
    const converted = { currencyCode, investPot: toAccount(investPot), spendingPot: toAccount(pots.spendingPot) };
    return [currency, { investPot, spendingPot: pots.spendingPot, primary: currency === currencyCode, converted }];
  });
  return { ...own, ...Object.fromEntries(held) };
}

const getOrders = ({ pendingOrders }: Wanted, account: Account, tickers?: Tickers) =>
  pendingOrders.filter(({ accountId, ticker }) => accountId === account.id && (!tickers || tickers.includes(ticker)));

/** The shares that an order to sell will still take; of one by value, at the price of now. */
export function getPromised({ market }: Pick<Service, 'market'>, { currencyCode }: Account, order: PendingOrder): number {
  const { ticker, quantity, value, currency = currencyCode, filledQuantity = 0, filledValue = 0 } = order;
  if (quantity !== undefined) return Math.max(0, filledQuantity - quantity);
  const left = value - filledValue;
  return left < 0 ? priceOrder({ ticker, currency, price: market.getPrice(ticker)?.bid ?? 0 }, { value: left }).quantity : 0;
}

/** Shares that were given away, and can't be sold yet. */
export const getHeldBack = ({ ledger, now }: Pick<Service, 'ledger' | 'now'>, { id }: Account, ticker: string | null) =>
  ledger.entries(id).filter((entry) => entry.ticker === ticker && entry.sellableFrom !== undefined && entry.sellableFrom > now());

/** At which the account counts what it holds. */
export const getShownPrice = ({ getPrice }: Pick<Service['market'], 'getPrice'>, { ignoresExtendedHours }: Account, ticker: string) =>
  getPrice(ticker, { isExtended: !ignoresExtendedHours });

function getPositions(service: Wanted, account: Account): Position[] {
  const { ledger, market } = service;
  return ledger.holdings(account.id).map(({ id, ticker, quantity, averagePrice, openedAt, parts }) => {
    const currency = getInstrumentCurrency(ticker);
    const toAccount = (amount: number) => convert(amount, currency, account.currencyCode);
    // Pies are reckoned with the price of the moment, and their parts must add up.
    const price = account.tradingType === 'CFD' ? market.getToldPrice(ticker) : getShownPrice(market, account, ticker);
    const getValue = (held: number) => round(toAccount(held * ((held > 0 ? price?.bid : price?.ask) ?? 0)), 2);
    // Rounded part by part: pies and what is held by hand add up to the whole.
    const value = add(parts.map((part) => getValue(part.quantity)));
    const paid = toAccount(quantity * averagePrice);
    const investment = account.tradingType === 'CFD' ? round(paid, 2) : add(parts.map((part) => round(part.cost, 2)));
    const ppl = round(value - investment, 2);
    const created = toText(openedAt);
    const position = { code: ticker, created, positionId: id, humanId: id, ppl, quantity, value, averagePrice: round(averagePrice, 4) };
    if (account.tradingType === 'CFD') {
      const nights = ledger.entries(account.id).filter(({ positionId, kind }) => kind === 'interest' && positionId === id);
      const interest = add(nights.map(({ cents }) => cents / 100));
      const margin = round(Math.abs(value) * getMarginRate(account, ticker), 2);
      const fxFee = -round(getResultFxFee(account, ticker, ppl), 2) || 0;
      return { ...position, ppl: round(ppl + fxFee, 2), ...protections.get(id), margin, fxFee, dividend: 0, interest };
    }
    const manual = parts.find(({ pieId }) => pieId === undefined);
    const [manualValue, manualInvestment] = [getValue(manual?.quantity ?? 0), round(manual?.cost ?? 0, 2)];
    const promised = getOrders(service, account, [ticker]).map((order) => -getPromised(service, account, order));
    const heldBack = getHeldBack(service, account, ticker).map((entry) => -(entry.quantity ?? 0));
    return {
      ...position,
      investment,
      sellableQuantity: round(
        [...promised, ...heldBack].reduce((rest, amount) => rest + amount, manual?.quantity ?? 0),
        8,
      ),
      averagePriceConverted: round(toAccount(averagePrice), 4),
      // Rates stand still here. Where nothing was exchanged there's no such part.
      fxPpl: currency === account.currencyCode || (currency === 'GBX' && account.currencyCode === 'GBP') ? null : 0,
      manualValue,
      manualPpl: round(manualValue - manualInvestment, 2),
      manualInvestment,
      manualOpenTime: manual && toText(manual.openedAt),
      autoInvestQuantity: round(quantity - (manual?.quantity ?? 0), 8),
    };
  });
}

/** What a buying order keeps from being spent, in its own currency. */
function getReserved({ market }: Wanted, account: Account, order: PendingOrder): number {
  const { ticker, quantity, value, limitPrice, stopPrice, currency = account.currencyCode, booked = 0 } = order;
  if ((quantity ?? value ?? 0) <= 0) return 0;
  const price = limitPrice ?? stopPrice ?? market.getPrice(ticker)?.ask ?? 0;
  return Math.max(0, round(priceOrder({ ticker, currency, price }, { quantity, value }).total - booked, 2));
}

/** Cash, positions and orders of an Invest, ISA or pension account. The cash is the whole account's, whatever else is asked for. */
export function getInvestSummary(service: Wanted, account: Account, tickers?: Tickers): z.input<typeof AccountResponseEquityRawSchema> {
  const { ledger } = service;
  const positions = getPositions(service, account);
  const blockedForStocks = add(
    getOrders(service, account).map((order) =>
      round(convert(getReserved(service, account, order), order.currency ?? account.currencyCode, account.currencyCode), 2),
    ),
  );
  const stockInvestment = add(positions.map(({ investment }) => investment));
  const ppl = add(positions.map((position) => position.ppl));
  const cash = getCash(service, account);
  const pieCash = ledger.pieCash(account.id);
  const spendingPot = getSpendingPot(service, account);
  const netDeposit = ledger.netDeposit(account);
  const orders = getOrders(service, account, tickers).map(
    ({ id, ticker, createdAt, filledQuantity = 0, filledValue = 0, currency, ...order }) => ({
      ...order,
      orderId: id,
      code: ticker,
      created: toText(createdAt),
      status: 'CONFIRMED',
      filledQuantity,
      filledValue,
      currencyCode: currency ?? account.currencyCode,
    }),
  );
  return {
    cash: {
      ppl,
      result: add([cash, stockInvestment, -netDeposit]),
      total: add([cash, stockInvestment, ppl]),
      blockedForStocks,
      pieCash,
      stockInvestment,
      investPot: add([cash, -pieCash, -spendingPot, -blockedForStocks]),
      spendingPot,
      netDeposit,
    },
    open: { items: positions.filter(({ code }) => !tickers || tickers.includes(code)) },
    orders: { items: orders.filter((order) => order.quantity !== undefined) },
    valueOrders: { items: orders.filter((order) => order.value !== undefined) },
  };
}

export const getCryptoSummary = (service: Wanted, account: Account, tickers?: Tickers) =>
  getInvestSummary(service, account, tickers) as z.input<typeof AccountResponseCryptoSchema>;

const getType = ({ type }: PendingOrder) => (type === 'STOP' ? 'STOP' : 'LIMIT');

const toRecord = ({ id, ticker, createdAt, quantity, value, limitPrice, stopPrice }: PendingOrder) => ({
  orderId: id,
  humanId: id,
  code: ticker,
  created: toText(createdAt),
  quantity,
  value,
  targetPrice: limitPrice ?? stopPrice ?? 0,
});

export function getCfdSummary(service: Wanted, account: Account, tickers?: Tickers): z.input<typeof AccountResponseCfdSchema> {
  const { ledger } = service;
  const positions = getPositions(service, account);
  const orders = getOrders(service, account, tickers);
  const cash = getCash(service, account);
  const ppl = add(positions.map((position) => position.ppl));
  const total = add([cash, ppl]);
  const margin = add(positions.map((position) => position.margin));
  const free = add([total, -margin]);
  const interest = add(positions.map((position) => position.interest));
  const fxFee = add(positions.map((position) => position.fxFee));
  // Nothing is left of an account in debt.
  const indicator = margin ? round(Math.max(0, (100 * free) / Math.max(total, 0.01))) : 100;
  return {
    cash: { ppl, result: add([cash, -ledger.netDeposit(account)]), total, margin, free, indicator, fxFee, dividend: 0, interest },
    open: { items: positions.filter(({ code }) => !tickers || tickers.includes(code)) },
    limitStop: { items: orders.filter(({ protection }) => !protection).map((order) => ({ ...toRecord(order), type: getType(order) })) },
    ifThen: {
      items: orders.flatMap(({ protection, ...order }) => {
        if (!protection) return [];
        const record = toRecord(order);
        const sign = Math.sign(order.quantity ?? order.value ?? 0);
        const toLeg = (name: string, targetPrice: number | undefined) =>
          targetPrice === undefined ? null : { humanId: `${order.id}-${name}`, quantity: order.quantity && -order.quantity, targetPrice };
        const { limitPrice, stopPrice, trailingStop } = protection;
        return {
          ...record,
          type: `TRIGGER-${getType(order)}` as const,
          limit: toLeg('TP', limitPrice),
          stop: toLeg('SL', stopPrice),
          trailingStop: toLeg('TS', trailingStop && record.targetPrice - sign * trailingStop),
        };
      }),
    },
  };
}
