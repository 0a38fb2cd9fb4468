import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import { type VerificationStepName, verificationSteps } from '../verificationSteps';
import { createVerificationStep, logVerificationStep } from './createVerificationStep';
import { WaitStepScreen } from './WaitStepScreen';

const createWait = (name: VerificationStepName, endsByItself: boolean): FlowStepBehaviour => {
  const step = verificationSteps.toStepId(name);
  return createVerificationStep(name, {
    screenComponent: WaitStepScreen,
    prepareData(state) {
      assertIsFlow(state, 'identity-verification', name);
      return { step, input: { activationState: state.customFlowData.activationState, endsByItself }, state: {} };
    },
    getOutputFromInputAndState: ({ state }: { state: object }) => ({ step, output: state }),
    onWillAppear: (state) => logVerificationStep(name, state),
  });
};

export const waitSteps = {
  'pending-documents': createWait('pending-documents', true),
  'pending-id-check': createWait('pending-id-check', true),
  'pending-verification': createWait('pending-verification', false),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
