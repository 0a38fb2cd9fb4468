import { dispatch } from '@/core/centralStore/centralStore';
import type { FlowStepId } from '@/features/flows/flowDefinitions';
import { setStepStateCreator } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';

export function answerStep<State extends object>(step: FlowStepId, answer: State): void {
  dispatch(setStepStateCreator<State>(step)(answer));
  completeFlowStep(step);
}
