import { onAccountReset } from '@/core/util/session';

export type Tickers = readonly string[];
/** Made once more on its own result, it changes nothing: it may meet a list that has it already. */
export type Change = (tickers: Tickers) => Tickers;

export type ChangedList = {
  /** As the service last told it. */
  confirmed: Tickers;
  /** The customer's changes that it hasn't confirmed. */
  changes: Change[];
  /** What it is being saved as. */
  sent?: Tickers;
  /** What others made of it meanwhile. */
  heard?: Tickers;
};

/** The lists that are being saved. */
export const changedLists = new Map<number, ChangedList>();
onAccountReset(() => changedLists.clear());

export const isSame = (a: Tickers, b: Tickers | undefined): boolean =>
  a.length === b?.length && a.every((ticker, index) => ticker === b[index]);

export const applyChanges = (tickers: Tickers, changes: readonly Change[]): Tickers =>
  changes.reduce((current, change) => change(current), tickers);

/** What the service tells of a list, with the customer's latest changes. */
export function mergeInstruments(watchlistId: number, told: Tickers): Tickers {
  const list = changedLists.get(watchlistId);
  if (!list) return told;
  // Its own changes aren't made once more: of several moves, that would be another order.
  if (!isSame(told, list.sent)) list.confirmed = list.heard = told;
  return applyChanges(list.confirmed, list.changes);
}
