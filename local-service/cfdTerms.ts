import type { Account } from './customers';
import { getListing } from './listings';

/** What closes a CFD position by itself. Prices, but for the distance of a trailing stop, which follows the best price so far. */
export type Protection = { limitPrice?: number; stopPrice?: number; trailingStop?: number; trailingStopPrice?: number };

/** By the position's id. */
export const protections = new Map<string, Protection>();

/** What a CFD position takes of its worth. */
export const getMarginRate = ({ isProfessional }: Account, ticker: string): number =>
  1 / (getListing(ticker)?.leverage?.[isProfessional ? 'professional' : 'retail'] ?? 5);

/** What a night costs of its worth. */
export const overnightRates = { buy: -0.0002, sell: -0.0001 };

/** What it costs to turn a result into another currency, of the result. */
export const RESULT_FX_FEE = 0.005;
