/*
 * Builds a pie's history from three sources: its ledger entries, the edits kept on the pie, and
 * the ended orders that name it. No event is stored: readPieEvents derives the list anew at each
 * call and joins entries that follow each other closely. toPieHistoryEvent then makes one line of
 * the list from an event, and getPieEventDetails the rows behind that line. An event carries
 * entries, an edit or a refused order, and which of them is there decides how it is shown.
 */
import type { z } from 'zod';
import type { RoundUpsTransaction } from '@/core/schemas/roundUps';
import { uniq } from '@/core/util/collections';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import type { PieHistoryEventDetailsSchema, PieHistoryEventSchema } from '@/features/history/pieHistoryEndpoints';
import { getCardBook } from './cardPayments';
import { convert } from './currencies';
import type { Account } from './customers';
import type { LedgerEntry } from './ledger';
import { getListing } from './listings';
import { readMovements } from './movements';
import type { EndedOrder } from './pendingOrders';
import type { StoredPie } from './pies';
import type { Service } from './service';

type PieEdit = NonNullable<StoredPie['edits']>[number];

/** As the pie's own entries show it; an edit has none. */
type PieEvent = {
  /**
   * The first entry's number for events of the ledger, below 0 for edits, from REFUSED up for
   * ended orders, so the three sources don't clash while the ledger's numbers stay below REFUSED.
   */
  id: number;
  /**
   * For joined entries this is the time of the latest one.
   */
  at: number;
  type: string;
  entries: LedgerEntry[];
  investment?: RoundUpsTransaction;
  edit?: PieEdit;
  refused?: EndedOrder;
};

/** Their numbers lie beyond those of the ledger. */
const REFUSED = 1e9;

const isTrade = ({ kind }: LedgerEntry): boolean => kind === 'buy' || kind === 'sell';
const isShareMove = ({ kind, ticker }: LedgerEntry): boolean => kind === 'pie' && ticker !== undefined;

/** The orders of one action run one after another. */
const ACTION = Time.MINUTE;

/** What has changed a pie, the newest first. Each entry of the pie belongs to one event. */
export function readPieEvents(service: Service, account: Account, pie: StoredPie): PieEvent[] {
  const events: PieEvent[] = [];
  for (const { entries } of readMovements(service, account)) {
    // A transfer between the account and its pie is written as two entries. The one that names the
    // pie is taken, so its cents are seen from the pie: above 0 is money coming in.
    const entry = entries.find((each) => each?.pieId === pie.id);
    if (!entry) continue;
    const last = events.at(-1);
    const previous = last?.entries.at(-1);
    // The gap is measured from the previous entry, not from the first, so orders at 0, 50 and 100
    // seconds become one event. A cash entry between two trades ends the run, because the test
    // fails on it.
    const isOneWith = (test: typeof isTrade) => !!previous && test(previous) && test(entry) && entry.at - previous.at < ACTION;
    if (last && isOneWith(isTrade)) {
      last.entries.push(entry);
      last.at = entry.at;
      // One change of direction is enough: nothing sets the type back when later entries are of
      // the same kind again.
      if (entry.kind !== previous!.kind) last.type = 'REBALANCE';
    } else if (last && isOneWith(isShareMove) && Math.sign(previous!.quantity!) === Math.sign(entry.quantity!)) {
      // Shares moved in and shares moved out stay apart even within a minute, since the event's
      // type was settled by its first entry.
      last.entries.push(entry);
      last.at = entry.at;
    } else {
      events.push({ ...getType(service, account, pie, entry), id: entry.id, at: entry.at, entries: [entry] });
    }
  }
  const edits = (pie.edits ?? []).map((edit, index): PieEvent => {
    // Those of the ledger are above 0.
    return { id: -index - 1, at: edit.at, type: edit.isUpdate ? 'UPDATE_HOLDINGS' : 'EDIT_HOLDINGS', entries: [], edit };
  });
  // The index counts through the ended orders of all pies, so an order keeps its number as long as
  // that list only grows at its end.
  const refused = service.endedOrders.flatMap((order, index): PieEvent[] =>
    order.pieId === pie.id
      ? [
          {
            id: REFUSED + index,
            at: order.endedAt,
            type: `ORDER_${order.status === 'CANCELLED' ? 'CANCELLED' : 'REFUSED'}`,
            entries: [],
            refused: order,
          },
        ]
      : [],
  );
  // The sort is stable, so reversing first puts the later of two events with the same time on top:
  // A and B, both at 5, come out as B, A.
  return [...events, ...edits, ...refused].toReversed().toSorted((one, other) => other.at - one.at);
}

