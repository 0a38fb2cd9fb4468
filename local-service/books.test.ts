/*
 * Plays customers against one running local service and checks that its figures agree with each
 * other. A test logs in, opens an account, does something through the same HTTP calls as a client,
 * and reads back summaries, histories and documents. Requests carry no session, so the service
 * itself holds who is logged in and which account is open; calls must therefore run one after
 * another, and an account must be opened before it is asked about. What a test changes stays for
 * the tests after it, and some expected numbers count on that.
 */
import { readFileSync } from 'node:fs';
import { round } from '@/core/util/rounding';
import { delay } from '@/core/util/time';
import { convert } from './currencies';
import { choices } from './questionnaire';
import { type RunningService, startLocalService } from './testing';

// What the service says of an account is asked for as the client asks, and has to agree, whoever it belongs to and whatever they did.

type Money = { amount: number; currency: string };
/**
 * A total that stands above a history list; its key says what was summed.
 */
type Row = { description: { key: string }; value: Money };
/**
 * A record without an amount moved no cash and is left out of the sums, as are those whose effect
 * is INTERNAL.
 */
type HistoryRecord = { amount?: Money; effect: string; result?: Money };
type Account = { id: number; tradingType: string; currencyCode: string; type: 'LIVE' | 'DEMO' };

/**
 * A quarter of a minute before 22:00 UTC, so that a test can wait for what happens to a CFD at
 * that hour. It is also the mark by which waitForRecord tells new records from those that were
 * there at the start.
 */
const clock = '2026-09-15T21:59:45Z';
let service: RunningService;
beforeAll(async () => {
  service = await startLocalService({ clock });
});
afterAll(() => service.stop());

/**
 * The sub-system becomes the first part of the path: LIVE and /rest/x make /live/rest/x. A refusal
 * is thrown with the body of the answer in its message, which is how tests can look for a code
 * such as CustomerCloseOnly.
 */
async function ask<Answer>(method: string, path: string, body?: object, subSystem: Account['type'] = 'LIVE'): Promise<Answer> {
  const headers = { 'Content-Type': 'application/json' };
  const response = await fetch(`${service.url}/${subSystem.toLowerCase()}${path}`, { method, headers, body: body && JSON.stringify(body) });
  // Latin-1 turns each byte into one character, so a PDF comes through as text that patterns can
  // search.
  const text = Buffer.from(await response.arrayBuffer()).toString('latin1');
  if (!response.ok) throw new Error(`${method} ${path}: ${response.status} ${text}`);
  // An empty JSON answer is returned as an empty string, because parsing it would throw. The
  // answer type is the caller's word and isn't checked here.
  return response.headers.get('Content-Type') === 'application/json' && text ? JSON.parse(text) : (text as Answer);
}

/**
 * Leaves the customer logged in at the service and returns their accounts with the live ones
 * first, so a caller that takes the first gets a live one wherever there is one.
 */
async function logIn(email: string): Promise<Account[]> {
  const customer = { username: email, password: 'Practice-1', rememberMe: false, twoFactorAuth: { authenticationCode: '482193' } };
  // A refusal by either sub-system is swallowed, so that the other is still tried.
  for (const subSystem of ['DEMO', 'LIVE'] as const) await ask('POST', '/rest/v1/login/password', customer, subSystem).catch(() => {});
  const subSystem = email.startsWith('finn') ? 'DEMO' : 'LIVE';
  const { liveAccounts, demoAccounts } = await ask<Record<string, Account[]>>('GET', '/rest/v1/accounts', undefined, subSystem);
  return [...liveAccounts!, ...demoAccounts!];
}
/**
 * Makes this the account that later requests are about, in the sub-system it belongs to.
 */
const open = ({ id, type }: Account) => ask('POST', '/rest/v1/login/token', { token: '', accountId: id }, type);

/**
 * Other trading types fall back to the invest summary in audit.
 */
const summaries: Record<string, string> = { CFD: '/rest/trading/v1/cfd/accounts/summary', CRYPTO: '/rest/crypto/v1/accounts/summary' };
/**
 * A missing amount counts as zero. Rounding to two places takes away what binary fractions leave
 * over: 0.1 and 0.2 give 0.3.
 */
const add = (amounts: readonly (number | undefined)[]) =>
  round(
    amounts.reduce<number>((sum, amount = 0) => sum + amount, 0),
    2,
  );

