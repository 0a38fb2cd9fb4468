import { useReduxAction } from '@/core/centralStore/centralStore';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { flowsSlice } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { DepositResult } from '../screens/DepositResultScreen';

export function DepositFundsFlowResultStepScreen({ route }: FlowStepScreenProps) {
  const goBack = useReduxAction(flowsSlice.actions.popStep);
  return <DepositResult onDone={() => completeFlowStep(route.name)} tryAgain={() => goBack()} />;
}
