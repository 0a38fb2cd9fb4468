import type { PieId } from '@/core/schemas/pies';
import { useEventCallback } from '@/core/util/hooks';
import { pointAtPieAction } from '../pieActions';
import { useIsPieActionInProgress } from '../pieStore';

type Options = {
  pieId: PieId;
  /** Refuses without a sign. */
  shouldIgnoreActionValidationFailure?: boolean;
  onValidationFailure?: () => void;
};

/** Calls the handler unless the pie is busy; then the customer hears with what. */
export function useEventCallbackWithPieActionValidation(handler: () => void, options: Options): () => void {
  const { pieId, shouldIgnoreActionValidationFailure, onValidationFailure } = options;
  const isBusy = useIsPieActionInProgress(pieId);
  return useEventCallback(() => {
    if (!isBusy) return handler();
    if (shouldIgnoreActionValidationFailure) return undefined;
    pointAtPieAction(pieId);
    return onValidationFailure?.();
  });
}
