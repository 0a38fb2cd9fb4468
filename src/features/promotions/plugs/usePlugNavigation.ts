/*
 * Carries out the navigation behind a pressed element and shows it as loading while the handler's
 * promise is open. A failed result ends it there, with whatever holds the element still open.
 */
import { useState } from 'react';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { ROOT_LAYER_ID } from '@/core/layout/layers';
import { useIsInFullScreenModal, useLayoutRoute } from '@/core/layout/layoutContexts';
import { useEventCallback } from '@/core/util/hooks';
import { getPlugNavigationHandler } from '../plugNavigation';
import type { PlugNavigation } from '../plugSchemas';

type Execution = {
  /** Answers whether it was carried out. */
  execute: () => Promise<boolean>;
  isLoading: boolean;
};

/** For what can be pressed in a plug. `onComplete` closes what that stands in. */
export function usePlugNavigation(navigation: PlugNavigation | undefined, onComplete?: () => void): Execution {
  const [isLoading, setIsLoading] = useState(false);
  const isInFullScreenModal = useIsInFullScreenModal();
  const isOnPage = useLayoutRoute()?.place.layerId === ROOT_LAYER_ID;

  const execute = useEventCallback(async () => {
    // An element without a target just closes, and the answer is false because nothing was carried
    // out.
    if (!navigation) {
      onComplete?.();
      return false;
    }
    const handler = getPlugNavigationHandler(navigation, { isOnPage });
    const answer = handler?.();
    // A handler that returns no promise has finished already and never shows as loading.
    if (answer) {
      setIsLoading(true);
      const { ok } = await answer.finally(() => setIsLoading(false));
      if (!ok) return false;
    }
    // Only an explicit false keeps things open; a handler that says nothing about it closes them.
    if (handler?.closeAfterComplete !== false) {
      if (isInFullScreenModal) await delayUntilInteractionsFinished();
      onComplete?.();
    }
    return true;
  });
  return { execute, isLoading };
}
