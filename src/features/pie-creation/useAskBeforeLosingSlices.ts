/*
 * Asks for confirmation before going back would throw away chosen slices. The general hook takes a
 * function that tells whether anything would be lost; the other supplies one for a new custom pie.
 */
import { useEffect } from 'react';
import { type BackEvent, useScreenProps } from '@/core/layout/screenProps';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { getCreatePieStateManagerValue } from './createPieState';
import { useCreatePieSelector } from './createPieStore';

/** A press too many doesn't undo what the customer has put together. */
export function useAskBeforeLosingSlices(getWouldLose: () => boolean): void {
  const { navigation } = useScreenProps();
  const onBack = useEventCallback(async (event: BackEvent) => {
    if (!getWouldLose()) return;
    // Must come before the await: the step back is held up at once, and resumed only on a yes.
    event.abort();
    if (await showConfirmationActionSheet('pies.discard-slices.title', 'pies.discard-slices.confirm')) event.continue();
  });
  useEffect(() => navigation?.addBackHandler((event) => void onBack(event), { isAskedWhenCovered: true }), [navigation, onBack]);
}

/** For the screen on which a new pie is put together. */
export function useAskBeforeLosingCustomPie(): void {
  const { slices } = useCreatePieSelector('customPie');
  const atFirst = useOnce(slices);
  // Compares arrays by identity, so a new array counts as a change even with equal content. An
  // empty pie, or one already created, leaves nothing to lose.
  useAskBeforeLosingSlices(() => slices !== atFirst && slices.length > 0 && getCreatePieStateManagerValue('createdPieId') === undefined);
}