/** What it says of the open account, and where that doesn't agree. */
async function audit({ type, tradingType, currencyCode }: Account) {
  // Keeps to the sub-system of the audited account; without the type, ask would turn to LIVE even
  // for a practice account.
  const get = <Answer>(path: string) => ask<Answer>('GET', path, undefined, type);
  const inAccount = ({ amount, currency }: Money) => convert(amount, currency, currencyCode);
  const { cash } = await ask<{ cash: Record<string, number> }>(
    'POST',
    summaries[tradingType] ?? '/rest/trading/invest/v2/accounts/summary',
    [],
    type,
  );
  // The sums below need the whole history in one answer, hence a high limit instead of paging.
  const { data: records } = await get<{ data: HistoryRecord[] }>('/rest/history/v2/all?limit=100000');
  // One record is enough here, as just the totals above the list are used. Without a header there
  // are no rows, and pick then makes zero of them.
  const sums = async (kind: string) => (await get<{ header?: Row[] }>(`/rest/history/v2/${kind}?limit=1`)).header ?? [];
  const moved = await sums('transactions');
  const pick = (rows: readonly Row[], key: string) =>
    add(rows.filter(({ description }) => description.key === `history.summary.${key}`).map(({ value }) => inAccount(value)));
  // The three are added, not subtracted, so money that leaves has to come with a minus: 1000 in,
  // -200 out and -50 by card make 750.
  const paidIn = add(['in', 'out', 'card'].map((way) => pick(moved, way)));
  const booked = records.filter(({ effect }) => effect !== 'INTERNAL').flatMap(({ amount }) => amount ?? []);
  const trades = (await get<{ data: HistoryRecord[] }>('/rest/history/v2/orders?limit=100000')).data.filter(
    ({ effect }) => effect !== 'INTERNAL',
  );

  const pots = [cash.investPot, cash.spendingPot, cash.blockedForStocks, cash.pieCash];
  // The total of a CFD account includes the open result, which no history has booked yet: a total
  // of 1050 with 50 open leaves 1000. Elsewhere the cash is spread over pots, and those are added.
  const held = tradingType === 'CFD' ? round(cash.total! - cash.ppl!, 2) : add(pots);
  // Each pair is what the service says, then what it should be by other figures. For the result,
  // 600 in cash and 450 in holdings after 1000 paid in make 50. Open gains aren't part of that,
  // since ppl is counted apart from stockInvestment.
  const figures: Record<string, [number, number]> = {
    'cash is what the history adds up to': [held, add(booked.map(inAccount))],
    'the result is what there is, less what was paid in': [cash.result!, round(held + (cash.stockInvestment ?? 0) - paidIn, 2)],
  };
  // The total above each list is held against the sum of its records, both in the currency of the
  // account.
  for (const kind of ['dividends', 'interest']) {
    const own = (await get<{ data: HistoryRecord[] }>(`/rest/history/v2/${kind}?limit=100000`)).data;
    const records = own.flatMap(({ amount, effect }) => (amount && effect !== 'INTERNAL' ? inAccount(amount) : []));
    figures[`the ${kind} add up to what stands above them`] = [pick(await sums(kind), kind), add(records)];
  }
  if (tradingType !== 'CFD') {
    figures['the value is cash and holdings'] = [cash.total!, add([held, cash.stockInvestment, cash.ppl])];
    figures['net deposits are what the history says was paid in'] = [cash.netDeposit!, paidIn];
    // Buying is booked with a minus and selling with a plus, so adding what the remaining shares
    // cost leaves the realised result. Bought for 100, half of it sold for 60 and 50 still
    // invested: -100 + 60 + 50 = 10.
    figures['what was sold brought the results that the history names'] = [
      add([...trades.map(({ amount }) => amount && inAccount(amount)), cash.stockInvestment]),
      pick(await sums('orders'), 'orders'),
    ];
  }
  // Its first line is what was there before, its last one what is there now.
  const statement = await get<string>('/rest/document-central/v1/transactions-statement/transactions.pdf');
  // In a PDF a piece of text is drawn as a string in brackets followed by Tj; this takes the
  // strings from lines that begin with one.
  const lines = [...statement.matchAll(/^\((.*)\) Tj/gm)].map(([, line]) => line!);
  for (const currency of new Set(booked.map((each) => each.currency))) {
    // Takes the number right before the currency at the end of a line, so lines in another
    // currency or without an amount add nothing.
    const read = (from: readonly string[]) =>
      from.flatMap((line) => new RegExp(`(-?[\\d.]+) ${currency}$`).exec(line)?.[1] ?? []).map(Number);
    const isEnd = (line: string) => line.startsWith('Cash at the end');
    // What was there before and each movement have to make the closing line: 100, 50 and -30
    // against 120.
    figures[`the ${currency} of a statement add up`] = [add(read(lines.filter((line) => !isEnd(line)))), add(read(lines.filter(isEnd)))];
  }
  // Written as "not less than" because a figure that is missing turns into NaN, for which any
  // comparison is false; this way it is reported as wrong. The margin leaves room for amounts that
  // were rounded after conversion.
  const wrong = Object.entries(figures).filter(([, [said, right]]) => !(Math.abs(said - right) < 0.03));
  // Both sums are turned into pounds, so that auditAll can add up accounts held in different
  // currencies.
  return {
    paidIn: convert(paidIn, currencyCode, 'GBP'),
    earned: convert(cash.result!, currencyCode, 'GBP'),
    wrong: wrong.map(([name, [said, right]]) => `${tradingType}: ${name}: ${said}, ${right}`),
  };
}

