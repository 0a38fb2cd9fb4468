import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { call, pause, put, take, underLoader } from '@/core/centralStore/effects';
import { retryAccountSetupTestLoader } from '@/core/centralStore/loaders';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { isFuture } from '@/core/util/timestamps';
import { extractFlowStepIdFromStep } from '@/features/flows/flowDefinitions';
import { FlowHasGone, flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { handleError } from '@/store/customer/handleError';
import { useGetCloseOnlyRestrictions } from '@/store/onboarding/useGetCloseOnlyRestrictions';
import { cfdTestSteps } from '../answers/dropOutdatedAnswers';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { getFlowEventProperties } from '../flow/createSetupStep';
import { accountSetupFetchOrReuseCoolingOffConfiguration, useWatchedStore } from '../setupData';
import { markEducationalVideoWatched } from '../setupEndpoints';
import { tellWhenAvailable } from './tellWhenAvailable';

// A customer who had to wait tries again. Whether the time has come, the service says.

const actions = flowsSlice.actions;
const getSetup = () => getReduxState(getAndAssertFlowState('account-setup'));

/** Leads back to the intro of the questions, from which the customer goes through them again. */
function* goBackTo(intro: SetupStepName, event: string, rejectReason?: string) {
  const state = getSetup();
  const top = state.graphPath.at(-1);
  if (!top) return;
  AmplitudeLogger.logEvent(event, {
    ...getFlowEventProperties(state),
    flowStepId: extractFlowStepIdFromStep(top.step),
    rejectReason,
  });
  const step = accountSetupSteps.toStepId(intro);
  if (!state.graphPath.some((entry) => entry.step === step)) {
    yield* put(actions.requestInsertStepBeforeIndexIfNotExists({ beforeIndex: state.graphPath.length - 1, step }));
    // It may have to be fetched, and the flow may be closed meanwhile.
    const { type } = yield* take(actions.insertStepBeforeIndex, actions.stepStayed, actions.resetState);
    if (type !== actions.insertStepBeforeIndex.type) return;
  }
  yield* pause(100);
  yield* put(actions.popStep());
  yield* call(delayUntilInteractionsFinished);
  yield* put(actions.deleteAllStepsExcept({ steps: [step, accountSetupSteps.toStepId('countries')], preserveStateAndOutput: true }));
}

/** Known until the service says that it is over. */
const getRejectReason = () => getSetup().customFlowData.external.coolingOffReason ?? undefined;

/** Whether the customer may go on. If not, they are told when. */
async function isCoolingOffOver(): Promise<boolean> {
  let coolingOff = await accountSetupFetchOrReuseCoolingOffConfiguration();
  const known = coolingOff?.videos?.watchedVideoIds;
  const missing = known ? useWatchedStore.getState().videoIds.filter((videoId) => !known.includes(videoId)) : [];
  if (missing.length > 0) {
    const results = await Promise.all(missing.map((videoId) => markEducationalVideoWatched.execute({ path: { videoId } })));
    const failed = results.find((result) => !result.ok);
    if (failed) throw failed.error;
    coolingOff = await accountSetupFetchOrReuseCoolingOffConfiguration();
  }
  if (coolingOff) tellWhenAvailable(coolingOff.coolingOffDeadline);
  return !coolingOff;
}

async function isRestrictionOver(): Promise<boolean> {
  const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} }, { staleAfterMs: 0 });
  if (!restrictions.ok) throw restrictions.error;
  const deadline = restrictions.data.activeCloseOnly ? restrictions.data.coolingOffDeadline : undefined;
  if (!deadline || !isFuture(deadline)) return true;
  tellWhenAvailable(deadline);
  return false;
}

/** Leaves the customer where they are when the service can't be asked. */
function* underRetryLoader(work: () => Generator) {
  try {
    yield* underLoader(retryAccountSetupTestLoader, work);
  } catch (error) {
    if (!(error instanceof FlowHasGone)) handleError(error);
  }
}

/** Other questions are drawn, and none of the old answers stays. */
export function* onAccountSetupRetryCFDTest() {
  yield* underRetryLoader(function* () {
    if (!(yield* call(isCoolingOffOver))) return;
    yield* put(actions.accountSetupSetAppropriatenessData(undefined));
    yield* put(actions.accountSetupSetCfdQuestionPool(undefined));
    yield* put(actions.deleteSteps({ steps: cfdTestSteps, preserveStateAndOutput: false }));
    yield* goBackTo('cfd-suitability-assessment-intro', 'account-setup-appropriateness-retry');
  });
}

export function* onRetryFinancialDetailsPhase() {
  yield* underRetryLoader(function* () {
    const reason = getRejectReason();
    if (yield* call(isCoolingOffOver)) yield* goBackTo('financial-details-intro', 'account-setup-financial-details-retry', reason);
  });
}

/** From where a recheck or the questions on the product have stopped. */
export function* onUpdateInformation() {
  const isRecheck = getSetup().customFlowSaveableData.mode === 'cdd-recheck';
  const reason = getRejectReason();
  yield* underRetryLoader(function* () {
    if (!(yield* call(isRecheck ? isRestrictionOver : isCoolingOffOver))) return;
    yield* goBackTo(isRecheck ? 'cdd-recheck-intro' : 'product-relevance-intro', 'account-setup-update-information', reason);
  });
}

/** A video that was watched may end the cooling-off. */
export function* onEducationalVideoWatched({ payload: videoId }: PayloadAction<string>) {
  useWatchedStore.setState(({ videoIds }) => ({ videoIds: [...videoIds, videoId] }));
  try {
    const result = yield* call(markEducationalVideoWatched.execute, { path: { videoId } });
    if (!result.ok) throw result.error;
    AmplitudeLogger.logEvent('educational-video-watched', { videoId });
    yield* call(accountSetupFetchOrReuseCoolingOffConfiguration);
  } catch (error) {
    // Reported again before the retry.
    console.log('[onEducationalVideoWatched]', error);
  }
}
