/*
 * Builds an account's history from two sources: movements in the ledger, and orders that ended
 * without being carried out in full. readHistory turns both into items that carry a finished
 * record along with the movement or order behind it, newest first. getSummary adds up the items of
 * one kind and relies on that order, while getDetails goes back to the movement or order to lay
 * out a single item. Texts are passed on as keys with values, not as sentences. Ledger amounts
 * come in cents and are divided by 100 on the way out.
 */
import type { z } from 'zod';
import { round } from '@/core/util/rounding';
import type {
  EquityHistoryRecordSchema,
  HistoryDetailsResponseSchema,
  HistoryLocalizedTextSchema,
  HistorySummaryRowSchema,
} from '@/features/history/historyRecords';
import { getCardBook, isIncoming } from './cardPayments';
import { convert, getRate } from './currencies';
import type { Account } from './customers';
import { type LedgerEntry, getPaidInBy } from './ledger';
import { getListing } from './listings';
import { type Movement, readMovements } from './movements';
import type { EndedOrder } from './pendingOrders';
import { writeMethodName } from './savedMethods';
import type { Service } from './service';
import { getWithdrawals } from './withdrawalRequests';

/**
 * The input side of each schema is used, since these objects are what a schema is given, before it
 * fills in defaults or transforms anything.
 */
type Text = z.input<typeof HistoryLocalizedTextSchema>;
/**
 * This hides TypeScript's built-in Record type throughout the module.
 */
type Record = z.input<typeof EquityHistoryRecordSchema>;
type Details = z.input<typeof HistoryDetailsResponseSchema>;
type DetailsRow = NonNullable<Details['sections'][number]['rows']>[number];

export type RecordType = 'orders' | 'dividends' | 'interest' | 'transactions';
export const recordTypes: readonly RecordType[] = ['orders', 'dividends', 'transactions', 'interest'];

/** What happened, or was wanted and didn't. */
export type HistoryItem = { id: number; at: number; type: RecordType; record: Record } & (
  | { movement: Movement; order?: undefined }
  | { order: EndedOrder; movement?: undefined }
);

const text = (key: string, context?: Text['context'], colour?: string): Text => ({
  key: `history.${key}`,
  context,
  ...(colour && { meta: { colour, uppercase: false, multiline: true } }),
});
const money = (amount: number, currency: string) => ({ amount: round(amount, 2), currency });
/**
 * Deleted pies are searched too, so that old movements keep the name of their pie. An unknown id
 * gives an empty name.
 */
const getPieName = ({ pies, deletedPies }: Service, pieId?: number): string =>
  [...pies, ...deletedPies].find(({ id }) => id === pieId)?.settings.name ?? '';
const getName = (ticker = '') => getListing(ticker)?.fullName ?? ticker;
const name = (ticker?: string) => text('record.name', { name: getName(ticker) });

/** Pence are written as pounds. */
const price = (ticker: string, value: number) => {
  // 1234 in GBX becomes 12.34 in GBP. A ticker without a listing is taken to be priced in pounds.
  const { currency = 'GBP' } = getListing(ticker) ?? {};
  return currency === 'GBX' ? { price: value / 100, currency: 'GBP' } : { price: value, currency };
};

/**
 * A kind that isn't listed here counts as 'transactions' in toItem, so a new kind of earning needs
 * an entry to reach its own list.
 */
const typesByKind: Partial<{ [Kind in LedgerEntry['kind']]: RecordType }> = {
  buy: 'orders',
  sell: 'orders',
  dividend: 'dividends',
  interest: 'interest',
  lending: 'interest',
};

const asset = (picture: string, badge?: string) => ({
  avatar: { type: 'asset', name: picture } as const,
  badge: badge === undefined ? undefined : { name: badge },
});

