import { round } from '@/core/util/rounding';
import type { LedgerEntry } from './ledger';

/** Something that happened to a CFD position: it was opened, changed or closed, or was settled for a night or a dividend. */
export type CfdStep = {
  entry: LedgerEntry;
  type: 'opened' | 'modified' | 'closed' | 'interest' | 'dividend';
  direction: 'buy' | 'sell';
  /** Held before, without a sign. */
  held: number;
  openPrice: number;
  openedAt: number;
  /** What of it was closed, and what had been settled since the last time, in hundredths. */
  closing?: { quantity: number; interest: number; dividend: number };
};

/** All that happened to an account's positions, the oldest first. */
export function readCfdSteps(entries: readonly LedgerEntry[]): CfdStep[] {
  const positions = new Map<string, { quantity: number; openPrice: number; openedAt: number; interest: number; dividend: number }>();
  const steps: CfdStep[] = [];
  for (const entry of entries.toSorted((a, b) => a.at - b.at || a.id - b.id)) {
    const { positionId, kind, quantity = 0, price = 0, cents, at } = entry;
    if (positionId === undefined) continue;
    const position = positions.get(positionId) ?? { quantity: 0, openPrice: price, openedAt: at, interest: 0, dividend: 0 };
    positions.set(positionId, position);
    const before = { direction: (position.quantity || quantity) < 0 ? 'sell' : 'buy', held: Math.abs(position.quantity) } as const;
    const { openPrice, openedAt } = position;
    if (kind === 'interest' || kind === 'dividend') {
      position[kind] += cents;
      steps.push({ entry, type: kind, ...before, openPrice, openedAt });
      continue;
    }
    const total = round(position.quantity + quantity, 8);
    if (Math.abs(total) < before.held) {
      const closing = { quantity: Math.abs(quantity), interest: position.interest, dividend: position.dividend };
      steps.push({ entry, type: total === 0 ? 'closed' : 'modified', ...before, openPrice, openedAt, closing });
      Object.assign(position, { quantity: total, interest: 0, dividend: 0 });
      if (total === 0) positions.delete(positionId);
    } else {
      position.openPrice = (position.openPrice * position.quantity + price * quantity) / total;
      position.quantity = total;
      steps.push({ entry, type: before.held === 0 ? 'opened' : 'modified', ...before, openPrice: position.openPrice, openedAt });
    }
  }
  return steps;
}