/**
 * One account at a time, because audit reads whichever is open at the service. The last one stays
 * open afterwards, so a caller who wants another has to open it again.
 */
async function auditAll(email: string) {
  const found = [];
  for (const account of await logIn(email)) {
    await open(account);
    found.push(await audit(account));
  }
  return {
    paidIn: add(found.map(({ paidIn }) => paidIn)),
    earned: add(found.map(({ earned }) => earned)),
    wrong: found.flatMap(({ wrong }) => wrong),
  };
}

test('the figures of every customer agree', async () => {
  // The customers are taken from the table in the README: a row counts if its first cell starts
  // with an address at example.com.
  const emails = [...readFileSync('local-service/README.md', 'utf8').matchAll(/^\| (\w+@example\.com)/gm)].map(([, email]) => email!);
  const wrong: Record<string, string[]> = {};
  for (const email of emails) {
    const found = await auditAll(email);
    if (found.wrong.length > 0) wrong[email] = found.wrong;
  }
  // If the table were written differently and no row matched, there would be nothing wrong to find
  // and the next line would pass; this keeps that from happening.
  expect(emails.length).toBeGreaterThan(50);
  expect(wrong).toEqual({});
});

test('a German certificate says what a year has brought, and there is none from before the customer came', async () => {
  await logIn('greta@example.com');
  const path = '/rest/document-central/v3/documents/categories/by-name/ANNUAL_STATEMENT?page=1&pageSize=15';
  const { documents } = await ask<{ documents: { content: string }[] }>('GET', path);
  // The link is cut after /live, since ask puts that part in front again.
  const read = async ({ content }: { content: string }) =>
    [...(await ask<string>('GET', content.split('/live')[1]!)).matchAll(/^\((.*)\) Tj/gm)].map(([, line]) => line);
  // The list has to match as a whole, so a certificate for a further year would fail the test. In
  // the second, 26.375 percent of 55.00 is 14.506, withheld as 14.51; in the first the whole
  // income is exempt and nothing is withheld.
  expect(await Promise.all(documents.map(read))).toEqual([
    ['Name: Greta Hohenstein', 'Income: 110.00 EUR', 'Exempt by your order: 110.00 EUR', 'Tax withheld: 0.00 EUR'],
    ['Name: Greta Hohenstein', 'Income: 55.00 EUR', 'Exempt by your order: 0.00 EUR', 'Tax withheld: 14.51 EUR'],
  ]);
});

/**
 * One thing a customer does, with the change it should make. The act gets the first of their
 * accounts, already open, while the change is measured over all of them.
 */
type Deed = {
  name: string;
  email: string;
  /** What it changes, in pounds, in all the customer's accounts: nothing, or for what is earned whatever prices make of it. */
  paidIn?: number;
  earned?: number;
  act: (account: Account) => Promise<unknown>;
};

const pay = (amount: number, currency: string) =>
  ask('POST', '/rest/v5/payments/adyen/deposit', { amount, currency, paymentMethod: { testCard: '4242' } });
/**
 * A negative quantity sells.
 */
const trade = (instrumentCode: string, quantity: number) =>
  ask('POST', '/rest/public/v2/equity/order', {
    instrumentCode,
    quantity,
    currencyCode: 'GBP',
    orderType: 'MARKET',
    timeValidity: 'GOOD_TILL_CANCEL',
  });
/**
 * The service wants the password confirmed first and hands out a token for that reason, which goes
 * along with the request. The address has to be that of the customer who is logged in.
 */
async function withdraw(email: string, amount: number, currency: string) {
  const reason = 'WITHDRAWAL';
  const { token } = await ask<{ token: string }>('POST', '/rest/authorisation/v1/credentials/verify', {
    username: email,
    password: 'Practice-1',
    reason,
  });
  await ask('POST', '/rest/withdrawals/v9/requests', { amount, currency, token, withdrawMethod: { id: 'bank-6819', providerId: 4 } });
}
/**
 * Cancels whichever request is listed first, so it is called right after the withdrawal that it is
 * meant for.
 */
async function cancelWithdrawal() {
  const [request] = await ask<{ id: string }[]>('GET', '/rest/v4/withdraw/requests?limit=1&offset=0');
  await ask('DELETE', `/rest/v3/withdraw/requests/${request!.id}`);
}
const exchange = (fromCurrency: string, toCurrency: string, fromAmount: number) =>
  ask('PUT', '/rest/v2/payments/currencies/exchange/invest', { fromCurrency, toCurrency, fromAmount });