/** What has become of it by now, in the words of the page of requests. One that was there when the service started has arrived. */
const getWithdrawalState = (account: Account, { id }: LedgerEntry): Text | undefined => {
  // Requests carry their id as a string and the ledger as a number, hence the conversion. Without
  // a matching request the result is undefined, and describe falls back to its general words for a
  // withdrawal.
  const request = getWithdrawals(account).find((each) => each.id === String(id));
  return request && { key: `withdrawal.request-status.${request.status}` };
};

/**
 * What describe may return: the visible parts, plus any other field of the record that is to
 * replace the one toItem has set.
 */
type Look = Pick<Record, 'heading' | 'description' | 'avatar' | 'badge'> & Partial<Record>;

/**
 * Chooses words and pictures by the kind of the movement's first entry. The second entry exists
 * when something moved within the account, and it supplies the pie if the first names none.
 */
function describe(service: Service, account: Account, { entries: [entry, other], held, result }: Movement): Look {
  const { kind, ticker = '', quantity = 0, cents, currency, pieId = other?.pieId } = entry;
  const comes = cents > 0;
  const byInstrument = { heading: name(ticker), avatar: { type: 'instrument', ticker } as const };
  const moved = (record: string) => ({
    heading: text(`record.${record}`),
    description: text(`record.${record}.${comes ? 'in' : 'out'}`, { currency }),
    ...asset('money_yellow', comes ? 'arrow_in' : 'arrow_out'),
  });
  // Interest and dividends tied to a position need words of their own. This has to come before the
  // switch, whose cases would present them as interest on cash or as a dividend on shares held.
  if (entry.positionId && (kind === 'interest' || kind === 'dividend')) {
    const type = kind === 'interest' ? 'OVERNIGHT_INTEREST' : 'DIVIDEND_ADJUSTMENT';
    return { ...byInstrument, description: text(`cfd.type.${type}`), effect: 'EARNED' };
  }
  switch (kind) {
    case 'buy':
    case 'sell':
      // The price is rounded to the listing's digits while still in its own unit, and pence become
      // pounds afterwards: 1234.567 GBX with two digits is 1234.57, then 12.3457 GBP. The result
      // is added only where the movement has one, and getSummary adds up just those.
      return {
        ...byInstrument,
        description: text(kind === 'buy' ? 'record.bought' : 'record.sold', {
          quantity: { quantity: round(Math.abs(quantity), 4) },
          price: price(ticker, round(entry.price ?? 0, getListing(ticker)?.digitsPrecision ?? 2)),
        }),
        ...(result !== undefined && { result: money(result, account.currencyCode) }),
      };
    case 'dividend':
      return {
        ...byInstrument,
        description: held > 0 ? text('record.dividend.shares', { quantity: { quantity: round(held, 2) } }) : text('record.dividend'),
        badge: { name: 'logo_dividend' },
        effect: 'EARNED',
      };
    case 'interest':
      return {
        heading: text('record.interest'),
        description: text('record.interest.on', { currency }),
        ...asset('interest_on_cash'),
        effect: 'EARNED',
      };
    case 'lending':
      return { heading: text('record.lending'), description: text('record.lending.in'), ...asset('lending_interest'), effect: 'EARNED' };
    case 'cashback': {
      // The moment of creation is the sole link between the entry and its cashback, so the two
      // times must agree to the millisecond. If none is found, the record opens nothing.
      const cashback = getCardBook(service, account).cashbacks.find((each) => Date.parse(each.timeCreated) === entry.at);
      return {
        heading: text('record.cashback'),
        description: text('record.cashback.in'),
        ...asset('money_yellow', 'arrow_in'),
        effect: 'EARNED',
        opens: cashback && { type: 'cashback', cashbackId: cashback.id },
      };
    }
    case 'card': {
      // A payment can be booked when it was made or when it was updated, so either time will do,
      // and currency and amount must agree too. Rounding matters because a product such as 1.1 *
      // 100 isn't exactly 110 in floating point.
      const payment = getCardBook(service, account).payments.find(
        (each) =>
          [Date.parse(each.timeCreated), each.updatedAt].includes(entry.at) &&
          each.currencyCode === currency &&
          round(each.amount * 100) === Math.abs(cents),
      );
      // Without a payment there is no merchant to name and nothing to open, so the record keeps
      // the general card heading and picture.
      if (!payment) return { ...moved('card'), description: text('record.card.price') };
      // Money that flows the way the payment does reads 'in' or 'out'. Money that comes in for an
      // outgoing payment was 'returned', and money that leaves for an incoming one was
      // 'taken-back'.
      return {
        heading: text('record.name', { name: payment.merchant.name }),
        description: text(`record.card.${comes === isIncoming(payment) ? (comes ? 'in' : 'out') : comes ? 'returned' : 'taken-back'}`),
        avatar: { type: 'merchant', name: payment.merchant.category },
        opens: { type: 'card-transaction', transactionId: payment.id },
      };
    }
    case 'pie': {
      // The direction is told from the pie's side. If the first entry is -5000 without a pie and
      // the second +5000 with one, the second decides, and the text is 'record.pie.in'.
      const ofPie = other && entry.pieId === undefined ? other : entry;
      const title = text('record.name', { name: getPieName(service, pieId) });
      if (!ticker)
        return { heading: title, description: text(ofPie.cents > 0 ? 'record.pie.in' : 'record.pie.out'), ...asset('zelvio_brand') };
      return { ...byInstrument, description: text('record.pie.shares', { quantity: { quantity: Math.abs(quantity) } }) };
    }
    case 'pot':
      // With two entries, the second one's pot decides the wording; anything but 'spending' reads
      // as a move to investing.
      return {
        heading: text('record.pot'),
        description: text((other ?? entry).pot === 'spending' ? 'record.pot.spend' : 'record.pot.invest'),
        ...asset('money_yellow'),
      };
    case 'transfer': {
      // This other is the account at the far end and hides the second entry from above. All
      // customers are searched, and if no account has the id, the description is left undefined.
      const other = service.customers.flatMap(({ accounts }) => accounts).find(({ id }) => id === entry.otherAccountId);
      return {
        ...moved(kind),
        heading: text(comes ? 'record.transfer.in' : 'record.transfer.out'),
        description: other && { key: `Account.${other.tradingType}` },
      };
    }
    case 'tax-relief':
      return { ...moved('tax-relief'), description: text('record.tax-relief.in') };
    case 'withdrawal':
      // Money that left shows how its request stands. Money that came in under this kind keeps the
      // 'in' text from moved.
      return { ...moved(kind), ...(!comes && { description: getWithdrawalState(account, entry) ?? text('record.withdrawal.out') }) };
    default:
      // The kind becomes part of the text key, so a new one that lands here needs
      // 'history.record.' texts for its heading, '.in' and '.out'.
      return moved(kind);
  }
}

