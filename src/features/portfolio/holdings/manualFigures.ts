/*
 * Picks the manually bought part of a position's figures, and falls back to those of the whole
 * position only where none of it was auto-invested.
 */
import type { OpenPosition } from '@/core/schemas/openPosition';

/** What was bought by hand. Accounts without pies name only the whole. */
export function getManualFigures(position: OpenPosition) {
  const { manualValue, manualPpl, manualInvestment, manualOpenTime, autoInvestQuantity, value, ppl, investment, created } = position;
  // A quantity that is missing or 0 counts as whole. With 2 auto-invested and no manualValue,
  // value stays undefined instead of being overstated.
  const isWhole = !autoInvestQuantity;
  return {
    value: manualValue ?? (isWhole ? value : undefined) ?? undefined,
    ppl: manualPpl ?? (isWhole ? ppl : undefined),
    investment: manualInvestment ?? (isWhole ? investment : undefined) ?? undefined,
    openTime: manualOpenTime ?? (isWhole ? created : undefined) ?? undefined,
  };
}