/**
 * The same amount leaves and arrives, so this suits two accounts in one currency.
 */
const move = (from: number, to: number, amount: number) =>
  ask('POST', '/rest/v2/customer/accounts/move/funds', { accountIdFrom: from, accountIdTo: to, amountFrom: amount, amountTo: amount });

type Orders = { change: number; ticker: string; allShares?: boolean }[];
/** Until its orders have run. */
async function finish(pieId: number): Promise<void> {
  const { action } = await ask<{ action: { progress: number } | null }>('GET', `/rest/autoinvest/v1/bucket-results/${pieId}/with-settings`);
  // No action at all counts as finished, just like a progress of 1. Otherwise it asks again every
  // tenth of a second, with no limit of its own.
  if (action && action.progress < 1) return delay(100).then(() => finish(pieId));
}
/**
 * The service proposes the orders for an amount, and they are sent back unchanged with that
 * amount. Waiting for them matters, as an audit in between would see them half done.
 */
async function invest(pieId: number, amount: number) {
  const path = `/rest/autoinvest/buckets/${pieId}/fund`;
  const { buys } = await ask<{ buys: Orders }>('GET', `${path}?amount=${amount}`);
  await ask('POST', path, { amount, orders: buys });
  await finish(pieId);
}
async function takeOut(pieId: number, amount: number) {
  const path = `/rest/autoinvest/buckets/${pieId}/draw`;
  const { sells } = await ask<{ sells: Orders }>('GET', `${path}?amount=${amount}`);
  await ask('POST', path, { all: false, amount, orders: sells });
  await finish(pieId);
}
/**
 * The first request yields an id, and the second one, sent to that id, comes before the wait for
 * the orders.
 */
async function rebalance(pieId: number) {
  const path = `/rest/autoinvest/buckets/${pieId}/rebalance`;
  const { id } = await ask<{ id: number }>('POST', path);
  await ask('POST', `${path}/${id}`);
  await finish(pieId);
}

const positions = '/rest/v2/trading/open-positions';
/**
 * What is passed as rest comes last and so can add to or replace the defaults, as a stop distance
 * does below.
 */
const openCfd = (quantity: number, rest = {}) =>
  ask<{ positionId: string }>('POST', positions, { instrumentCode: 'GERM40', quantity, targetPrice: 1, ...rest });
/** Until that has happened since the service started. */
async function waitForRecord(key: string): Promise<void> {
  const { data } = await ask<{ data: { date: string; description: { key: string } }[] }>('GET', '/rest/history/v2/all?limit=5');
  // Dates are compared as text, which works because ISO dates in UTC sort by time. Just the latest
  // five records are looked at, so the wait should follow closely on what causes the record.
  const isThere = data.some(({ date, description }) => date > clock && description.key === `history.${key}`);
  if (!isThere) return delay(100).then(() => waitForRecord(key));
}

/**
 * These run in this order against the same service, and some build on earlier ones, as the money
 * moved back to the ISA does. Expected changes are in pounds: 1000 dollars at 1.29 are 775.19.
 */
