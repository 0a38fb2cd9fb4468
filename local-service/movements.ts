import { round } from '@/core/util/rounding';
import type { Account } from './customers';
import { type LedgerEntry, getCostLeft } from './ledger';
import type { Service } from './service';

/** What an account's history tells of: an entry of the ledger, or the two of what moved within the account. */
export type Movement = {
  /** Of its first entry. */
  id: number;
  at: number;
  entries: readonly [LedgerEntry, LedgerEntry?];
  /** Of its instrument, when it happened. */
  held: number;
  /** What a sale has won or lost, in the account's currency. */
  result?: number;
};

const isOtherHalf = (one: LedgerEntry, other: LedgerEntry): boolean =>
  (one.kind === 'pot' || one.kind === 'pie') &&
  other.kind === one.kind &&
  other.id === one.id + 1 &&
  other.at === one.at &&
  other.currency === one.currency &&
  other.cents + one.cents === 0 &&
  (other.quantity ?? 0) + (one.quantity ?? 0) === 0;

/** Every entry of the account's ledger once, the oldest first. */
export function readMovements({ ledger }: Pick<Service, 'ledger'>, { id }: Account): Movement[] {
  const entries = ledger.entries(id).toSorted((a, b) => a.at - b.at || a.id - b.id);
  /** By pie and ticker: what is held by hand lies apart. */
  const holdings = new Map<string, { quantity: number; cost: number }>();
  const movements: Movement[] = [];
  for (let index = 0; index < entries.length; index++) {
    const entry = entries[index]!;
    const next = entries[index + 1];
    const other = next && isOtherHalf(entry, next) ? next : undefined;
    if (other) index++;
    const movement: Movement = { id: entry.id, at: entry.at, entries: [entry, other], held: 0 };
    movements.push(movement);
    if (!entry.ticker || entry.positionId) continue;
    for (const { pieId = '', ticker, kind, quantity = 0, cents, cost = -cents / 100 } of other ? [entry, other] : [entry]) {
      const key = `${pieId}/${ticker}`;
      const holding = holdings.get(key) ?? { quantity: 0, cost: 0 };
      holdings.set(key, holding);
      if (quantity < 0 && holding.quantity > 0) {
        const left = Math.max(0, round(holding.quantity + quantity, 8));
        const costLeft = getCostLeft(holding, left);
        if (kind === 'sell') movement.result = round(-cost - (holding.cost - costLeft), 2);
        holding.quantity = left;
        holding.cost = costLeft;
      } else if (quantity > 0) {
        holding.quantity = round(holding.quantity + quantity, 8);
        holding.cost += cost;
      }
      movement.held = holding.quantity;
    }
  }
  return movements;
}
