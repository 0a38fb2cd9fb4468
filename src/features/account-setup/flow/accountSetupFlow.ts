import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { logGtmEvent } from '@/core/analytics/firebase';
import { dispatch } from '@/core/centralStore/centralStore';
import { getGlobalLoader, loadersSlice } from '@/core/centralStore/loaders';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import type { FlowBehaviour, FlowStepBehaviour, FlowStepBehaviours } from '@/features/flows/flowBehaviour';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { getAccountTradingType, getCustomerEmail, getCustomerUuid } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { startAccountProgressStep } from '@/store/onboarding/accountProgressSteps';
import { maybeStartIdentityVerificationFlowOrOpenAccountProgress, useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { dropOutdatedAnswers } from '../answers/dropOutdatedAnswers';
import { noticeSteps } from '../notices/noticeSteps';
import { choiceSteps } from '../personal-details/choiceSteps';
import { questionSteps } from '../questions/questionSteps';
import { type SetupStepName, accountSetupSteps } from './accountSetupSteps';
import { getIsAccountEligibleForChooseHowToInvest } from './chooseHowToInvest';
import { getFlowEventProperties } from './createSetupStep';
import { formSteps } from './formSteps';
import { getLoggingTradingTypeForCurrentAccount } from './loggingTradingType';
import { phaseSteps } from './phaseSteps';

type SetupState = OpenFlowState<'account-setup'>;

const getTop = ({ graphPath }: OpenFlowState): SetupStepName | undefined => {
  const top = graphPath.at(-1);
  return top && accountSetupSteps.toName(top.step);
};

const getEventProperties = (state: OpenFlowState) => ({
  ...getFlowEventProperties(state),
  flowStepId: state.graphPath.length > 0 ? extractFlowStepIdFromStep(state.graphPath.at(-1)!.step) : undefined,
});

/** Of a customer who stopped, whether they can go on there: the service may have moved on, or the reason may be another. */
function canUseStoredState(state: OpenFlowState, saved: OpenFlowState): boolean {
  if (state.flow !== 'account-setup' || saved.flow !== 'account-setup') return false;
  const [{ mode, modeParams: now }, { mode: savedMode, modeParams: then }] = [state.customFlowSaveableData, saved.customFlowSaveableData];
  const top = getTop(saved);
  // Closing one would have ended the run.
  const isOver = top !== undefined && accountSetupSteps.rows[top].kind === 'outcome';
  if (mode !== savedMode || now.tradingType !== then.tradingType || isOver) return false;
  const isSameDate = (a?: string, b?: string) => !a || !b || a === b;
  if (mode === 'appropriateness-retest') {
    return now.isCloseOnly === then.isCloseOnly && isSameDate(now.cutOffDeadline, then.cutOffDeadline);
  }
  if (now.customerUuid !== then.customerUuid) return false;
  return mode === 'cdd-recheck'
    ? isSameDate(now.deadline, then.deadline)
    : now.currentPhase === then.currentPhase && now.currentSubPhase === then.currentSubPhase;
}

function onStarted(state: OpenFlowState): void {
  AmplitudeLogger.logEvent('account-setup-open', getEventProperties(state));
  const [customerEmail, user_id] = [getCustomerEmail(), getCustomerUuid()];
  if (!customerEmail || !user_id) return;
  logGtmEvent('orma_open', { user_id, customerEmail });
}

const warnings: readonly SetupStepName[] = ['cfd-risk-warning', 'crypto-risk-warning', 'invest-risk-warning'];

const globalLoader = {
  start: () => dispatch(loadersSlice.actions.startLoading(getGlobalLoader('with-mask'))),
  stop: () => dispatch(loadersSlice.actions.stopLoading(getGlobalLoader('with-mask'))),
};

/** What comes after the flow, however it was closed. */
async function onDidClose(state: OpenFlowState): Promise<void> {
  assertIsFlow(state, 'account-setup');
  const { mode } = state.customFlowSaveableData;
  if (mode === 'cdd-recheck' && getTop(state) === 'cdd-recheck-success') {
    const reason = 'verification-recheck';
    const stamp = getSessionStamp();
    // The answers decide which documents the service wants.
    await coverWhileSlow(useGetCustomerActivationState.execute({}, { staleAfterMs: 0 }));
    if (!isCurrentSession(stamp)) return;
    maybeStartIdentityVerificationFlowOrOpenAccountProgress({ trigger: 'user-action', reason }, reason);
  }
  const next = accountProgress.getStepAfter('SETUP');
  if (mode !== 'setup' || !next || !accountProgress.isStepCompleted('SETUP')) return;
  const tradingType = getAccountTradingType();
  await startAccountProgressStep(next, globalLoader, {
    openChooseHowToInvestInsteadOfDeposit:
      next.name === 'DEPOSIT' && tradingType !== undefined && getIsAccountEligibleForChooseHowToInvest(tradingType),
  });
}

export const AccountSetupFlowBehaviour: FlowBehaviour = {
  shouldStart: (state) =>
    state.flow === 'account-setup' && (state.customFlowSaveableData.mode !== 'appropriateness-retest' || getAccountTradingType() === 'CFD'),
  canUseStoredState,
  reviseStoredState: (saved) => dropOutdatedAnswers(saved as SetupState),
  onStarted,
  savesEachStep: true,
  shouldClose(state, hasOutput) {
    const top = getTop(state);
    if (top && accountSetupSteps.rows[top].kind === 'outcome') return 'close-and-clear-storage';
    return hasOutput ? 'close-and-save' : 'close';
  },
  onWillClose(state) {
    if (state.flow !== 'account-setup' || state.graphPath.length === 0) return;
    const coolingOffPeriod = Boolean(state.customFlowData.external.coolingOffDeadline);
    AmplitudeLogger.logEvent('account-setup-closed', { ...getEventProperties(state), coolingOffPeriod });
  },
  onStepCompleted(state, { step, input }) {
    if (state.flow !== 'account-setup' || state.customFlowSaveableData.mode === 'cdd-recheck') return;
    const name = accountSetupSteps.toName(step);
    if (warnings.includes(name) && !(input as { description?: string }).description) return;
    const tradingType = getLoggingTradingTypeForCurrentAccount();
    if (tradingType) Amplitude.setUserProperties({ [`${tradingType.toLowerCase()}SetupCurrentStep`]: name });
  },
  onDidClose,
};

const steps: Record<SetupStepName, FlowStepBehaviour> = { ...phaseSteps, ...questionSteps, ...noticeSteps, ...choiceSteps, ...formSteps };

export const accountSetupStepBehaviours: FlowStepBehaviours = Object.fromEntries(
  accountSetupSteps.names.map((name) => [accountSetupSteps.toStepId(name), steps[name]]),
);
