import { getReduxState } from '@/core/centralStore/centralStore';
import { pause, put } from '@/core/centralStore/effects';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';

/** Back to an earlier step; all answers stay. */
export function* popFlowStepsUntil(name: SetupStepName) {
  const path = (getReduxState(selectOpenFlow)?.graphPath ?? []).map(({ step }) => step);
  const target = path.indexOf(accountSetupSteps.toStepId(name));
  if (target === -1 || target === path.length - 1) return;
  yield* put(flowsSlice.actions.deleteSteps({ steps: path.slice(target + 1, -1), preserveStateAndOutput: true }));
  yield* pause(100);
  yield* put(flowsSlice.actions.popStep());
}
