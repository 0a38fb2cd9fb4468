import { notBuilt } from '@/core/util/notBuilt';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { getAnalyticsFlowMode } from '@/features/flows/flowsSlice';
import { UnbuiltStepScreen } from '@/features/flows/UnbuiltStepScreen';
import { type SetupStepName, accountSetupSteps } from '../accountSetupSteps';
import type { SetupAnswers } from '../setupAnswers';
import { addressSteps } from './addressSteps';
import { createSetupStep } from './createSetupStep';
import { nationalitySteps } from './nationalitySteps';
import { personalSteps } from './personalSteps';
import { taxCountryStep } from './taxCountryStep';
import { taxIdSteps } from './taxIdSteps';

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
  'cdd-recheck-info': createUnbuilt('cdd-recheck-info'),
  'tracking-transparency': createUnbuilt('tracking-transparency'),
  'cfd-cooling-off-videos': createUnbuilt('cfd-cooling-off-videos'),
  'beneficial-owner-declaration': createUnbuilt('beneficial-owner-declaration'),
  'omnibus-bank-account': createUnbuilt('omnibus-bank-account'),
  'terms-and-policies': createUnbuilt('terms-and-policies', {
    // Who repeats a test has agreed long ago.
    canCompleteWithoutUserInput: (_entry, state) => getAnalyticsFlowMode(state) !== 'setup',
    getOutputFromInputAndState: ({ state: { items = [] } }: { state: SetupAnswers['terms-and-policies'] & object }) => ({
      step: accountSetupSteps.toStepId('terms-and-policies'),
      output: { items },
    }),
  }),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
