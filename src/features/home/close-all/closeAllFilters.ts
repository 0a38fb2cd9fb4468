/*
 * Decides which open positions a bulk close covers. A position must pass direction, result and
 * instrument together; the sign of its quantity gives the direction, so -1 is a sell, and the sign
 * of ppl gives the result.
 */
import type { OpenPosition } from '@/core/schemas/openPosition';

/**
 * Both flags may be off, in which case nothing passes.
 */
export type DirectionFilter = Record<'buy' | 'sell', boolean>;
export type ResultFilter = Record<'profit' | 'loss', boolean>;
export type CloseAllFilters = { byDirection: DirectionFilter; byResult: ResultFilter; tickers: readonly string[] };

/** A position that has won or lost nothing passes as either. */
export const passesCloseAllFilters = (
  { quantity, ppl, code }: OpenPosition,
  { byDirection, byResult, tickers }: CloseAllFilters,
): boolean =>
  byDirection[quantity < 0 ? 'sell' : 'buy'] &&
  (ppl === 0 ? byResult.profit || byResult.loss : byResult[ppl > 0 ? 'profit' : 'loss']) &&
  tickers.includes(code);

/**
 * Tickers are not looked at here, so the caller must work out hasEveryTicker. Merging the two
 * records relies on their keys being distinct: a shared key would hide one of the flags.
 */
export const isEveryFilterSelected = ({ byDirection, byResult }: CloseAllFilters, hasEveryTicker: boolean): boolean =>
  hasEveryTicker && Object.values({ ...byDirection, ...byResult }).every(Boolean);