/**
 * The order of the checks matters: trades and dividends go by their kind before the ticker is
 * looked at, and what is left without a ticker is cash, told apart by its sign.
 */
function getType(
  service: Service,
  account: Account,
  pie: StoredPie,
  { kind, ticker, quantity = 0, cents, at, isPlanned }: LedgerEntry,
): Pick<PieEvent, 'type' | 'investment'> {
  if (kind === 'buy') return { type: 'BUY_STOCKS' };
  if (kind === 'sell') return { type: 'SELL_STOCKS' };
  if (kind === 'dividend') return { type: 'DIVIDEND_DEPOSIT' };
  if (ticker) return { type: quantity > 0 ? 'IMPORT_STOCKS' : 'EXPORT_STOCKS' };
  if (cents < 0) return { type: 'WITHDRAW' };
  // A card investment is recognised by its pie, its exact millisecond and its cents. Rounding is
  // needed for the last: 0.29 * 100 gives 28.999999999999996, which would never equal 29.
  const { investments, settings } = getCardBook(service, account);
  // One payment may bring both, in one moment.
  const investment = investments.find(
    (each) => each.pieId === pie.id && Date.parse(each.timeCreated) === at && round(each.investedMoney.amount * 100) === cents,
  );
  const source = investment && settings.find(({ id }) => id === investment.settingsId);
  if (source) return { type: source.type === 'CASHBACK' ? 'CASHBACK_DEPOSIT' : 'SPARE_CHANGE_DEPOSIT', investment };
  // The mark was written with the entry by movePieCash, so the answer doesn't depend on the plan
  // still being there.
  return { type: isPlanned ? 'AUTOINVEST_DEPOSIT' : 'MANUAL_DEPOSIT' };
}

type Text = NonNullable<z.input<typeof PieHistoryEventSchema>['mainInfo']>;
const text = (key: string, context: Text['context'], colour?: string): Text => ({
  key: `pie-history.${key}`,
  context,
  ...(colour && { meta: { colour, uppercase: false, multiline: false } }),
});

const add = (entries: readonly LedgerEntry[]): number => entries.reduce((sum, { cents }) => sum + cents, 0) / 100;

const countHoldings = (count: number): Text => text(count === 1 ? 'holding' : 'holdings', { count });

/** Of all its orders; a rebalance leaves the pie's worth as it was. */
export function toPieHistoryEvent(account: Account, event: PieEvent): z.input<typeof PieHistoryEventSchema> {
  const { id, type, entries, investment, edit, refused } = event;
  const date = new Date(event.at).toISOString();
  if (refused) {
    return { id, type, date, hasAdditionalDetails: false, mainInfo: text('name', { name: getListing(refused.ticker)?.fullName ?? '' }) };
  }
  if (edit) {
    return { id, type, date, hasAdditionalDetails: true, mainInfo: countHoldings(getChangedTickers(edit.before, edit.after).length) };
  }
  const [first] = entries as [LedgerEntry];
  // Signed: what a buy costs is below 0, and a withdrawal is too.
  const amount = add(entries);
  const isCount = type === 'REBALANCE' || isShareMove(first);
  const moves = !isTrade(first);
  // Trades lose their sign, as their type already tells the direction: a buy of -100 shows as 100.
  // Cash moves keep theirs.
  const value = { amount: moves ? amount : Math.abs(amount), currency: account.currencyCode, sign: moves ? 'exceptZero' : 'auto' };
  // Counts tickers and not orders, so one filled in two parts counts once.
  const holdings = new Set(entries.map(({ ticker }) => ticker)).size;
  return {
    id,
    type,
    date,
    hasAdditionalDetails: isTrade(first) || isShareMove(first),
    mainInfo: isCount
      ? countHoldings(holdings)
      : text('value', { value }, type === 'DIVIDEND_DEPOSIT' || type === 'CASHBACK_DEPOSIT' ? 'POSITIVE' : undefined),
    metadata: investment,
  };
}

