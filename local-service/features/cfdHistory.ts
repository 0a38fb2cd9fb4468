/*
 * Answers requests for the past of CFD accounts by reading the ledger back, and first writes the
 * past of two sample customers. Trades, nights and dividends go through readCfdSteps and come out
 * as positions, orders or fees, while interest on cash, transactions and taxes are read from the
 * ledger entries directly. Amounts are cents in the ledger and become currency units on the way
 * out, mostly through sum. An account may have an earlier one behind it, which requests reach
 * through getAccount or find. The sample entries are written as soon as answerCfdHistory runs,
 * before its handlers are registered.
 */
import type { z } from 'zod';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  useGetCfdHistoryDealerMigration,
  useGetCfdHistoryDividendDetails,
  useGetCfdHistoryDividends,
  useGetCfdHistoryInterestOnCashData,
  useGetCfdHistoryInterestOnCashDetails,
  useGetCfdHistoryOrderDetails,
  useGetCfdHistoryOrders,
  useGetCfdHistoryOvernightHoldingFeeDetails,
  useGetCfdHistoryOvernightHoldingFees,
  useGetCfdHistoryPosition,
  useGetCfdHistoryPositions,
  useGetCfdHistoryTaxesData,
  useGetCfdHistoryTaxesTotal,
  useGetCfdHistoryTransactions,
  useGetCfdPositionHistory,
} from '@/features/history/cfdHistoryEndpoints';
import type {
  CfdHistoryDividendSchema,
  CfdHistoryOrderSchema,
  CfdHistoryOvernightHoldingFeeResponseSchema,
  CfdHistoryPositionSchema,
  CfdHistoryTransactionsResponseSchema,
} from '@/features/history/cfdHistorySchemas';
import { getInstrumentCurrency } from '../accountSummaries';
import { type CfdStep, readCfdSteps } from '../cfdRecords';
import { overnightRates } from '../cfdTerms';
import { getRate } from '../currencies';
import type { Account, Customer } from '../customers';
import { getTaxRate } from '../incomeTax';
import type { LedgerEntry } from '../ledger';
import { createNewcomer } from '../newcomers';
import { Refusal, type Service } from '../service';
import { writeCfdHistory } from '../startingCfdHistory';

type Position = z.input<typeof CfdHistoryPositionSchema>;
type Order = z.input<typeof CfdHistoryOrderSchema>;
type Dividend = z.input<typeof CfdHistoryDividendSchema>;
type Fee = z.input<typeof CfdHistoryOvernightHoldingFeeResponseSchema>['data'][number];
type Transaction = z.input<typeof CfdHistoryTransactionsResponseSchema>['data'][number];

/**
 * Takes cents and gives currency units, so callers must not divide again. A missing amount counts
 * as 0: 1250 and undefined give 12.5, and an empty list gives 0.
 */
const sum = <Item>(items: readonly Item[], getCents: (item: Item) => number | undefined): number =>
  items.reduce((total, item) => total + (getCents(item) ?? 0), 0) / 100;
/**
 * These texts are in UTC and of one format, so comparing them as strings also compares the times;
 * getOrders sorts by them.
 */
const toText = (at: number) => new Date(at).toISOString();
/** What one of the instrument's currency is in the account's. */
const getFxRate = (ticker: string, { currencyCode }: Account) => {
  // Undefined means that no conversion is needed. Whoever divides by the rate has to put 1 in its
  // place.
  const currency = getInstrumentCurrency(ticker);
  return currency === currencyCode ? undefined : getRate(currency, currencyCode);
};
/**
 * Entries of the same moment are ordered by id, the higher first, which keeps pages and cursors
 * stable. The list passed in isn't changed.
 */
const newestFirst = <Item extends { at: number; id: number }>(items: readonly Item[]): Item[] =>
  items.toSorted((a, b) => b.at - a.at || b.id - a.id);

