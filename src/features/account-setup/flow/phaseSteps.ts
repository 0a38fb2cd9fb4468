/*
 * Makes a start and an end for each of the six phases. A start records the phase in the flow's
 * saved data, and an end hands in the answers when the mode calls for it. Both finish their own
 * work before they ask the table for the way on, because its conditions depend on what that work
 * brings.
 */
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call } from '@/core/centralStore/effects';
import type { AccountSetupPhase } from '@/core/schemas/accountSetup';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { assertIsFlow, flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { accountSetupFetchOrReuseCoolingOffConfiguration } from '../setupData';
import { finishAccountSetupPhase } from '../submission/finishAccountSetupPhase';
import { submitRetest } from '../submission/submitRetest';
import type { SetupStepName } from './accountSetupSteps';
import { createSetupStep, getNextSetupStep } from './createSetupStep';

// The invisible steps that frame each phase: the first says where the customer is, the last sends what they answered.

const unseen: Partial<FlowStepBehaviour> = {
  noProgressBar: true,
  // Nobody can press a button here, so the steps complete by themselves. The undefined below is
  // spread over the default logger and replaces it, which keeps them out of the completion events.
  canCompleteWithoutUserInput: () => true,
  onDidCompleteLogging: undefined,
};

/** In these the service may have closed the way for a while. */
const closable: readonly AccountSetupPhase[] = ['FINANCIAL_DETAILS', 'PRODUCT_RELEVANCE', 'APPROPRIATENESS_TEST'];

/**
 * Overrides two methods of the common step and still calls its prepareData, so the prepared data
 * has the usual shape.
 */
const createStart = (name: SetupStepName, phase: AccountSetupPhase): FlowStepBehaviour => {
  const step = createSetupStep(name, unseen);
  return {
    ...step,
    prepareData(state) {
      assertIsFlow(state, 'account-setup', name);
      const { mode, modeParams } = state.customFlowSaveableData;
      // Written again, it would take the phase's part away.
      if (mode !== 'cdd-recheck' && modeParams.currentPhase !== phase) dispatch(flowsSlice.actions.accountSetupSetCurrentPhase(phase));
      return step.prepareData(state);
    },
    async getNextStep(state) {
      assertIsFlow(state, 'account-setup', name);
      const isSetup = state.customFlowSaveableData.mode === 'setup';
      // Must be done before the table is asked: the start's row chooses between cool-off and intro
      // by this data. 'PERSONAL_DETAILS', for one, goes on without it.
      if (isSetup && closable.includes(phase)) await accountSetupFetchOrReuseCoolingOffConfiguration();
      return getNextSetupStep(name);
    },
  };
};

const createEnd = (name: SetupStepName, phase: AccountSetupPhase): FlowStepBehaviour =>
  createSetupStep(name, {
    ...unseen,
    // A generator, so that the effects of the submission run as part of this step. If one of them
    // throws, the next step isn't looked up.
    *getNextStep() {
      const { mode } = getReduxState(getAndAssertFlowState('account-setup')).customFlowSaveableData;
      // Comes before the lookup because waitsFor goes by the phase that the service wants next. A
      // recheck submits nothing here.
      if (mode === 'setup') yield* finishAccountSetupPhase(phase);
      // A retest hands in its answers at the end of this one phase only.
      if (mode === 'appropriateness-retest' && phase === 'APPROPRIATENESS_TEST') yield* call(submitRetest);
      return yield* call(getNextSetupStep, name);
    },
  });

/**
 * Key, name and phase have to be kept in line by hand, as the types accept any step name with any
 * phase.
 */
export const phaseSteps = {
  'personal-details-phase-start': createStart('personal-details-phase-start', 'PERSONAL_DETAILS'),
  'personal-details-phase-end': createEnd('personal-details-phase-end', 'PERSONAL_DETAILS'),
  'financial-details-phase-start': createStart('financial-details-phase-start', 'FINANCIAL_DETAILS'),
  'financial-details-phase-end': createEnd('financial-details-phase-end', 'FINANCIAL_DETAILS'),
  'account-details-phase-start': createStart('account-details-phase-start', 'ACCOUNT_DETAILS'),
  'account-details-phase-end': createEnd('account-details-phase-end', 'ACCOUNT_DETAILS'),
  'product-relevance-phase-start': createStart('product-relevance-phase-start', 'PRODUCT_RELEVANCE'),
  'product-relevance-phase-end': createEnd('product-relevance-phase-end', 'PRODUCT_RELEVANCE'),
  'appropriateness-test-phase-start': createStart('appropriateness-test-phase-start', 'APPROPRIATENESS_TEST'),
  'appropriateness-test-phase-end': createEnd('appropriateness-test-phase-end', 'APPROPRIATENESS_TEST'),
  'terms-and-policies-phase-start': createStart('terms-and-policies-phase-start', 'TERMS_AND_POLICIES'),
  'terms-and-policies-phase-end': createEnd('terms-and-policies-phase-end', 'TERMS_AND_POLICIES'),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
