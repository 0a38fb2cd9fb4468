import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import type { FlowStepId } from './flowDefinitions';
import { selectOpenFlow, setStepStateCreator } from './flowsSlice';

/** What the customer has filled in on a step so far. The flow keeps it. */
export function useStepState<State extends object>(step: FlowStepId): [state: State, change: (change: Partial<State>) => void] {
  const state = useReduxState(selectOpenFlow)?.visitedSteps[step]?.state ?? {};
  return [state as State, useReduxAction(setStepStateCreator<State>(step))];
}
