import { CfdMarginLevels } from './useCfdMarginHealth';

// How safe an order leaves the account. Its level is the part of its worth that isn't held as margin.

/** In the account's currency. */
type Account = { total: number; margin: number };

/** In percent. `margin`: by how much the order changes what is held; `spread`: what it loses on the way in. */
export function getMarginLevelAfter(account: Account, { margin, spread }: { margin: number; spread: number }): number | undefined {
  const total = account.total - spread;
  if (account.total <= 0) return undefined;
  return total > 0 ? Math.max(0, Math.min(100, (100 * (total - account.margin - margin)) / total)) : 0;
}

/** Of the price: the first small move against a position mustn't close it. */
const ROOM = 0.01;

/** The most, in money, that can be opened and stays open. `marginRate` and `spreadRate` are parts of the order's value. */
export function getMostThatLasts({ total, margin }: Account, marginRate: number, spreadRate: number): number {
  const usable = 1 - CfdMarginLevels.closePositions / 100;
  return Math.max(0, (usable * total - margin) / (marginRate + usable * (spreadRate + ROOM)));
}
