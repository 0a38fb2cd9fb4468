import { logException } from '@/core/analytics/crashReporter';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, pause, put, spawn, take } from '@/core/centralStore/effects';
import { loadersSlice, prepareFlowStepLoader } from '@/core/centralStore/loaders';
import type { AccountSetupPhase } from '@/core/schemas/accountSetup';
import { Time } from '@/core/util/time';
import { refreshCustomerDetails } from '@/features/customer-details/refreshCustomerDetails';
import { flowsSlice, getAndAssertFlowState, getFlow, selectOpenFlow, readRun } from '@/features/flows/flowsSlice';
import { removeAllButLastStepFromGraphPathAfterNextPush } from '@/features/flows/trimGraphPath';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { getPhaseOfService, readSetupFacts } from '../answers/setupFacts';
import { dropLeftAnswers } from './setupRequests';
import { submitPhase } from './submitPhase';

/** How often the service is asked whether it has taken the answers in, a second apart. */
const ATTEMPTS = 10;

/** What the service has taken since the app started: run, phase, and the last answer, which the customer can still change. */
const accepted = new Set<string>();

async function fetchPhaseOfService(): Promise<AccountSetupPhase | undefined> {
  const progress = await accountProgress.get({ forceFetch: true });
  if (!progress.ok) throw progress.error;
  return getPhaseOfService();
}

/** The service has taken in what the customer said of themselves, and in which currency they keep the account. */
function readCustomerAgain(): void {
  refreshCustomerDetails();
  void retrieveCustomerAccounts({ ignoreCache: true });
}

/** The service stands elsewhere than the customer: nothing is sent, and the checklist says what is next. */
function* leaveForChecklist(completedPhase: AccountSetupPhase) {
  const currentStepPhase = getPhaseOfService();
  readCustomerAgain();
  logException('End of account setup phase with wrong completedPhase', {
    team: 'customer-registrations',
    data: { currentStepPhase, completedPhase },
  });
  const sessionId = getReduxState(selectOpenFlow)?.sessionId;
  yield* put(flowsSlice.actions.forceClose());
  while (sessionId && getReduxState(selectOpenFlow)?.sessionId === sessionId) yield* take(flowsSlice.actions.resetState);
  // After the last phase, closing the flow leads on by itself.
  if (currentStepPhase) accountProgress.open({ sourceUI: '-' });
}

function* waitUntilServiceHasMoved(completedPhase: AccountSetupPhase) {
  for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
    yield* pause(Time.SECOND);
    // The service may have told it by itself.
    if (getPhaseOfService() !== completedPhase) return true;
    yield* call(accountProgress.get, { forceFetch: true });
    if (getPhaseOfService() !== completedPhase) return true;
  }
  return false;
}

/**
 * Sends a phase once all of it is answered, and returns when the service waits for the next. Where the customer stands is always
 * asked first: an answer that got lost has done its work all the same.
 */
export function* finishAccountSetupPhase(completedPhase: AccountSetupPhase) {
  const { sessionId, customFlowSaveableData, graphPath, visitedSteps } = getReduxState(getAndAssertFlowState('account-setup'));
  const last = graphPath.at(-1)?.step;
  const id = JSON.stringify([sessionId, completedPhase, last && visitedSteps[last]?.output]);
  const phase = yield* call(fetchPhaseOfService);
  if (phase === 'APPROPRIATENESS_TEST' && completedPhase === 'ACCOUNT_DETAILS') return;
  if (phase !== completedPhase) {
    if (!accepted.has(id)) return yield* leaveForChecklist(completedPhase);
    // It was taken, and only the next step couldn't be shown.
    return void (yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush()));
  }
  const state = readRun(getReduxState(getFlow), sessionId);
  dispatch(loadersSlice.actions.startLoading(prepareFlowStepLoader));
  const facts = yield* call(readSetupFacts, state);
  const { currentSubPhase } = customFlowSaveableData.modeParams;
  const subPhase = completedPhase === 'PERSONAL_DETAILS' ? currentSubPhase : undefined;
  const unknown = yield* call(submitPhase, completedPhase, subPhase, dropLeftAnswers(facts));
  const hasMoved = yield* waitUntilServiceHasMoved(completedPhase);
  if (hasMoved) {
    accepted.add(id);
    readCustomerAgain();
  }
  // Whoever has closed it meanwhile may have begun another.
  readRun(getReduxState(getFlow), sessionId);
  if (!hasMoved) {
    if (unknown) throw unknown;
    return yield* leaveForChecklist(completedPhase);
  }
  yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
}
