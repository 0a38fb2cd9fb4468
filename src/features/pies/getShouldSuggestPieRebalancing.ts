import type { PieId } from '@/core/schemas/pies';
import { getPie } from './pieStore';

const drifted: readonly string[] = ['SLIGHTLY_UNBALANCED', 'VERY_UNBALANCED'];

/** Whether the pie is far enough from its targets, and free, to be brought back to them. */
export function getShouldSuggestPieRebalancing(pieId: PieId): boolean {
  const { canRebalance = false, status = 'UNKNOWN' } = getPie(pieId)?.balanceState ?? {};
  return canRebalance && drifted.includes(status);
}
