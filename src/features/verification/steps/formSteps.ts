import { notBuilt } from '@/core/util/notBuilt';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { UnbuiltStepScreen } from '@/features/flows/UnbuiltStepScreen';
import { type VerificationStepName, verificationSteps } from '../verificationSteps';
import { createVerificationStep } from './createVerificationStep';

/** A step without a screen. Whatever stands in its state is its answer. */
const createUnbuilt = (name: VerificationStepName): FlowStepBehaviour => {
  const step = verificationSteps.toStepId(name);
  return createVerificationStep(name, {
    screenComponent: UnbuiltStepScreen,
    prepareData: () => notBuilt(`the verification step ${name}`, { step, input: {}, state: {} }),
    getOutputFromInputAndState: ({ state }: { state: object }) => (Object.keys(state).length > 0 ? { step, output: state } : undefined),
  });
};

const names = [
  'source-of-wealth-intro',
  'source-of-wealth-financial-details-question-1',
  'source-of-wealth-financial-details-question-2',
  'source-of-wealth-financial-details-question-3',
  'source-of-wealth-financial-details-question-4',
  'source-of-wealth-financial-details-question-5',
  'source-of-wealth-cool-off',
  'source-of-wealth-questions',
  'source-of-wealth-document-type-select',
  'source-of-wealth-document-upload',
] as const satisfies readonly VerificationStepName[];

export const formSteps = Object.fromEntries(names.map((name) => [name, createUnbuilt(name)])) as Record<
  (typeof names)[number],
  FlowStepBehaviour
>;
