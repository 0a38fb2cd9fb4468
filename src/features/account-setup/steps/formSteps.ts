import { notBuilt } from '@/core/util/notBuilt';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { UnbuiltStepScreen } from '@/features/flows/UnbuiltStepScreen';
import { type SetupStepName, accountSetupSteps } from '../accountSetupSteps';
import { addressSteps } from './addressSteps';
import { createSetupStep } from './createSetupStep';
import { documentSteps } from './documentSteps';
import { nationalitySteps } from './nationalitySteps';
import { personalSteps } from './personalSteps';
import { taxCountryStep } from './taxCountryStep';
import { taxIdSteps } from './taxIdSteps';
import { trackingStep } from './trackingStep';

/** A step without a screen. Whatever stands in its state is its answer. */
const createUnbuilt = (name: SetupStepName, own: Partial<FlowStepBehaviour> = {}): FlowStepBehaviour => {
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenComponent: UnbuiltStepScreen,
    prepareData: () => notBuilt(`the account-setup step ${name}`, { step, input: {}, state: {} }),
    getOutputFromInputAndState: ({ state }: { state: object }) => (Object.keys(state).length > 0 ? { step, output: state } : undefined),
    ...own,
  });
};

export const formSteps = {
  ...nationalitySteps,
  ...personalSteps,
  'tax-country': taxCountryStep,
  ...taxIdSteps,
  ...addressSteps,
  'tracking-transparency': trackingStep,
  ...documentSteps,
  'cdd-recheck-info': createUnbuilt('cdd-recheck-info'),
  'cfd-cooling-off-videos': createUnbuilt('cfd-cooling-off-videos'),
  'beneficial-owner-declaration': createUnbuilt('beneficial-owner-declaration'),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
