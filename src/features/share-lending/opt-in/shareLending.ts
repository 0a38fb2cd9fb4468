/*
 * Changes the customer's lending status and decides whether the opt-in flow or the dashboard
 * opens. Updates pass through one function, which sends the status, keeps the local one in step
 * and logs the change. A session stamp taken at the start stops an answer from being applied to
 * another account. A counter of running updates lets other code see that a decision is on its way.
 * Opening a flow goes through one gate that checks for open flows and for pie creation.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { call, underLoader } from '@/core/centralStore/effects';
import type { LoaderId } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getIsFlowOpen, openFlow } from '@/features/flows/openFlow';
import { ensurePieCreationIsNotInProgress } from '@/features/pie-creation/getIsPieCreationInProgress';
import { type ShareLendingStatus, useGetShareLendingStatus, useSetShareLendingStatus } from '../shareLendingEndpoints';
import { shareLendingDashboardTabScreen } from '../shareLendingScreens';
import {
  getIsAccountEligibleForShareLending,
  getIsTradingTypeEligibleForShareLending,
  getShareLendingStatus,
  getShouldOpenShareLendingOptInFlow,
  setShareLendingStatus,
} from '../shareLendingStatus';
import type { ShareLendingStart, shareLendingSlice } from './shareLendingSlice';
import { shareLendingSteps } from './shareLendingSteps';

type Actions = typeof shareLendingSlice.actions;
const { toStepId } = shareLendingSteps;

/**
 * A counter rather than a flag, since updates may overlap and the first to finish mustn't hide the
 * other.
 */
let changesUnderWay = 0;
export const getIsShareLendingStatusChanging = (): boolean => changesUnderWay > 0;

function* sendStatus(status: ShareLendingStatus, stamp: SessionStamp) {
  // With no status known it is read first. A failed read ends the attempt, and a status that
  // already is the wanted one counts as success without being sent.
  if (getShareLendingStatus() === undefined) {
    const known = yield* call(() => useGetShareLendingStatus.execute({}));
    if (!known.ok || known.data.status === status || !isCurrentSession(stamp)) return known;
  }
  const sent = yield* call(useSetShareLendingStatus.execute, { body: { status } });
  // A clear refusal is returned as it is. Only when it's open whether the change went through, as
  // when the answer got lost, is the status asked for again.
  if (sent.ok || !isOutcomeUnknown(sent.error) || !isCurrentSession(stamp)) return sent;
  // Until the service has said what is true, nobody takes the earlier status for it.
  useGetShareLendingStatus.reset({});
  const known = yield* call(() => useGetShareLendingStatus.execute({}));
  // If the service now reports the wanted status, the change did work. Otherwise the first error
  // is returned, not that of the second read.
  return known.ok && known.data.status === status ? known : sent;
}

/** Whether it is so now. `isChosen`: by the customer, who then also hears of a failure. */
export function* updateShareLendingStatus(status: ShareLendingStatus, sourceUI: string, loader: LoaderId | undefined, isChosen: boolean) {
  // Taken before anything is sent, so that a change of account during the requests can be noticed
  // afterwards.
  const stamp = getSessionStamp();
  const send = () => sendStatus(status, stamp);
  changesUnderWay++;
  try {
    const result = yield* loader ? underLoader(loader, send) : send();
    // It was another account's.
    if (!isCurrentSession(stamp)) return false;
    if (!result.ok) {
      if (isChosen) result.error.handle();
      return false;
    }
  } finally {
    // In a finally, as a failed or cancelled update would otherwise count as under way for good.
    changesUnderWay--;
  }
  // Reached after success alone, so the local status and the event never run ahead of the service.
  setShareLendingStatus(status);
  AmplitudeLogger.logEvent('share-lending-status-changed', { status, sourceUI });
  return true;
}

/** For who leaves without a decision. What they have agreed to on another device meanwhile isn't taken back. */
export function* noteLackOfInterest(sourceUI: string) {
  const known = yield* call(() => useGetShareLendingStatus.execute({}, { staleAfterMs: 0 }));
  // Checked after the read, as the customer may have begun to agree while it ran. A failed read
  // leaves the status as it is.
  if (!known.ok || known.data.status !== 'EMPTY' || getIsShareLendingStatusChanging()) return;
  yield* updateShareLendingStatus('NOT_INTERESTED', sourceUI, undefined, false);
}

export function* onUpdateShareLendingStatus({ payload: { status, sourceUI, loader } }: ReturnType<Actions['updateStatus']>) {
  yield* updateShareLendingStatus(status, sourceUI, loader, true);
}

function startFlow(startingParams: ShareLendingStart): void {
  const isScheduled = startingParams.layerDescriptor?.priority?.schedule ?? false;
  // A scheduled start may come while a flow is open. Any other is dropped, so a double press opens
  // one flow.
  if (getIsFlowOpen() && !isScheduled) return;
  // The customer is told why nothing opens, but a scheduled start gives up silently, as nobody
  // asked for it.
  if (!ensurePieCreationIsNotInProgress()) {
    if (!isScheduled) showAlert(translate('pies.cant-create-pie-modal.title'));
    return;
  }
  openFlow({
    ...startingParams,
    flow: 'share-lending',
    isUserInitiated: true,
    customFlowSaveableData: {},
    sessionId: String(Date.now()),
    displaysProgress: true,
  });
}

/**
 * The header is hidden from the beginning because the first step opens with an introduction that
 * shows none. That step brings it back.
 */
const openShareLendingOptInFlow = (sourceUI: string): void =>
  startFlow({
    sourceUI,
    customFlowData: { mode: 'opt-in' },
    firstStep: toStepId('how-it-works'),
    lastStep: toStepId('success'),
    shouldHideNavigationHeader: true,
  });

export function* onOpenShareLendingOptInFlow({ payload: { sourceUI, forceOpen } }: ReturnType<Actions['openOptInFlow']>) {
  if (forceOpen || getShouldOpenShareLendingOptInFlow()) yield* call(openShareLendingOptInFlow, sourceUI);
}

/** A quick answer shows no loader at all. */
const LOADER_DELAY = 500;

/**
 * The loader is stopped on failure too, and an answer within 500 ms stops it before it has
 * appeared.
 */
function* readStatus() {
  const stopLoader = startGlobalLoaderDebounced('without-mask', LOADER_DELAY);
  try {
    return yield* call(() => useGetShareLendingStatus.execute({}));
  } finally {
    stopLoader();
  }
}

/**
 * The trading type is checked first, as that needs no request. The account's eligibility is asked
 * for only once the status is known, read here if need be, and a failed read ends with its error
 * instead of a guess.
 */
export function* onOpenShareLendingOptInFlowOrDashboard({ payload: { sourceUI } }: ReturnType<Actions['openOptInFlowOrDashboard']>) {
  if (!getIsTradingTypeEligibleForShareLending()) return showAlert(translate('share-lending.not-eligible'));
  if (getShareLendingStatus() === undefined) {
    const known = yield* readStatus();
    if (!known.ok) return void known.error.handle();
  }
  if (!getIsAccountEligibleForShareLending()) return showAlert(translate('share-lending.not-eligible'));
  if (getShouldOpenShareLendingOptInFlow()) openShareLendingOptInFlow(sourceUI);
  else yield* call(() => shareLendingDashboardTabScreen.open({ sourceUI }));
}

export function* onMaybeStartShareLendingFlow({ payload: { startingParams } }: ReturnType<Actions['maybeStartShareLendingFlow']>) {
  yield* call(startFlow, startingParams);
}
