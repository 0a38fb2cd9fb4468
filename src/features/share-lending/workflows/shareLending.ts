import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { call, underLoader } from '@/core/centralStore/effects';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { getIsFlowOpen, openFlow } from '@/features/flows/openFlow';
import { ensurePieCreationIsNotInProgress } from '@/features/pie-creation/getIsPieCreationInProgress';
import { type ShareLendingStatus, useGetShareLendingStatus, useSetShareLendingStatus } from '../shareLendingEndpoints';
import { shareLendingDashboardTabScreen, shareLendingOptInScreen } from '../shareLendingScreens';
import type { shareLendingSlice } from '../shareLendingSlice';
import {
  getIsAccountEligibleForShareLending,
  getIsTradingTypeEligibleForShareLending,
  getShareLendingStatus,
  getShouldOpenShareLendingOptInFlow,
  setShareLendingStatus,
} from '../shareLendingStatus';

type Actions = typeof shareLendingSlice.actions;

/** Whether it is so now. `isChosen`: by the customer, who then also hears of a failure. */
export function* updateShareLendingStatus(status: ShareLendingStatus, sourceUI: string, loader: string | undefined, isChosen: boolean) {
  const send = function* () {
    const sent = yield* call(useSetShareLendingStatus.execute, { body: { status } });
    if (sent.ok || !isOutcomeUnknown(sent.error)) return sent;
    const known = yield* call(() => useGetShareLendingStatus.execute({}, { staleAfterMs: 0 }));
    return known.ok && known.data.status === status ? known : sent;
  };
  const result = yield* loader ? underLoader(loader, send) : send();
  if (!result.ok) {
    if (isChosen) result.error.handle();
    return false;
  }
  setShareLendingStatus(status);
  AmplitudeLogger.logEvent('share-lending-status-changed', { status, sourceUI });
  return true;
}

export function* onUpdateShareLendingStatus({ payload: { status, sourceUI, loader } }: ReturnType<Actions['updateStatus']>) {
  yield* updateShareLendingStatus(status, sourceUI, loader, true);
}

function* openShareLendingOptInFlow(sourceUI: string) {
  yield* call(() => shareLendingOptInScreen.open({ sourceUI }));
}

export function* onOpenShareLendingOptInFlow({ payload: { sourceUI, forceOpen } }: ReturnType<Actions['openOptInFlow']>) {
  if (forceOpen || getShouldOpenShareLendingOptInFlow()) yield* openShareLendingOptInFlow(sourceUI);
}

/** A quick answer shows no loader at all. */
const LOADER_DELAY = 500;

function* readStatus() {
  const stopLoader = startGlobalLoaderDebounced('without-mask', LOADER_DELAY);
  try {
    yield* call(() => useGetShareLendingStatus.execute({}));
  } finally {
    stopLoader();
  }
}

export function* onOpenShareLendingOptInFlowOrDashboard({ payload: { sourceUI } }: ReturnType<Actions['openOptInFlowOrDashboard']>) {
  if (!getIsTradingTypeEligibleForShareLending()) return;
  if (getShareLendingStatus() === undefined) yield* readStatus();
  if (!getIsAccountEligibleForShareLending()) return;
  if (getShouldOpenShareLendingOptInFlow()) yield* openShareLendingOptInFlow(sourceUI);
  else yield* call(() => shareLendingDashboardTabScreen.open({ sourceUI }));
}

export function* onMaybeStartShareLendingFlow({ payload: { startingParams } }: ReturnType<Actions['maybeStartShareLendingFlow']>) {
  const isScheduled = startingParams.layerDescriptor?.priority?.schedule ?? false;
  if ((getIsFlowOpen() && !isScheduled) || !ensurePieCreationIsNotInProgress()) return;
  yield* call(() =>
    openFlow({
      ...startingParams,
      flow: 'share-lending',
      isUserInitiated: true,
      customFlowSaveableData: {},
      sessionId: String(Date.now()),
      displaysProgress: true,
    } as Parameters<typeof openFlow>[0]),
  );
}