const deeds: Deed[] = [
  { name: 'pays in pounds', email: 'ada@example.com', paidIn: 50, earned: 0, act: () => pay(50, 'GBP') },
  { name: 'pays in dollars', email: 'juno@example.com', paidIn: 1000 / 1.29, earned: 0, act: () => pay(1000, 'USD') },
  {
    name: 'withdraws dollars',
    email: 'juno@example.com',
    paidIn: -500 / 1.29,
    earned: 0,
    act: () => withdraw('juno@example.com', 500, 'USD'),
  },
  { name: 'exchanges', email: 'juno@example.com', earned: -0.15, act: () => exchange('GBP', 'USD', 100) },
  { name: 'moves money out of an ISA', email: 'theo@example.com', earned: 0, act: () => move(14101, 14102, 2500) },
  { name: 'moves it back', email: 'theo@example.com', earned: 0, act: () => move(14102, 14101, 1000) },
  { name: 'buys', email: 'ada@example.com', earned: 0, act: () => trade('ALDR_EQ', 7) },
  { name: 'buys in two parts', email: 'ada@example.com', earned: 0, act: () => trade('CDNC_EQ', 0.37).then(() => delay(3500)) },
  {
    name: 'sells bit by bit',
    email: 'ada@example.com',
    act: async () => {
      // Each sale is awaited before the next. Forty sales of 0.15 make 6 shares, enough for a
      // rounding error in each to grow beyond what the audit lets pass: half a penny every time
      // would be 0.20.
      for (let index = 0; index < 40; index++) await trade('HLCN_EQ', -0.15);
    },
  },
  { name: 'puts money into a pie', email: 'ada@example.com', earned: 0, act: () => invest(1011, 100) },
  { name: 'takes some out', email: 'ada@example.com', act: () => takeOut(1011, 150) },
  { name: 'rebalances a pie', email: 'ada@example.com', act: () => rebalance(1012) },
  {
    name: 'pays by card',
    email: 'bea@example.com',
    paidIn: -20,
    earned: 0.1,
    // The customer's number is that of the account without its last two digits: 14101 belongs to
    // 141.
    act: ({ id }) => ask('POST', '/control/card-payment', { customerId: Math.floor(id / 100), amount: 20 }),
  },
  {
    name: 'moves cash to the card',
    email: 'bea@example.com',
    earned: 0,
    // Both pots are part of the cash that audit adds up, so neither what was paid in nor what was
    // earned may change.
    act: () => ask('POST', '/rest/spending-pots/v1/transfers', { fromPot: 'INVEST', toPot: 'SPENDING', amount: 100, currencyCode: 'GBP' }),
  },
  {
    name: 'is rewarded',
    email: 'juno@example.com',
    earned: 10,
    // A reward counts as earned, not as paid in, though no trade brought it.
    act: () => ask('POST', '/rest/v4/voucher-claims', { promoCode: 'TENNER' }),
  },
  {
    name: 'closes a CFD, a part at first',
    email: 'falk@example.com',
    // The negative quantity closes half of the position, and the DELETE closes what is left.
    act: async () => {
      const { positionId } = await openCfd(0.2);
      await ask('POST', `${positions}/${positionId}`, { quantity: -0.1, targetPrice: 1 });
      await ask('DELETE', `${positions}/close/${positionId}`);
    },
  },
  {
    name: 'closes one in another currency, bit by bit',
    email: 'bruno@example.com',
    // The price is set between opening and closing, so that there is a result in dollars to
    // convert, once for 0.7 and once for the remaining 1.3. How much it is depends on the price at
    // opening, so just the agreement is checked.
    act: async () => {
      const { positionId } = await ask<{ positionId: string }>('POST', positions, { instrumentCode: 'GOLD', quantity: 2, targetPrice: 1 });
      await service.control('price', { ticker: 'GOLD', price: 2500 });
      await ask('POST', `${positions}/${positionId}`, { quantity: -0.7, targetPrice: 1 });
      await ask('DELETE', `${positions}/close/${positionId}`);
    },
  },
  {
    name: 'cancels a withdrawal from among their coins',
    email: 'cleo@example.com',
    paidIn: 0,
    earned: 0,
    // The deposits above the coin history must read the same afterwards: a withdrawal that came
    // back is not a new deposit.
    act: async ({ currencyCode }) => {
      const read = async () => (await ask<{ header: Row[] }>('POST', '/rest/crypto-history/v1/search?limit=1', {})).header;
      const getDeposits = async () => (await read()).find(({ description }) => description.key === 'history.summary.DEPOSIT');
      const before = await getDeposits();
      await withdraw('cleo@example.com', 1000, currencyCode);
      await cancelWithdrawal();
      expect(await getDeposits()).toEqual(before);
    },
  },
  {
    name: 'cancels a withdrawal',
    email: 'falk@example.com',
    paidIn: 0,
    earned: 0,
    act: async () => {
      const read = () =>
        ask<{ data: { notes: string | null }[]; positiveSum: number; negativeSum: number }>(
          'GET',
          '/rest/reports/transactions?page=1&perPage=1',
        );
      // Everything in the answer but the records is kept, to be compared once the withdrawal has
      // gone and come back. The sums must be as before, although the latest record is now a new
      // one.
      const { data, ...sums } = await read();
      await withdraw('falk@example.com', 1000, 'EUR');
      await cancelWithdrawal();
      expect(data).toHaveLength(1);
      expect(await read()).toMatchObject({ ...sums, data: [{ notes: 'Withdrawal came back' }] });
    },
  },
  {
    name: 'is stopped out of one',
    email: 'falk@example.com',
    act: async () => {
      await openCfd(0.2, { stopDistance: 400 });
      // Has to lie more than the stop distance of 400 below the opening price, or the position
      // would stay open and the wait would not end.
      await service.control('price', { ticker: 'GERM40', price: 17_000 });
      await waitForRecord('record.sold');
      expect(await ask('GET', '/rest/reports/orders?page=1&perPage=1')).toMatchObject({ data: [{ type: 'STOP' }] });
    },
  },
  {
    name: 'has held one at ten in the evening',
    email: 'bruno@example.com',
    // Opens nothing itself and relies on a position that the customer already holds. If earlier
    // tests took the service past the hour, the record may be there at once.
    act: () => waitForRecord('cfd.type.OVERNIGHT_INTEREST'),
  },
];