/** As many as are wanted, and further ones of the last one's time: the next page goes on from there. */
function cut<Item extends { at: number }>(items: readonly Item[], limit: number): Item[] {
  // With a limit of 2 and the times 9, 7, 7, 5 this returns three items. The next request asks for
  // what is older than 7, so the second 7 would be lost if the page ended after two.
  let end = limit;
  while (items[end] && items[end]!.at === items[end - 1]?.at) end++;
  return items.slice(0, end);
}

/** The history of CFD accounts: each movement of the ledger is a result, a night, a dividend, interest on cash or a transaction. */
export function answerCfdHistory(service: Service): void {
  const { ledger, now } = service;

  // Who has one

  const daysSince = (date: string) => Math.floor((now() - Date.parse(date)) / Time.DAY);
  const bruno = service.customers.find(({ firstName }) => firstName === 'Bruno')!;
  const brunos = bruno.accounts[0]!;
  /** By the account in which the customer goes on, the one from before. */
  const migrated = new Map<number, Account>([[brunos.id, { ...brunos, id: brunos.id + 50, currencyCode: 'EUR' }]]);
  const since = daysSince(brunos.createdDate);
  // Both ranges count days back from now. If the current account is 200 days old, the earlier one
  // gets days 600 to 201 and the current one days 200 to 1, so the two don't overlap.
  writeCfdHistory(service, migrated.get(brunos.id)!, { seed: 1, from: since + 400, to: since + 1 });
  // This total is in cents: the nights below are added to it, and its negative becomes the payment
  // further down.
  let earned = writeCfdHistory(service, brunos, { seed: 2, from: since, to: 1 });
  // The nights of what he still holds.
  for (const { id: positionId, ticker, quantity, averagePrice, openedAt } of ledger.holdings(brunos.id)) {
    // Starts at 22:00 UTC on the day of opening and goes on a day at a time up to now. A position
    // opened at 23:00 skips that first evening and pays from the next one.
    for (let at = Math.floor(openedAt / Time.DAY) * Time.DAY + 22 * Time.HOUR; at < now(); at += Time.DAY) {
      if (at < openedAt) continue;
      // The rate applies to the value at the opening price and depends on the side held. Ten units
      // at 50 with a rate of -0.0002 come to -10 cents, a cost.
      const cents = round(Math.abs(quantity) * averagePrice * overnightRates[quantity < 0 ? 'sell' : 'buy'] * 100);
      // The positionId makes this a night's fee; interest without one is read as interest on cash.
      ledger.write({ accountId: brunos.id, currency: brunos.currencyCode, at, kind: 'interest', cents, ticker, positionId });
      earned += cents;
    }
  }
  // He took out what he had won.
  const paidOut = { accountId: brunos.id, currency: brunos.currencyCode, at: now() - 30 * Time.HOUR, cents: -earned };
  // The entry cancels what was earned. A gain of 5000 cents is booked as a withdrawal of -5000, a
  // loss of 5000 as a deposit of 5000.
  ledger.write({ ...paidOut, kind: earned > 0 ? 'withdrawal' : 'deposit' });

  const falk = createNewcomer(131, 'Falk', 'Winter', 'CFD', { dealer: 'ZELVDE', countryCode: 'DE' });
  falk.accounts[0]!.currencyCode = 'EUR';
  service.customers.push(falk);
  writeCfdHistory(service, falk.accounts[0]!, { seed: 3, from: 120, to: 1, taxRate: getTaxRate(falk) });

  // An account with nothing before it answers undefined. The migration is dated to the creation of
  // the current account.
  service.answer(useGetCfdHistoryDealerMigration, ({ account }) => {
    const before = migrated.get(account.id);
    return before && { accountId: before.id, migrationDateTime: account.createdDate, currencyCode: before.currencyCode };
  });

  /** The current account, or the one from before that is asked for. */
  function getAccount(account: Account, query: URLSearchParams): Account {
    // An id is accepted just when it belongs to the account that came before this very one. Where
    // there is none, the comparison with undefined fails too and the request is refused.
    const wanted = query.get('migratedAccountId');
    if (wanted === null) return account;
    const before = migrated.get(account.id);
    if (before?.id !== Number(wanted)) throw new Refusal(403, { code: 'WrongAccount' });
    return before;
  }
  // The empty array stands for an account without a predecessor and disappears in flat, so the
  // list holds accounts alone.
  const getAccounts = ({ accounts }: Customer) => accounts.flatMap((account) => [account, migrated.get(account.id) ?? []].flat());

  function paginate<Item>(items: readonly Item[], query: URLSearchParams): { data: Item[]; nextPage?: number } {
    // Pages count from 1. Of 45 items at 20 a page, page 2 holds items 20 to 39 and names page 3,
    // which holds the last five and names no further page.
    const [page, size] = [Number(query.get('page')), Number(query.get('perPage'))];
    return { data: items.slice((page - 1) * size, page * size), nextPage: page * size < items.length ? page + 1 : undefined };
  }

  // Positions

  type Closing = CfdStep & { closing: NonNullable<CfdStep['closing']> };
  // Partial closings count as well, so one position can appear here several times.
  const getClosings = (account: Account) =>
    readCfdSteps(ledger.entries(account.id)).filter((step): step is Closing => step.closing !== undefined);
  /** All closings of each position that is closed. */
  function getWholePositions(account: Account): Closing[][] {
    const positions = new Map<string, Closing[]>();
    for (const closing of getClosings(account)) {
      // The id alone isn't enough: a trade larger than the position closes it and opens the rest
      // under the same id. The opening time tells those lives apart.
      const key = `${closing.entry.positionId} ${closing.openedAt}`;
      positions.set(key, [...(positions.get(key) ?? []), closing]);
    }
    // Closings are collected in ledger order, so the last one shows whether the position has
    // ended. One that was merely reduced is left out here.
    return [...positions.values()].filter((closings) => closings.at(-1)!.type === 'closed');
  }

  function toPosition(account: Account, closings: readonly Closing[], isWhole: boolean): Position {
    // The closings must belong to one position, oldest first, and there must be at least one. The
    // last gives the record its time, its id and its event type.
    const last = closings.at(-1)!;
    const { entry, direction, openedAt } = last;
    const { positionId = '', ticker = '', id, at } = entry;
    // Rounding removes what adding fractions leaves behind: 0.1 and 0.2 become 0.3.
    const quantity = round(
      closings.reduce((total, { closing }) => total + closing.quantity, 0),
      8,
    );
    // Prices are weighted by the quantity closed at each: 2 units at 10 and 1 unit at 13 give 11.
    const average = (getPrice: (closing: Closing) => number) =>
      round(closings.reduce((total, closing) => total + getPrice(closing) * closing.closing.quantity, 0) / quantity, 5);
    const [fxFee, tax] = [sum(closings, (closing) => closing.entry.fxFee), sum(closings, (closing) => closing.entry.tax)];
    // The ledger holds what is left after fee and tax, so the results before them are found by
    // adding back. With 80.50 booked, a fee of 0.50 and tax of 19, the result is 99.50 after the
    // fee and 100 before it. Interest and dividends have entries of their own and are added to the
    // net result.
    const booked = sum(closings, (closing) => closing.entry.cents);
    const [interest, dividend] = [sum(closings, ({ closing }) => closing.interest), sum(closings, ({ closing }) => closing.dividend)];
    const rate = getFxRate(ticker, account);
    return {
      orderNumber: { id: positionId, name: positionId },
      ...{ code: ticker, direction, quantity, price: average(({ openPrice }) => openPrice) },
      closePrice: average((closing) => closing.entry.price ?? 0),
      eventNumber: isWhole ? {} : { id: String(id), name: `${positionId}-${id}` },
      eventType: last.type === 'closed' ? 'closed' : 'modified',
      ...{ time: toText(at), openingTime: toText(openedAt), instrumentToAccountConversionRate: rate },
      ...{ fxFee: -fxFee, incomeTaxes: tax || undefined },
      realisedProfitLossAccountCurrency: round(booked + fxFee + tax, 2),
      resultAfterFxFeeAccountCurrency: round(booked + tax, 2),
      ...{ interestAccountCurrency: interest, dividendAccountCurrency: dividend },
      netResultAccountCurrency: round(booked + interest + dividend, 2),
    };
  }

  service.answer(useGetCfdHistoryPositions, ({ account: current, query }) => {
    const account = getAccount(current, query);
    const isWhole = query.get('eventType') === 'closed';
    // For closed positions, all closings of one are merged into a single record; otherwise each
    // closing becomes a record of its own. Both forms are lists of closings, so sorting and
    // toPosition treat them alike.
    const positions = isWhole ? getWholePositions(account) : getClosings(account).map((closing) => [closing]);
    const records = positions
      .toSorted((a, b) => b.at(-1)!.entry.at - a.at(-1)!.entry.at || b.at(-1)!.entry.id - a.at(-1)!.entry.id)
      .map((closings) => toPosition(account, closings, isWhole));
    // The total covers the whole list and not just the page. The results are already in currency
    // units, hence the factor of 100 that sum takes out again.
    return {
      ...paginate(records, query),
      sum: round(
        sum(records, ({ resultAfterFxFeeAccountCurrency }) => Number(resultAfterFxFeeAccountCurrency) * 100),
        2,
      ),
    };
  });

  service.answer(useGetCfdHistoryPosition, ({ account: current, path, query }) => {
    const account = getAccount(current, query);
    const eventId = query.get('eventId');
    // An event id picks that one closing. Without it the whole position is meant, and findLast
    // takes the latest life of an id that was used more than once. Finding nothing gives an empty
    // list or undefined, and both end in the refusal below.
    const closings = eventId
      ? getClosings(account).filter(({ entry }) => String(entry.id) === eventId)
      : getWholePositions(account).findLast(([first]) => first!.entry.positionId === path.id);
    if (!closings?.length) throw new Refusal(404, { code: 'PositionNotFound' });
    return toPosition(account, closings, !eventId);
  });

  service.answer(useGetCfdPositionHistory, ({ account: current, path, query }) => {
    // A missing or unreadable cursor parses to NaN, which becomes Infinity, so the newest steps
    // come first.
    const before = Date.parse(query.get('fromExclusive') ?? '') || Infinity;
    // The entry's time is copied to the top of the step because cut compares it there.
    const steps = readCfdSteps(ledger.entries(getAccount(current, query).id))
      .filter(({ entry }) => entry.positionId === path.positionId && entry.at < before)
      .map((step) => ({ ...step, at: step.entry.at }))
      .toReversed();
    // Steps without a quantity, such as a night, show their amount and no direction. A trade shows
    // an amount just when it closes something, as an opening brings no result.
    return cut(steps, Number(query.get('limit'))).map(({ entry: { id, at, quantity, price, cents }, type, closing }) => ({
      ...{ id: String(id), type, time: toText(at), price },
      ...(quantity && { direction: quantity < 0 ? ('sell' as const) : ('buy' as const), quantity: Math.abs(quantity) }),
      ...((closing || !quantity) && { amount: cents / 100 }),
    }));
  });

  // Orders

  const toOrder = (account: Account, step: CfdStep): Order => {
    // An entry without a target was a market order: its target price is the executed one, and it
    // counts as created when it was executed.
    const { id, at, ticker = '', quantity = 0, price = 0, target } = step.entry;
    const result = step.closing && toPosition(account, [step as Closing], false);
    return {
      orderNumber: { id: `O${id}`, name: `O${id}` },
      ...{ code: ticker, direction: quantity < 0 ? 'sell' : 'buy', quantity: Math.abs(quantity), currency: account.currencyCode },
      ...{ targetPrice: target?.price ?? price, executedPrice: price, type: target?.type ?? 'MARKET', status: 'EXECUTED', commission: 0 },
      ...{ dateCreated: toText(target?.placedAt ?? at), dateModified: toText(at) },
      ...(result && {
        realisedProfitLossAccountCurrency: result.realisedProfitLossAccountCurrency,
        resultAfterFxFeeAccountCurrency: result.resultAfterFxFeeAccountCurrency,
        fxFeeAccountCurrency: result.fxFee,
        interestAccountCurrency: result.interestAccountCurrency,
        dividendAccountCurrency: result.dividendAccountCurrency,
        taxesAccountCurrency: result.incomeTaxes,
        netResultAccountCurrency: result.netResultAccountCurrency,
      }),
    };
  };
  const getOrders = (account: Account): Order[] => {
    // Entries without a quantity are no trades and so no orders. Orders that ended without being
    // executed aren't in the ledger and are added from service.endedOrders.
    const executed = readCfdSteps(ledger.entries(account.id)).filter(({ entry }) => entry.quantity);
    const ended = service.endedOrders
      .filter(({ accountId }) => accountId === account.id)
      .map((order): Order => {
        // An order is for a quantity or for a value, and the sign of whichever it has gives the
        // direction. The answer carries the absolute amount and leaves the other one undefined.
        const { id, ticker: code, quantity, value, limitPrice, stopPrice, type, status, createdAt, endedAt } = order;
        return {
          ...{ orderNumber: { id, name: id }, code, type, status, currency: account.currencyCode, commission: 0 },
          ...{ direction: (quantity ?? value ?? 0) < 0 ? 'sell' : 'buy', targetPrice: limitPrice ?? stopPrice ?? 0 },
          ...{ quantity: quantity && Math.abs(quantity), value: value && Math.abs(value) },
          ...{ dateCreated: toText(createdAt), dateModified: toText(endedAt) },
        };
      });
    // Sorting keeps the order of equal times, so the executed ones are reversed first: of two at
    // the same moment, the later booked comes first.
    return [...executed.toReversed().map((step) => toOrder(account, step)), ...ended].toSorted((a, b) =>
      b.dateModified.localeCompare(a.dateModified),
    );
  };
  service.answer(useGetCfdHistoryOrders, ({ account, query }) => paginate(getOrders(getAccount(account, query)), query));

  // Details are asked for by id alone, so the customer's accounts are searched in turn, the
  // earlier ones included. The first record found wins, and finding none is a 404.
  const find = <Record>(customer: Customer, getRecord: (account: Account) => Record | undefined): Record => {
    for (const account of getAccounts(customer)) {
      const record = getRecord(account);
      if (record) return record;
    }
    throw new Refusal(404, { code: 'RecordNotFound' });
  };
  service.answer(useGetCfdHistoryOrderDetails, ({ customer, path }) =>
    find(customer, (account) => getOrders(account).find(({ orderNumber }) => orderNumber.id === path.id)),
  );

  // Dividends and nights

  const getSteps = (account: Account, type: CfdStep['type']) =>
    readCfdSteps(ledger.entries(account.id))
      .filter((step) => step.type === type)
      .toReversed();
  const toDividend = (account: Account, { entry, direction, held }: CfdStep): Dividend => {
    const { id, at, ticker = '', cents, tax = 0, positionId } = entry;
    const exchangeRate = getFxRate(ticker, account);
    // Adding the tax gives the gross amount, and dividing by the rate leads back to the
    // instrument's currency. With 850 cents, 150 of tax and a rate of 0.8 that is 10 / 0.8 = 12.5;
    // for 50 units held, 0.25 each.
    const gross = (cents + tax) / 100 / (exchangeRate ?? 1);
    return {
      ...{ id: String(id), positionId, transactionTime: toText(at), exDate: toText(at - Time.DAY).slice(0, 10), positionSize: held },
      ...{ direction, adjustmentRateGross: round(Math.abs(gross / held), 4), totalAdjustmentGross: round(gross, 2) },
      ...{ totalNet: cents / 100, incomeTaxes: tax ? tax / 100 : undefined, exchangeRate, code: ticker },
    };
  };
  service.answer(useGetCfdHistoryDividends, ({ account: current, query }) => {
    const account = getAccount(current, query);
    const steps = getSteps(account, 'dividend');
    const { data, nextPage } = paginate(steps, query);
    return { data: data.map((step) => toDividend(account, step)), nextPage, sum: sum(steps, ({ entry }) => entry.cents) };
  });
  service.answer(useGetCfdHistoryDividendDetails, ({ customer, path }) =>
    find(customer, (account) => {
      const step = getSteps(account, 'dividend').find(({ entry }) => String(entry.id) === path.id);
      return step && toDividend(account, step);
    }),
  );

  // With tax withheld, gross, net and tax are given separately; without it there is a single
  // interest amount.
  const toFee = ({ entry: { id, at, ticker = '', cents, tax, positionId = '' }, direction, held }: CfdStep): Fee => ({
    ...{ id: String(id), orderNumber: { id: positionId, name: positionId }, code: ticker, direction, quantity: held, time: toText(at) },
    ...(tax ? { interestGross: (cents + tax) / 100, interestNet: cents / 100, incomeTaxes: tax / 100 } : { interest: cents / 100 }),
  });
  service.answer(useGetCfdHistoryOvernightHoldingFees, ({ account, query }) => {
    const steps = getSteps(getAccount(account, query), 'interest');
    const { data, nextPage } = paginate(steps, query);
    return { data: data.map(toFee), nextPage, sum: sum(steps, ({ entry }) => entry.cents) };
  });
  service.answer(useGetCfdHistoryOvernightHoldingFeeDetails, ({ customer, path }) =>
    find(customer, (account) => {
      const step = getSteps(account, 'interest').find(({ entry }) => String(entry.id) === path.id);
      // Undefined tells find to go on with the next account.
      if (!step) return undefined;
      const { entry, direction, held } = step;
      const { ticker = '', cents, tax = 0, at, positionId = '' } = entry;
      const fxRate = getFxRate(ticker, account);
      const total = (cents + tax) / 100 / (fxRate ?? 1);
      // The numeric id is made of the digits of the position's id: 131-C7 becomes 1317.
      return {
        ...{ positionId: Number(positionId.replace(/\D/g, '')), displayId: positionId, ticker, timeCreated: toText(at), direction },
        ...{ positionSize: held, incomeTaxes: tax ? tax / 100 : undefined, rateInstrumentCurrency: round(total / held, 4), fxRate },
        ...{ totalInterestInstrumentCurrency: round(total, 2), totalInterestAccountCurrency: cents / 100 },
      };
    }),
  );

  // Cash

  const isInterestOnCash = ({ kind, positionId }: LedgerEntry) => kind === 'interest' && positionId === undefined;
  const getInterest = (account: Account) => newestFirst(ledger.entries(account.id).filter(isInterestOnCash));
  // The tax rate is the tax's part of the gross: 25 of tax on 75 paid out gives 0.25. A tax of 0
  // skips the division, which would fail on an entry of 0.
  const toInterest = ({ id, at, cents, tax = 0, currency }: LedgerEntry) => ({
    ...{ id: String(id), executionDate: at, interestGrossAmount: (cents + tax) / 100, interestNetAmount: cents / 100, currency },
    ...{ description: '', taxRate: tax && round(tax / (cents + tax), 4), withholdTax: tax / 100 },
  });
  service.answer(useGetCfdHistoryInterestOnCashData, ({ account, query }) => {
    const all = getInterest(account);
    const rest = all.filter(({ at }) => at < Number(query.get('olderThan') ?? Infinity));
    // The cursor is a time and excludes it, so cut has to keep entries of the same time together.
    const page = cut(rest, Number(query.get('limit')));
    return { interests: page.map(toInterest), hasNext: page.length < rest.length, sum: sum(all, ({ cents }) => cents) };
  });
  service.answer(useGetCfdHistoryInterestOnCashDetails, ({ customer, path }) =>
    find(customer, (account) =>
      getInterest(account)
        .map(toInterest)
        .find(({ id }) => id === path.id),
    ),
  );

  const toTransaction = (customer: Customer, entry: LedgerEntry): Transaction => {
    const { id, at, cents, kind, otherAccountId } = entry;
    const other = customer.accounts.find((account) => account.id === otherAccountId);
    // A withdrawal is booked as a negative amount, so a positive one is money that returned.
    const notes = kind === 'withdrawal' && cents > 0 ? 'Withdrawal came back' : null;
    return {
      ...{ id: String(id), time: toText(at), type: kind.toUpperCase(), notes, transactionId: `T${id}`, fee: false },
      transferContext: other ? { accountId: other.id, tradingType: other.tradingType } : null,
      ...{ direction: cents < 0 ? 'negative' : 'positive', sum: Math.abs(cents) / 100 },
    };
  };
  service.answer(useGetCfdHistoryTransactions, ({ account, customer, query }) => {
    const entries = ledger.entries(getAccount(account, query).id);
    // What belongs to a position is shown under positions, orders, nights or dividends; what
    // remains besides interest on cash is money moved in or out.
    const all = newestFirst(entries.filter((entry) => entry.positionId === undefined && !isInterestOnCash(entry)));
    const { data, nextPage } = paginate(all, query);
    // A withdrawal of -5000 cents and its return of 5000 cancel out in negativeSum and leave
    // positiveSum alone. Both totals cover all pages.
    return {
      ...{ data: data.map((entry) => toTransaction(customer, entry)), nextPage },
      // What was cancelled was never paid out.
      positiveSum: sum(all, ({ cents, kind }) => (kind === 'withdrawal' ? 0 : Math.max(0, cents))),
      negativeSum: sum(all, ({ cents, kind }) => (kind === 'withdrawal' ? -cents : Math.max(0, -cents))),
    };
  });

  // Taxes

  const getTaxed = (account: Account) => newestFirst(ledger.entries(account.id).filter(({ tax }) => tax));
  const getTaxType = ({ kind, positionId }: LedgerEntry) =>
    kind === 'dividend'
      ? 'DIVIDEND_ADJUSTMENT'
      : kind !== 'interest'
        ? 'CFD_ORDER'
        : positionId
          ? 'OVERNIGHT_INTEREST'
          : 'INTEREST_ON_CASH';
  service.answer(useGetCfdHistoryTaxesData, ({ account, query }) => {
    const [time, id] = [Date.parse(query.get('dateTimeCursor') ?? ''), Number(query.get('idCursor'))];
    // The cursor follows the order of newestFirst. After an entry with id 7, the next page goes on
    // with lower ids of the same time and then with older entries. Without a cursor the time is
    // NaN and nothing is skipped.
    const rest = getTaxed(account).filter((entry) => Number.isNaN(time) || entry.at < time || (entry.at === time && entry.id < id));
    return rest.slice(0, Number(query.get('limit'))).map((entry) => {
      const { ticker: code, tax = 0, currency, at, quantity } = entry;
      const type = getTaxType(entry);
      // The prefix O matches the order numbers of toOrder, so the income's id can be used to ask
      // for the order's details.
      return {
        ...{ incomeId: type === 'CFD_ORDER' ? `O${entry.id}` : String(entry.id), taxEventId: entry.id, type, amount: -tax / 100 },
        ...{ currency, time: toText(at), code, quantity: quantity && Math.abs(quantity) },
        direction: quantity ? (quantity < 0 ? ('sell' as const) : ('buy' as const)) : undefined,
      };
    });
  });
  service.answer(useGetCfdHistoryTaxesTotal, ({ account }) => ({
    totalAmount: -sum(getTaxed(account), ({ tax }) => tax),
    currency: account.currencyCode,
  }));
}