const toItem = (service: Service, account: Account, movement: Movement): HistoryItem => {
  const { id, at, entries } = movement;
  const [{ kind, cents, currency }, other] = entries;
  const type = typesByKind[kind] ?? 'transactions';
  // A movement with two entries stays within the account, so its amount loses its sign: -5000
  // cents shows as 50, but as -50 when it stands alone. Zero cents give no amount at all. What
  // describe returns is spread last, so its effect, such as 'EARNED', replaces the one set here.
  return {
    id,
    at,
    type,
    movement,
    record: {
      date: new Date(at).toISOString(),
      detailsPath: `${type}/${id}`,
      status: 'COMPLETED',
      effect: other ? 'INTERNAL' : 'MOVED',
      amount: cents === 0 ? undefined : money((other ? Math.abs(cents) : cents) / 100, currency),
      ...describe(service, account, movement),
    },
  };
};

/** They have numbers of their own, beyond those of the ledger. */
const ENDED = 1e9;

/**
 * The id and path come from the order's index in service.endedOrders. They stay valid only while
 * that list keeps its order, and ledger ids have to stay below ENDED.
 */
function toEndedItem(account: Account, order: EndedOrder, index: number): HistoryItem {
  const {
    ticker,
    quantity,
    value,
    filledQuantity = 0,
    limitPrice,
    stopPrice = 0,
    currency = account.currencyCode,
    endedAt,
    status,
  } = order;
  // An order with neither limit nor stop gets 0, which stands for "no price to show" in the lines
  // below.
  const unit = limitPrice ?? stopPrice;
  // Both quantities must carry the same sign: a sale of -10 with -4 filled leaves 6. An order
  // placed by value has no quantity and leaves 0.
  const left = quantity === undefined ? 0 : Math.abs(quantity - filledQuantity);
  const own = getListing(ticker)?.currency ?? 'GBP';
  const isSale = (quantity ?? value ?? 0) < 0;
  // An order by value is worth what has not been filled of it: -100 with -30 filled gives 70. An
  // order by quantity is valued at its limit or stop, so without either it is worth 0 and the
  // record shows no amount.
  const worth = value === undefined ? convert(left * unit, own, currency) : Math.abs(value - (order.filledValue ?? 0));
  const context = { quantity: { quantity: left }, price: price(ticker, unit) };
  return {
    id: ENDED + index,
    at: endedAt,
    type: 'orders',
    order,
    record: {
      date: new Date(endedAt).toISOString(),
      detailsPath: `orders/${ENDED + index}`,
      heading: name(ticker),
      description:
        left > 0 && unit > 0 ? text(isSale ? 'record.sell' : 'record.buy', context) : text(isSale ? 'record.sale' : 'record.purchase'),
      amount: worth > 0 ? money(worth, currency) : undefined,
      effect: 'INTERNAL',
      status,
      avatar: { type: 'instrument', ticker },
      badge: { name: 'logo_x' },
    },
  };
}