test.each(deeds)('they agree once a customer $name', async ({ email, paidIn = 0, earned, act }) => {
  const before = await auditAll(email);
  // The audit has left the last account open, so the customer logs in again and the first one is
  // opened for the act.
  const [account] = (await logIn(email)) as [Account];
  await open(account);
  await act(account);
  const after = await auditAll(email);
  expect(after.wrong).toEqual([]);
  // One decimal place means a difference of less than 0.05, which allows for conversion into
  // pounds.
  expect(after.paidIn - before.paidIn).toBeCloseTo(paidIn, 1);
  const change = after.earned - before.earned;
  // Without an expected amount the change is compared with itself, which always holds for a
  // number; such a deed is judged by the agreement of the figures above.
  expect(change).toBeCloseTo(earned ?? change, 1);
});

test.each(['ada', 'hana', 'juno'])('the file with all that %s did adds up to the cash', async (name) => {
  const [account] = (await logIn(`${name}@example.com`)) as [Account];
  await open(account);
  const reports = '/rest/v1/report-exports';
  // All four kinds are needed: with one left out, the amounts in the file could not add up to the
  // cash.
  const dataIncluded = { includeOrders: true, includeDividends: true, includeTransactions: true, includeInterest: true };
  await ask('POST', reports, { timeFrom: '2000-01-01T00:00:00Z', timeTo: '2100-01-01T00:00:00Z', reportFormat: 'CSV', dataIncluded });
  // The report has no link until its file is made, so this asks again every 200 milliseconds.
  const findFile = async (): Promise<string> => {
    const [report] = await ask<{ downloadLink?: string }[]>('GET', reports);
    return report?.downloadLink ?? delay(200).then(findFile);
  };
  // The link is a full address, while ask wants a path without the sub-system.
  const file = await ask<string>('GET', new URL(await findFile()).pathname.replace('/live', ''));
  // Reads the end of each CSV line: an amount, an empty column, a currency of three letters and
  // one more word before the carriage return. A line that ends in ",-12.50,,GBP,X" gives -12.5
  // pounds. The heading has no number there and falls out.
  const amounts = [...file.matchAll(/,(-?[\d.]+),,([A-Z]{3}),\w+\r$/gm)].map(([, amount, currency]) =>
    convert(Number(amount), currency!, account.currencyCode),
  );
  const { cash } = await ask<{ cash: Record<string, number> }>('POST', '/rest/trading/invest/v2/accounts/summary', []);
  // Makes sure that the pattern still fits the file, rather than comparing a sum of nothing.
  expect(amounts.length).toBeGreaterThan(5);
  expect(add(amounts)).toBeCloseTo(add([cash.investPot, cash.spendingPot, cash.blockedForStocks, cash.pieCash]), 1);
});

test('a code for a higher rate that somebody uses while practising counts for their real money', async () => {
  const accounts = await logIn('ada@example.com');
  const [account, practice] = ['LIVE', 'DEMO'].map((wanted) => accounts.find(({ type }) => type === wanted)!) as [Account, Account];
  await open(practice);
  await ask('POST', '/rest/v4/voucher-claims', { promoCode: 'RATEUP' }, 'DEMO');
  // The code was claimed in the practice account; from here on the live one is asked.
  await open(account);
  const { promoInterest } = await ask<{ promoInterest?: object }>('GET', '/rest/cash-interest/v6/info?currency=GBP');
  expect(promoInterest).toMatchObject({ promoRate: 0.055 });
});

test('what has left an ISA may go back there, and adds nothing to what the year allows', async () => {
  await logIn('theo@example.com');
  const ofCashIsa = async () => {
    const { used, replaceable, totalIsaRemaining } = await ask<Record<string, Record<string, number>>>('GET', '/rest/v1/isa-allowance');
    return [used!.CASH_ISA, replaceable!.CASH_ISA, totalIsaRemaining];
  };
  // Of what he had taken out at first, and moved to and fro above.
  expect(await ofCashIsa()).toEqual([8500, 2700, 11_500]);
  // Of these 3000, 2700 take the place of what had left and use up nothing; the other 300 are new.
  // So 8500 used becomes 8800, and 11,500 remaining becomes 11,200, with the two still making
  // 20,000.
  await move(14102, 14101, 3000);
  expect(await ofCashIsa()).toEqual([8800, 0, 11_200]);
});

