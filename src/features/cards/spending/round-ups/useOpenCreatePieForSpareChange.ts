import type { PieId } from '@/core/schemas/pies';
import { useEventCallback } from '@/core/util/hooks';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';

/** Gives the new pie's id, if there is one in the end; the app stays where it is. */
export function useOpenCreatePieForSpareChange(): () => Promise<PieId | undefined> {
  const { open, waitForCompletion } = useOpenCreatePie(
    { mode: 'start-investing-with-pies', sourceUI: 'round-ups-spare-change-investing', disableDepositingThroughTheFlow: true },
    { pieNavigation: 'none' },
  );
  return useEventCallback(async () => ((await open()) ? waitForCompletion() : undefined));
}