/** All that an account's history tells, the newest first. */
export function readHistory(service: Service, account: Account): HistoryItem[] {
  const movements = readMovements(service, account).map((movement) => toItem(service, account, movement));
  // The index must be the one in the full list, since the id is made from it. Filtering by account
  // first would number the orders anew and give two accounts the same ids.
  const orders = service.endedOrders.flatMap((order, index) =>
    order.accountId === account.id ? [toEndedItem(account, order, index)] : [],
  );
  // Where times are equal the higher id comes first, so an ended order stands before a movement of
  // the same moment.
  return [...movements, ...orders].toSorted((a, b) => b.at - a.at || b.id - a.id);
}

type Summary = z.input<typeof HistorySummaryRowSchema>;

/** One row for each currency in which there is anything. */
export function sumUp(
  items: readonly HistoryItem[],
  description: string,
  pick: (item: HistoryItem) => { amount: number; currency: string } | null | undefined,
  context?: Text['context'],
): Summary[] {
  // A Map keeps the order in which currencies first appear, and the rows follow it.
  const sums = new Map<string, number>();
  for (const item of items) {
    // Ended orders are left out whatever pick would say, since the amount on them never moved.
    const value = item.order ? undefined : pick(item);
    // Rounding after each addition keeps floating-point drift out of long sums: 0.1 + 0.2 stays
    // 0.3.
    if (value) sums.set(value.currency, round((sums.get(value.currency) ?? 0) + value.amount, 2));
  }
  return [...sums].map(([currency, amount]) => ({ description: text(description, context), value: { amount, currency } }));
}

/** Above the records of one kind. */
export function getSummary(items: readonly HistoryItem[], type: string): Summary[] {
  const own = items.filter((item) => item.type === type);
  // With the newest first, the last item is the oldest and gives the starting day, in UTC. An
  // empty list would give the start of 1970, but then sumUp returns no row that could show it.
  const since = { date: { date: new Date(own.at(-1)?.at ?? 0).toISOString().slice(0, 10) } };
  // Orders are summed by result, not by amount. Purchases, and sales without a result, add
  // nothing.
  if (type === 'orders') return sumUp(own, 'summary.orders', ({ record }) => record.result);
  if (type !== 'transactions') return sumUp(own, `summary.${type}`, ({ record }) => record.amount, since);
  // The sums are the net deposits that every other page counts with. What was exchanged was never taken out.
  return (['in', 'out', 'card'] as const).flatMap((way) =>
    sumUp(own, `summary.${way}`, ({ movement, record }) => (movement && getPaidInBy(movement.entries[0]) === way ? record.amount : null)),
  );
}

