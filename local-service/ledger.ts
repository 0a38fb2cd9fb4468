import { round } from '@/core/util/rounding';
import { convert } from './currencies';
import type { Account } from './customers';

/** One movement of an account. Cash, positions and histories are read from these, never kept beside them. */
export type LedgerEntry = {
  id: number;
  accountId: number;
  at: number;
  kind:
    | 'deposit'
    | 'withdrawal'
    | 'buy'
    | 'sell'
    | 'dividend'
    | 'interest'
    | 'lending'
    | 'exchange'
    | 'transfer'
    | 'pot'
    | 'card'
    | 'cashback'
    | 'pie'
    | 'tax-relief'
    | 'bonus';
  currency: string;
  /** Whole hundredths, signed as the account's cash moves. */
  cents: number;
  /** What the card spends lies apart. */
  pot?: 'spending';
  ticker?: string;
  /** Signed as the holding moves. */
  quantity?: number;
  price?: number;
  /** What a trade was paid with, in the account's currency, where that isn't the entry's. */
  cost?: number;
  /** Of a share that was given away. */
  sellableFrom?: number;
  /** Of a transfer: where it came from or went. */
  otherAccountId?: number;
  /** Of both sides of a conversion. The fee is part of what was sold. */
  conversion?: { from: string; sold: number; fee: number; rate: number; to: string; bought: number };
  /** Of a deposit: the method's name, and what it cost besides, in hundredths. Only some methods have a fee, and some of it is free. */
  paidWith?: string;
  depositFee?: number;
  /** Of what was earned, taken off already: for the exchange of a CFD's result into the account's currency, and as tax. In hundredths. */
  fxFee?: number;
  tax?: number;
  /** A CFD trade opens a position of its own, and moves cash only when it closes. Otherwise an instrument is one holding. */
  positionId?: string;
  /** Of a CFD trade that waited for its price. */
  target?: { type: 'LIMIT' | 'STOP'; price: number; placedAt?: number };
  /** It moves the cash and the shares of that pie, which lie apart from what is held by hand. Pies have the account's currency. */
  pieId?: number;
  /** The pie's plan has put it there. */
  isPlanned?: boolean;
};

export type Holding = {
  id: string;
  ticker: string;
  quantity: number;
  /** In the currency of the instrument. */
  averagePrice: number;
  /** What the account paid for what it still holds, in its own currency. */
  cost: number;
  openedAt: number;
  /** Of the whole, what each pie holds and what is held by hand. */
  parts: readonly HoldingPart[];
};
export type HoldingPart = Omit<Holding, 'parts'> & { pieId?: number };

export type Pots = { investPot: number; spendingPot: number };

/** What it is of a holding's cost that stays with the shares that are left. To the penny: whatever is sold takes the rest of it. */
export const getCostLeft = ({ quantity, cost }: Pick<HoldingPart, 'quantity' | 'cost'>, left: number): number =>
  round((cost * left) / quantity, 2);

/** How it changes what the customer has paid in: the history's words for it. Nothing for what moves within the account, or was earned. */
export function getPaidInBy({ kind, cents }: LedgerEntry): 'in' | 'out' | 'card' | undefined {
  if (kind === 'transfer') return cents > 0 ? 'in' : 'out';
  if (kind === 'deposit' || kind === 'tax-relief') return 'in';
  return kind === 'withdrawal' ? 'out' : kind === 'card' ? 'card' : undefined;
}

const mapValues = <From, To>(record: Record<string, From>, map: (value: From) => To): Record<string, To> =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value)]));