/** Whose part of the pie isn't what it was. */
export const getChangedTickers = (before: StoredPie['targets'], after: StoredPie['targets']): string[] =>
  uniq([...Object.keys(after), ...Object.keys(before)]).filter((ticker) => (after[ticker] ?? 0) !== (before[ticker] ?? 0));

/**
 * Targets are ten-thousandths, shown as fractions: 5000 becomes 0.5. A removed ticker shows 0
 * beside what it had. Edits have no entries to take numbers from, so rows are numbered by
 * position.
 */
const describeEdit = ({ before, after }: PieEdit) => ({
  title: text('targets', {}),
  rows: getChangedTickers(before, after).map((ticker, index) => ({
    id: index,
    type: 'target',
    hasAdditionalDetails: false,
    heading: text('name', { name: getListing(ticker)?.fullName ?? ticker }),
    mainInfo: text('value', { value: { percentage: (after[ticker] ?? 0) / 10_000 } }),
    additionalInfo: text('before', { value: { percentage: (before[ticker] ?? 0) / 10_000 } }),
    avatar: { ticker },
  })),
});

/** The rows add up to the amount of their part. */
export function getPieEventDetails(account: Account, { at, entries, edit }: PieEvent): z.input<typeof PieHistoryEventDetailsSchema> {
  const [first] = entries;
  const currency = account.currencyCode;
  // Cash entries have no quantity and fall into neither part, which leaves a deposit or a dividend
  // without subsections.
  const parts = [entries.filter(({ quantity = 0 }) => quantity > 0), entries.filter(({ quantity = 0 }) => quantity < 0)];
  // Shares that move without money have 0 cents and are shown at their cost. Each worth is rounded
  // before it is added, so the total is made of the very figures that the rows show.
  const getWorth = ({ cents, cost = 0 }: LedgerEntry) => round(Math.abs(cents === 0 ? cost : cents / 100), 2);
  const subsections = parts
    .filter((part) => part.length > 0)
    .map((part) => {
      const total = part.reduce((sum, entry) => sum + getWorth(entry), 0);
      const isIn = part[0]!.quantity! > 0;
      const label = isTrade(part[0]!) ? (isIn ? 'bought' : 'sold') : isIn ? 'moved-in' : 'moved-out';
      return {
        title: text(label, { value: { amount: total, currency } }),
        rows: part.map((entry) => {
          const { id, kind, ticker = '', quantity = 0, price = 0 } = entry;
          const own = getListing(ticker)?.currency ?? 'GBP';
          const unit = own === 'GBX' ? { price: convert(price, own, 'GBP'), currency: 'GBP' } : { price: round(price, 4), currency: own };
          return {
            id,
            type: kind,
            hasAdditionalDetails: false,
            heading: text('name', { name: getListing(ticker)?.fullName ?? ticker }),
            subHeading: text('quantity', { quantity: { quantity: Math.abs(quantity) }, price: unit }),
            mainInfo: text('value', { value: { amount: getWorth(entry), currency } }),
            additionalInfo: text('value', { value: { percentage: total > 0 ? getWorth(entry) / total : 0 } }),
            avatar: { ticker },
          };
        }),
      };
    });
  // The time of the first entry, whereas the list shows that of the last. An edit has no entries
  // and falls back on its own time.
  const info = { description: text('time', {}), value: text('value', { value: { date: new Date(first?.at ?? at).toISOString() } }) };
  return {
    sections: [
      { type: 'INFO', rows: [info] },
      { type: 'INSTRUMENTS', subsections: edit ? [describeEdit(edit)] : subsections },
    ],
  };
}
