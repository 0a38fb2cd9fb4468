import { notBuilt } from '@/core/util/notBuilt';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { UnbuiltStepScreen } from '@/features/flows/UnbuiltStepScreen';
import { type SetupStepName, accountSetupSteps } from '../accountSetupSteps';
import { createSetupStep } from './createSetupStep';

/** A step without a screen. Whatever stands in its state is its answer. */
const createUnbuilt = (name: SetupStepName): FlowStepBehaviour => {
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenComponent: UnbuiltStepScreen,
    prepareData: () => notBuilt(`the account-setup step ${name}`, { step, input: {}, state: {} }),
    getOutputFromInputAndState: ({ state }: { state: object }) => (Object.keys(state).length > 0 ? { step, output: state } : undefined),
  });
};

export const formSteps = {
  'cdd-recheck-info': createUnbuilt('cdd-recheck-info'),
  nationality: createUnbuilt('nationality'),
  'second-nationality': createUnbuilt('second-nationality'),
  name: createUnbuilt('name'),
  'date-of-birth': createUnbuilt('date-of-birth'),
  'tax-country': createUnbuilt('tax-country'),
  'nationality-tax-id': createUnbuilt('nationality-tax-id'),
  'tax-id': createUnbuilt('tax-id'),
  'second-tax-id': createUnbuilt('second-tax-id'),
  address: createUnbuilt('address'),
  'address-manual': createUnbuilt('address-manual'),
  'phone-number': createUnbuilt('phone-number'),
  'tracking-transparency': createUnbuilt('tracking-transparency'),
  'cfd-cooling-off-videos': createUnbuilt('cfd-cooling-off-videos'),
  'beneficial-owner-declaration': createUnbuilt('beneficial-owner-declaration'),
  'omnibus-bank-account': createUnbuilt('omnibus-bank-account'),
  'terms-and-policies': createUnbuilt('terms-and-policies'),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