export function createLedger() {
  const entriesByAccount = new Map<number, LedgerEntry[]>();
  let lastId = 0;
  const listeners = new Set<(entry: LedgerEntry) => void>();
  // Asked for with every price.
  const of = (accountId: number): readonly LedgerEntry[] => entriesByAccount.get(accountId) ?? [];
  const holdingsByAccount = new Map<number, readonly Holding[]>();
  return {
    write(entry: Omit<LedgerEntry, 'id'>): LedgerEntry {
      const written = { ...entry, id: ++lastId };
      const own = entriesByAccount.get(entry.accountId);
      if (own) own.push(written);
      else entriesByAccount.set(entry.accountId, [written]);
      holdingsByAccount.delete(entry.accountId);
      for (const listener of listeners) listener(written);
      return written;
    },
    /** Whoever tells customers of their money hears of each movement here. */
    onWrite: (listener: (entry: LedgerEntry) => void): void => void listeners.add(listener),
    entries: of,
    /** For a practice account that starts anew. */
    clear(accountId: number): void {
      entriesByAccount.delete(accountId);
      holdingsByAccount.delete(accountId);
    },
    /** What it holds in each currency, as the service sends amounts. */
    wallets(accountId: number): Record<string, Pots> {
      const cents: Record<string, Pots> = {};
      for (const { currency, pot, cents: amount, pieId } of of(accountId)) {
        if (pieId !== undefined) continue;
        const wallet = (cents[currency] ??= { investPot: 0, spendingPot: 0 });
        wallet[pot === 'spending' ? 'spendingPot' : 'investPot'] += amount;
      }
      return mapValues(cents, ({ investPot, spendingPot }) => ({ investPot: investPot / 100, spendingPot: spendingPot / 100 }));
    },
    /** What was paid in, by the state too, less what the customer took out or spent, be it to another account of theirs. */
    netDeposit({ id, currencyCode }: Pick<Account, 'id' | 'currencyCode'>): number {
      const moved = of(id).filter(getPaidInBy);
      return moved.reduce((sum, { cents, currency }) => sum + round(convert(cents, currency, currencyCode)), 0) / 100;
    },
    /** What waits in a pie to be invested, or in all of them. */
    pieCash(accountId: number, pieId?: number): number {
      const entries = of(accountId).filter((entry) => entry.pieId !== undefined && (pieId === undefined || entry.pieId === pieId));
      return entries.reduce((sum, entry) => sum + entry.cents, 0) / 100;
    },
    holdings(accountId: number): readonly Holding[] {
      const known = holdingsByAccount.get(accountId);
      if (known) return known;
      const holdings = new Map<string, HoldingPart>();
      for (const { ticker, quantity = 0, price = 0, cents, cost = -cents / 100, at, positionId, pieId } of of(accountId)) {
        if (!ticker || !quantity) continue;
        const id = positionId ?? `${accountId}-${ticker}`;
        const key = pieId === undefined ? id : `${pieId}/${id}`;
        const holding = holdings.get(key) ?? { id, ticker, quantity: 0, averagePrice: 0, cost: 0, openedAt: at, pieId };
        const total = round(holding.quantity + quantity, 8);
        // Only what adds to it moves the average.
        if (Math.abs(total) > Math.abs(holding.quantity)) {
          holding.averagePrice = (holding.averagePrice * holding.quantity + price * quantity) / total;
          holding.cost += cost;
        } else {
          holding.cost = getCostLeft(holding, total);
        }
        if (total === 0) holdings.delete(key);
        else holdings.set(key, { ...holding, quantity: total });
      }
      const partsById = new Map<string, HoldingPart[]>();
      for (const part of holdings.values()) partsById.set(part.id, [...(partsById.get(part.id) ?? []), part]);
      const merged = [...partsById.values()].map(merge);
      holdingsByAccount.set(accountId, merged);
      return merged;
    },
  };
}

function merge(parts: HoldingPart[]): Holding {
  const [{ pieId: _, ...first }] = parts as [HoldingPart];
  const quantity = round(
    parts.reduce((sum, part) => sum + part.quantity, 0),
    8,
  );
  return {
    ...first,
    quantity,
    averagePrice: parts.reduce((sum, part) => sum + part.averagePrice * part.quantity, 0) / quantity,
    cost: parts.reduce((sum, part) => sum + part.cost, 0),
    openedAt: Math.min(...parts.map(({ openedAt }) => openedAt)),
    parts,
  };
}
