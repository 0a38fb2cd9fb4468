/*
 * Turns the stored state of an open flow into the facts by which the step table chooses the next
 * step. The answers are derived anew from the visited steps, while the readiness to trade is read
 * from outside the given state.
 */
import { assertIsFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { type VerificationAnswers, type VerificationFacts, verificationSteps } from './verificationSteps';

/**
 * Every step name becomes a key; a step that wasn't visited has undefined as its answer.
 */
export const getVerificationAnswers = ({ visitedSteps }: OpenFlowState): VerificationAnswers =>
  Object.fromEntries(verificationSteps.names.map((name) => [name, visitedSteps[verificationSteps.toStepId(name)]?.output]));

export function readVerificationFacts(state: OpenFlowState): VerificationFacts {
  assertIsFlow(state, 'identity-verification');
  const { activationState } = state.customFlowData;
  if (!activationState) throw new Error('The identity verification has no activation state');
  return {
    activationState,
    answers: getVerificationAnswers(state),
    isReadyToTrade: getCustomerIsReadyToTradeWithActivationStatusCheck(),
  };
}