test('who opens a CFD and closes it at once has paid the spread alone', async () => {
  const [account] = (await logIn('bruno@example.com')) as [Account];
  await open(account);
  for (const [ticker, currency] of Object.entries({ GOLD: 'USD', GERM40: 'GBP', MERI100: 'GBP' })) {
    // Customers are told of that price, and it moves on.
    await service.control('price', { ticker, price: { GOLD: 2400, GERM40: 18_000, MERI100: 7600 }[ticker] });
    await delay(600);
    type Opened = { positionId: string; executedPrice: number; account: { open: { items: { positionId: string; value: number }[] } } };
    const opened = await ask<Opened>('POST', positions, { instrumentCode: ticker, quantity: 1, targetPrice: 1 });
    const { value } = opened.account.open.items.find(({ positionId }) => positionId === opened.positionId)!;
    // One unit is worth 0.08 percent less than was paid for it as soon as it is open: bought at
    // 2400, it stands at 2398.08. The price is converted first, because the value is in the
    // currency of the account.
    expect(value / convert(opened.executedPrice, currency, account.currencyCode)).toBeCloseTo(1 - 0.0008, 4);
    await ask('DELETE', `${positions}/close/${opened.positionId}`);
  }
});

test('a history goes on naming a pie that is deleted', async () => {
  const [account] = (await logIn('ada@example.com')) as [Account];
  await open(account);
  const path = '/rest/autoinvest/buckets/1013';
  await ask('POST', `${path}/fund`, { amount: 20, orders: [] });
  // The pie is emptied before it is deleted. The history is read after that, when the name can no
  // longer be looked up in the pie itself.
  await ask('POST', `${path}/draw`, { all: true });
  await ask('DELETE', path);
  const { data } = await ask<{ data: { heading: object }[] }>('GET', '/rest/history/v2/all?limit=1');
  expect(data[0]!.heading).toMatchObject({ context: { name: 'Someday' } });
});

test('a practice account that starts anew is paid for nothing of before', async () => {
  const practice = (await logIn('ada@example.com')).find(({ type }) => type === 'DEMO')!;
  await open(practice);
  const plan = {
    recurringPayment: { amount: 100, paymentPeriodicity: 'MONTH', executionDayOfMonth: 28, paymentProvider: 'DEMO' },
    ...{ endDate: '2040-01-01', autoInvestDistributionType: 'BY_TARGETS', goal: 5000, initialInvestment: 200 },
  };
  await ask('POST', '/rest/autoinvest/buckets', { name: 'Trial', instrumentShares: { WRLD_EQ: 1 }, ...plan }, 'DEMO');
  // Sent right after the pie was made, so that its first investment is still under way when the
  // account starts anew.
  await ask('POST', '/rest/v1/customers/accounts/reset', { amount: 1000, currencyCode: 'USD' }, 'DEMO');
  // Its orders would have run by then.
  await delay(1000);
  const get = (path: string) => ask<object[]>('GET', path, undefined, 'DEMO');
  // The pie itself is still listed, but without anything in it or anything pending.
  expect(await get('/rest/autoinvest/bucket-results/with-settings')).toMatchObject([
    { action: null, result: { cash: 0, priceAvgValue: 0 } },
  ]);
  const { data } = (await get('/rest/history/v2/all?limit=100')) as unknown as { data: HistoryRecord[] };
  // An array has to match in length too, so the new starting money is the one record left.
  expect(data).toMatchObject([{ amount: { amount: 1000, currency: 'USD' } }]);
  expect(await get('/rest/recurring-payments/v3/payments')).toEqual([]);
});

test('shares that an order has been promised don’t go into a pie', async () => {
  const [account] = (await logIn('ada@example.com')) as [Account];
  await open(account);
  const all = [{ ticker: 'HLCN_EQ', allShares: true, quantityChange: 0, share: 1 }];
  // The code of the refusal is found in the message because ask puts the body of the answer there.
  await expect(ask('POST', '/rest/autoinvest/buckets/1012/import', all)).rejects.toThrow('SellingEquityNotOwned');
});

test('who has shown their documents is active once they have paid in', async () => {
  const [account] = (await logIn('jett@example.com')) as [Account];
  await open(account);
  const getStatus = async () => (await ask<{ status: string }>('GET', '/rest/v1/activation-state')).status;
  const before = await getStatus();
  await pay(50, 'GBP');
  expect([before, await getStatus()]).toEqual(['PENDING_ACTIVATION', 'ACTIVE']);
});

test('who wants no risk opens nothing new, in none of their accounts', async () => {
  const accounts = await logIn('lena@example.com');
  const questionKey = 'risk-tolerance-invest';
  // The id is looked up by the key of the answer, so the test doesn't depend on how answers are
  // numbered.
  const { id: answerId } = choices[questionKey]!.find(({ key }) => key === 'low')!;
  await ask('PUT', '/rest/customers/v1/financial-details?dealer=KORAUK', { answers: [{ questionKey, answerId }] });
  const coins = { ticker: 'NOVA', currencyCode: 'GBP', orderType: 'MARKET', timeValidity: 'GOOD_TILL_CANCEL', value: 20 };
  // Keyed by trading type and wrapped in functions, so that an order isn't sent until the loop has
  // opened the account it belongs to.
  const orders = {
    EQUITY: () => trade('ALDR_EQ', 1),
    CFD: () => openCfd(0.1),
    CRYPTO: () => ask('POST', '/rest/crypto/v1/value-order', coins),
  };
  for (const [kind, order] of Object.entries(orders)) {
    await open(accounts.find(({ tradingType }) => tradingType === kind)!);
    await expect(order()).rejects.toThrow('CustomerCloseOnly');
  }
  // A pie may still be made, since that alone buys nothing; it is putting money into it that must
  // be refused.
  await open(accounts.find(({ tradingType }) => tradingType === 'EQUITY')!);
  const { id } = await ask<{ id: number }>('POST', '/rest/autoinvest/buckets', { name: 'Later', instrumentShares: { ALDR_EQ: 1 } });
  await expect(invest(id, 20)).rejects.toThrow('CustomerCloseOnly');
});