/**
 * A ready text is used as it is; any other value is wrapped in 'details.value'.
 */
const row = (label: string, value: Text | unknown, context?: Text['context']): DetailsRow => ({
  description: text(`details.${label}`, context),
  value: isText(value) ? value : text('details.value', { value }),
});
/**
 * An object with a 'key' property passes for a text, so a raw value handed to row must not have
 * one.
 */
const isText = (value: unknown): value is Text => typeof value === 'object' && value !== null && 'key' in value;
/** What the rows above it come to. */
const total = (label: string, value: unknown, colour = 'NEUTRAL'): DetailsRow => ({
  description: text(`details.${label}`, undefined, 'NEUTRAL'),
  value: text('details.value', { value }, colour),
});

const moneyValue = (amount: number, currency: string, sign?: 'exceptZero') => ({ ...money(amount, currency), sign });
const getColour = (amount: number) => (amount > 0 ? 'POSITIVE' : amount < 0 ? 'NEGATIVE' : 'NEUTRAL');

/** Each section of sums reads downwards to its total. */
export function getDetails(service: Service, account: Account, { id, at, type, record, movement, order }: HistoryItem): Details {
  // Time and number close the facts of every item; rows passed in stand above them.
  const facts = (rows: DetailsRow[] = []): Details['sections'][number] => ({
    rows: [...rows, row('time', { date: new Date(at).toISOString() }), row('number', String(id))],
  });
  // Ended orders have no movement to break down. Once this has returned, the types guarantee a
  // movement for the rest of the function.
  if (order) {
    const ofPie = order.pieId === undefined ? [] : [row('pie', getPieName(service, order.pieId))];
    return { heading: record.heading, sections: [facts([row('status', text(`status.${order.status}`)), ...ofPie])] };
  }
  const [entry] = movement.entries;
  const { ticker, kind, quantity = 0, cents, currency, pieId } = entry;
  const amount = cents / 100;
  const ofPie = pieId === undefined ? [] : [row('pie', getPieName(service, pieId))];

  if (type === 'orders' && ticker) {
    const own = getListing(ticker)?.currency ?? 'GBP';
    const unit = price(ticker, entry.price ?? 0);
    const worth = round(unit.price * Math.abs(quantity), 2);
    // unit is in pounds already when the listing is in pence, so a share priced in GBX and paid
    // for in GBP doesn't count as foreign.
    const isForeign = unit.currency !== currency;
    const converted = round(convert((entry.price ?? 0) * Math.abs(quantity), own, currency), 2);
    // Costs are the gap between the cash moved and the converted worth. Buying shares worth 100.00
    // for 100.50 gives 0.50, and so does selling them for 99.50.
    const costs = round(kind === 'buy' ? -amount - converted : converted - amount, 2);
    // A penny of rounding is no cost.
    const hasCosts = Math.abs(costs) > 0.01;
    // If the gap is only rounding, the amount actually moved is shown, so that the rows still meet
    // the total without a row for costs.
    const shares = hasCosts ? converted : Math.abs(amount);
    // Costs are added to a purchase and taken off a sale, which is why their sign flips: 100.00
    // and -0.50 come to 99.50 received. A foreign trade shows its worth in the listing's currency
    // first, then the rate and the converted sum.
    const trade = [
      row(account.tradingType === 'CRYPTO' ? 'coins' : 'shares', moneyValue(isForeign ? worth : shares, unit.currency), {
        quantity: { quantity: Math.abs(quantity) },
        price: unit,
      }),
      ...(isForeign
        ? [
            row('rate', { price: round(getRate(currency, unit.currency), 4), currency: unit.currency }, { unit: moneyValue(1, currency) }),
            row('converted', moneyValue(shares, currency)),
          ]
        : []),
      ...(hasCosts ? [row('costs', moneyValue(kind === 'buy' ? costs : -costs, currency))] : []),
      total(kind === 'buy' ? 'paid' : 'received', moneyValue(Math.abs(amount), currency)),
    ];
    const { result } = movement;
    // cost has the opposite sign of the cash, so negating it gives what a sale brought in the
    // account's currency. Without a cost, the amount itself is used.
    const inAccount = -(entry.cost ?? -amount);
    // What was paid is worked out backwards: sold for 120 with a result of 20 means bought for
    // -100, and the two rows add up to the total.
    const outcome = [
      row('sold-for', moneyValue(inAccount, account.currencyCode)),
      row('bought-for', moneyValue(-(inAccount - (result ?? 0)), account.currencyCode)),
      total('result', moneyValue(result ?? 0, account.currencyCode, 'exceptZero'), getColour(result ?? 0)),
    ];
    return { heading: record.heading, sections: [...(result === undefined ? [] : [{ rows: outcome }]), { rows: trade }, facts(ofPie)] };
  }
  // Holding more than zero is required for the division: 3.00 on 12 shares is 0.25 each. Other
  // dividends go on to the plain page at the end.
  if (type === 'dividends' && movement.held > 0) {
    const rows = [
      row('held', { quantity: movement.held }),
      row('per-share', { price: round(amount / movement.held, 4), currency }),
      total('received', moneyValue(amount, currency, 'exceptZero'), getColour(amount)),
    ];
    return { heading: record.heading, sections: [{ rows }, facts(ofPie)] };
  }
  const { paidWith, depositFee, conversion } = entry;
  // An exchange shows both currencies, and the fee has a row only if there was one.
  if (conversion) {
    const { from, sold, fee, rate, to, bought } = conversion;
    const rows = [
      row('paid', moneyValue(sold, from)),
      ...(fee > 0 ? [row('fee-within', moneyValue(fee, from))] : []),
      row('rate', { price: round(rate, 4), currency: to }, { unit: moneyValue(1, from) }),
      total('received', moneyValue(bought, to)),
    ];
    return { heading: record.heading, sections: [{ rows }, facts()] };
  }
  const ofDeposit = paidWith ? [row('paid-with', paidWith)] : [];
  // The fee is in cents and comes on top of what reached the account: 100.00 with a fee of 70 was
  // charged as 100.70.
  if (depositFee) {
    const rows = [row('paid-in', moneyValue(amount, currency)), row('deposit-fee', moneyValue(depositFee / 100, currency))];
    const taken = total('charged', moneyValue(amount + depositFee / 100, currency));
    return { heading: record.heading, sections: [{ rows: [...rows, taken] }, facts(ofDeposit)] };
  }
  // This is false for other kinds and undefined without a request; either way the status row is
  // dropped below.
  const state = kind === 'withdrawal' && getWithdrawalState(account, entry);
  const paidTo = kind === 'withdrawal' && getWithdrawals(account).find((each) => each.id === String(id))?.method.name;
  // Only interest in an EQUITY account gets the button at the foot. Its action depends on whether
  // the interest came from lending or from cash.
  const hasPayment = type === 'interest' && account.tradingType === 'EQUITY';
  return {
    heading: record.heading,
    sections: [
      {
        ...facts([
          ...ofPie,
          ...ofDeposit,
          ...(paidTo ? [row('paid-to', writeMethodName(paidTo))] : []),
          ...(state ? [row('status', state)] : []),
        ]),
        footer: hasPayment
          ? {
              type: 'button',
              info: {
                text: text('details.interest-payment'),
                icon: { name: 'doc' },
                rank: 'secondary',
                action: { type: kind === 'lending' ? 'lending-interest-payment' : 'interest-on-cash-payment', payload: { id: String(id) } },
              },
            }
          : undefined,
      },
    ],
  };
}
