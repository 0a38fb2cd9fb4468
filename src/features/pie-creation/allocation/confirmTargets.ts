import type { PieId } from '@/core/schemas/pies';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { fetchPieToEdit } from '@/features/pies/fetchPies';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { getPieHoldings } from '@/features/pies/pieStore';

type Targets = readonly { ticker: string; percent: number }[];

export const toTargets = (slices: readonly { ticker: string; expectedShare: number }[]): Targets =>
  slices.filter(({ expectedShare }) => expectedShare > 0).map(({ ticker, expectedShare }) => ({ ticker, percent: expectedShare }));

export const getTargets = (pieId: PieId): Targets => toTargets(getPieHoldings(pieId) ?? []);

/**
 * Whether they may be sent. All of a pie's are sent at once: who hasn't seen what another device, or a press without an answer, has set
 * since `seen` is asked first.
 */
export async function confirmTargets(pieId: PieId, seen: Targets, wanted: Targets): Promise<boolean> {
  if (!(await holdWhile(fetchPieToEdit(pieId)))) return false;
  const present = getTargets(pieId);
  const isKnown = [seen, wanted].some((targets) => !getArePieSlicesDifferent(present, targets));
  return isKnown || showConfirmationActionSheet('pies.targets-changed', 'pies.targets-changed.replace');
}
