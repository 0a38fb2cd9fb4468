import { useEffect } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import type { TwoFactorQuestion } from './twoFactorQuestion';
import { isTwoFactorStateFinal } from './twoFactorStates';

/** Whatever asks the question goes with it, also what was still loading when it ended. */
export function useCloseWithQuestion(question: TwoFactorQuestion, close: (() => void) | undefined): void {
  const isOver = isTwoFactorStateFinal(question.useState());
  const closeNow = useEventCallback(() => close?.());
  useEffect(() => {
    if (isOver) closeNow();
  }, [isOver, closeNow]);
}
