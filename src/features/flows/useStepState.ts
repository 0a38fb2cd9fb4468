import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useEventCallback } from '@/core/util/hooks';
import type { FlowStepId } from './flowDefinitions';
import { selectOpenFlow, setStepStateCreator } from './flowsSlice';
import { getIsCompleting } from './running/flowDriver';

/** What the customer has filled in on a step so far. The flow keeps it; while it is sent, it stays as it was at the press. */
export function useStepState<State extends object>(step: FlowStepId): [state: State, change: (change: Partial<State>) => void] {
  const state = useReduxState(selectOpenFlow)?.visitedSteps[step]?.state ?? {};
  const change = useEventCallback((next: Partial<State>) => {
    if (!getIsCompleting(step)) dispatch(setStepStateCreator<State>(step)(next));
  });
  return [state as State, change];
}
