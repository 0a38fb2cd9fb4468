import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { EventProperties } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { call } from '@/core/centralStore/effects';
import type { FlowStepBehaviour } from '@/features/flows/flowBehaviour';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { getAnalyticsFlowMode, getAndAssertFlowState, getFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { type SetupStepName, accountSetupSteps } from '../accountSetupSteps';
import { showOnboardingFraudWarningFlyout } from '../onboardingFraudWarning';
import { readSetupFacts } from '../setupFacts';

/** What every event of the flow carries. */
export const getFlowEventProperties = (state: OpenFlowState): EventProperties => ({
  flowSessionId: state.sessionId,
  sourceUI: state.sourceUI,
  flowMode: getAnalyticsFlowMode(state),
  flowStepNumber: state.graphPath.length,
});

export function logSetupStep(name: SetupStepName, state: OpenFlowState, properties: EventProperties = {}): void {
  const step = accountSetupSteps.toStepId(name);
  AmplitudeLogger.logEvent(step, { ...getFlowEventProperties(state), flowStepId: extractFlowStepIdFromStep(step), ...properties });
}

/** The way on as the table has it, from where the flow stands now. */
export async function getNextSetupStep(name: SetupStepName): Promise<Partial<Record<string, boolean>> | undefined> {
  const state = getReduxState(getFlow);
  // Closed meanwhile.
  if (state.flow !== 'account-setup') return undefined;
  const next = accountSetupSteps.getNext(name, await readSetupFacts(state));
  return next && { [accountSetupSteps.toStepId(next)]: true };
}

const canBeginDetails = (name: SetupStepName) =>
  accountSetupSteps.rows['personal-details-phase-start'].next?.some(([to]) => to === name) === true;

/** Who is talked into opening an account hears of it before they tell anything else of themselves. */
async function warnOfFraud(name: SetupStepName): Promise<boolean> {
  const facts = await readSetupFacts(getReduxState(getAndAssertFlowState('account-setup')));
  const first = facts.answers.countries ? 'countries' : accountSetupSteps.getNext('personal-details-phase-start', facts);
  if (name !== first) return true;
  const mayGoOn = await showOnboardingFraudWarningFlyout();
  // Closed behind the warning.
  getReduxState(getAndAssertFlowState('account-setup'));
  return mayGoOn;
}

/** A step of the table with what it does itself; what follows it the table says. */
export function createSetupStep(name: SetupStepName, own: Partial<FlowStepBehaviour>): FlowStepBehaviour {
  const step = accountSetupSteps.toStepId(name);
  const getOutput: FlowStepBehaviour['getOutputFromInputAndState'] = own.getOutputFromInputAndState ?? (() => ({ step }));
  return {
    screenHeaderTitle: '',
    prepareData: () => ({ step, input: {}, state: {} }),
    getNextStep: () => getNextSetupStep(name),
    onDidCompleteLogging(after, before) {
      logSetupStep(name, after, { isEditingStep: before.visitedSteps[step]?.isCompleted === true });
    },
    ...own,
    getOutputFromInputAndState: canBeginDetails(name)
      ? function* (entry) {
          const output = yield* call(getOutput, entry);
          return output && (yield* call(warnOfFraud, name)) ? output : undefined;
        }
      : getOutput,
  };
}
