/*
 * Asks before slices that were put together are lost, with one shared title for editing a pie and
 * for creating one.
 */
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { useOnce } from '@/core/util/hooks';
import { getCreatePieStateManagerValue } from '../createPieState';
import { useCreatePieSelector } from '../new-pie/createPieStore';

export const useAskBeforeLosingSlices = (getWouldLose: () => boolean): (() => void) =>
  useAskBeforeLosing(getWouldLose, 'pies.discard-slices.title');

/** For the screen on which a new pie is put together. */
export function useAskBeforeLosingCustomPie(): void {
  const { slices } = useCreatePieSelector('customPie');
  const atFirst = useOnce(slices);
  // Compared by identity, so any new list counts as a change; an empty one or a pie already
  // created has nothing to lose.
  useAskBeforeLosingSlices(() => slices !== atFirst && slices.length > 0 && getCreatePieStateManagerValue('createdPieId') === undefined);
}
