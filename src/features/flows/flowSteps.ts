import { dispatch, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { prepareFlowStepLoader, withLoader } from '@/core/centralStore/loaders';
import type { FlowStepId } from './flowDefinitions';
import { flowsSlice, selectOpenFlow } from './flowsSlice';

// What the screen of a step needs of the flow.

/** The customer is done with the step. */
export const completeFlowStep = (step: FlowStepId): void => dispatch(flowsSlice.actions.stepCompleted(step));

export function useFlowStepCompleted(step: FlowStepId): () => void {
  const complete = useReduxAction(flowsSlice.actions.stepCompleted);
  return () => complete(step);
}

/** Whether nothing followed when the customer wanted to go on. A step that goes on by itself offers it again then. */
export const useIsFlowHeldUp = (): boolean => useReduxState(selectOpenFlow)?.isHeldUp === true;

/** Shows on the step's button that something is under way. */
export const withPrepareFlowStepLoader = <Result>(work: () => Promise<Result>): Promise<Result> => withLoader(prepareFlowStepLoader, work);