const signatureDataUrl = `data:image/png;base64,${'A'.repeat(200)}`;

test('nobody closes accounts that a withdrawal under review or a transfer may still come back to', async () => {
  const close = () => ask('DELETE', '/rest/customers/deactivate');
  await logIn('nora@example.com');
  await withdraw('nora@example.com', 3000, 'GBP');
  await expect(close()).rejects.toThrow('DeactivationNotPossible');

  const [account] = (await logIn('ansel@example.com')) as [Account];
  await open(account);
  const wanted = { externalBrokerId: 2, externalBrokerClientId: 'X1', stocks: [{ ticker: 'ALDR_EQ', quantity: 2 }], signatureDataUrl };
  const { id } = await ask<{ id: number }>('POST', '/rest/v2/portfolio-transfers/inbound', wanted);
  await expect(close()).rejects.toThrow('DeactivationNotPossible');
  await ask('PUT', `/rest/portfolio-transfers/${id}/status/cancel`);
  // The same request that was refused before the transfer was cancelled now has to succeed; ask
  // would throw otherwise.
  await close();
});

test('what leaves for another broker is what is held when the customer signs', async () => {
  const [account] = (await logIn('ragna@example.com')) as [Account];
  await open(account);
  const transfers = await ask<{ id: number }[]>('GET', '/rest/portfolio-transfers');
  const path = `/rest/v2/portfolio-transfers/${transfers[0]!.id}`;
  const getTickers = async () => (await ask<{ instruments: { ticker: string }[] }>('GET', path)).instruments.map(({ ticker }) => ticker);
  const before = await getTickers();
  await trade('ALDR_EQ', 1);
  // Until consent is given, the transfer follows the holdings, so a share bought now joins the
  // list at its end.
  expect(await getTickers()).toEqual([...before, 'ALDR_EQ']);
  await ask('PUT', `${path}/accept-consent`, { signatureDataUrl });
  await trade('CDNC_EQ', 1);
  // Bought after signing, the second share must stay out of the list.
  expect(await getTickers()).toEqual([...before, 'ALDR_EQ']);
});

test('a practice account that starts anew is called for margin as at first', async () => {
  await logIn('bruno@example.com');
  await ask('POST', '/rest/v1/customers/practice-accounts', { tradingType: 'CFD' }, 'DEMO');
  const countCalls = async () =>
    (await ask<{ key: string }[]>('GET', '/rest/notifications', undefined, 'DEMO')).filter(({ key }) => key === 'cfd-margin-call').length;
  // Notifications outlive the reset, so the count goes from 1 to 2. If the service still took the
  // customer for warned after starting anew, it would stay at 1 in the second round.
  for (const calls of [1, 2]) {
    await service.control('price', { ticker: 'GERM40', price: 18_000 });
    await ask('POST', positions, { instrumentCode: 'GERM40', quantity: 35, targetPrice: 1 }, 'DEMO');
    await service.control('price', { ticker: 'GERM40', price: 18_000 });
    expect(await countCalls()).toBe(calls);
    await ask('POST', '/rest/v1/customers/accounts/reset', { amount: 50_000, currencyCode: 'GBP' }, 'DEMO');
    await service.control('price', { ticker: 'GOLD', price: 2400 });
  }
});

test('who comes after somebody has left gets none of their numbers, and so none of their past', async () => {
  // Logs in with the token from the registration, so that the request to leave that follows
  // concerns this new customer.
  const signUp = async (email: string) => {
    const body = { email, password: 'Practice-1', residenceCountryCode: 'GB', account: { tradingType: 'EQUITY' } };
    const { loginToken, accountId } = await ask<{ loginToken: string; accountId: number }>('POST', '/rest/v2/account-registration', body);
    await ask('POST', '/rest/v1/login/token', { token: loginToken, accountId });
    return accountId;
  };
  const first = await signUp('first@example.com');
  await ask('DELETE', '/rest/customers/deactivate');
  // A number taken from how many customers there are would come round again here, as one has left
  // in between.
  expect(await signUp('second@example.com')).not.toBe(first);
});
