import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { DepositResult } from '../result/DepositResultScreenContent';
import { depositFundsSteps } from './depositFundsFlow';

const { insertStepBeforeIndex, popStep } = flowsSlice.actions;

/** A payment on its way has cut the way back. When it is refused after all, there is one again. */
function tryAgain(): void {
  if (getReduxState(selectOpenFlow)?.graphPath.length === 1) {
    for (const name of ['amount', 'methods'] as const) {
      dispatch(insertStepBeforeIndex({ beforeIndex: 0, stepData: { step: depositFundsSteps.toStepId(name), state: {} } }));
    }
  }
  dispatch(popStep());
}

export const DepositFundsFlowResultStepScreenContent = ({ route }: FlowStepScreenProps) => (
  <DepositResult onDone={() => completeFlowStep(route.name)} tryAgain={tryAgain} />
);
