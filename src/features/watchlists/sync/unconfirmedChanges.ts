import { onAccountReset } from '@/core/util/session';

export type Tickers = readonly string[];
/** Made once more on its own result, it changes nothing: it may meet a list that has it already. */
export type Change = (tickers: Tickers) => Tickers;

export type ChangedList = {
  /** As the service last told it. */
  confirmed: Tickers;
  /** The customer's changes that it hasn't confirmed. */
  changes: Change[];
  /** What it told of the list while it was being saved. */
  heard?: Tickers;
};

/** The lists that are being saved. */
export const changedLists = new Map<number, ChangedList>();
onAccountReset(() => changedLists.clear());

export const applyChanges = (tickers: Tickers, changes: readonly Change[]): Tickers =>
  changes.reduce((current, change) => change(current), tickers);

/** What the service tells of a list, with the customer's latest changes. */
export function mergeInstruments(watchlistId: number, told: Tickers): Tickers {
  const list = changedLists.get(watchlistId);
  if (!list) return told;
  list.confirmed = told;
  list.heard = told;
  return applyChanges(told, list.changes);
}
