/*
 * Opens the professional account flow at the step that fits the customer's application, and takes
 * back evidence they have given. Opening fetches the application from the service, turns its two
 * statuses into a first and a last step, and hands these to openFlow. A start the customer asked
 * for runs under a loader and tells of failures; any other start keeps them quiet. Taking evidence
 * back works on the stored application instead, and changes the store before the service has
 * answered.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { dispatch } from '@/core/centralStore/centralStore';
import { call, pause, put, select, underLoader } from '@/core/centralStore/effects';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { ProUpgradeSourceUIs } from '@/core/schemas/openReasons';
import type { ProAccountStatus } from '@/core/schemas/proAccount';
import { showAlert } from '@/core/ui/components/alerts';
import type { FlowStartParams } from '@/features/flows/flowState';
import { DefaultFlowLayerPriority, openFlow } from '@/features/flows/openFlow';
import { getIsProCfdAccount, maybeFetchAndSetCfdAccountInfo } from '@/features/trading/cfdAccountInfo';
import { getCustomerId, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { reLogIn } from '@/store/session/session';
import { type ProAccountCriterion, deleteEvidenceForCriterionForProAccountApplication } from '../proAccountCalls';
import { selectProAccountStatus, isOpenApplication, proAccountStatusSlice } from '../proAccountStatus';
import { fetchProAccountApplication } from './proAccountApplication';
import { type ProUpgradeStepName, proUpgradeSteps } from './proUpgradeSteps';

/**
 * The same name twice makes a flow of that single step.
 */
type Ends = readonly [first: ProUpgradeStepName, last: ProUpgradeStepName];

/**
 * Looked up only for customers who aren't active. 'initialized' skips the introduction and the
 * questions, since the application is created on leaving 'knowledge'; 'completed' and 'cancelled'
 * start over.
 */
const endsByStatus: Record<NonNullable<Extract<ProAccountStatus, { customerStatus: 'inactive' }>['applicationStatus']>, Ends> = {
  completed: ['intro', 'pending'],
  cancelled: ['intro', 'pending'],
  initialized: ['upgrade-criteria', 'pending'],
  submitted: ['pending', 'pending'],
  rejected: ['rejected', 'rejected'],
  'pending-client': ['intro', 'intro'],
};

/**
 * The customer status decides first: the application status of an active customer matters only if
 * it is 'approved'. Without an application status an inactive customer begins at 'intro'.
 */
function getEnds({ customerStatus, applicationStatus }: ProAccountStatus): Ends {
  if (customerStatus === 'active') return applicationStatus === 'approved' ? ['approved', 'approved'] : ['active', 'active'];
  return applicationStatus ? endsByStatus[applicationStatus] : ['intro', 'pending'];
}

export function getProAccountStartParams(
  application: ProAccountStatus,
  customerId: number,
  sourceUI: ProUpgradeSourceUIs,
  isUserInitiated: boolean,
): FlowStartParams<'pro-upgrade'> {
  const [first, last] = getEnds(application);
  const { applicationStatus, customerStatus } = application;
  // For example, 'initialized' gives 'upgrade-criteria' as the first step and so a progress of
  // 0.5, while 'cancelled' gives 'intro' and 0.
  return {
    isUserInitiated,
    flow: 'pro-upgrade',
    firstStep: proUpgradeSteps.toStepId(first),
    lastStep: proUpgradeSteps.toStepId(last),
    displaysProgress: true,
    startingProgress: first === 'upgrade-criteria' ? 0.5 : 0,
    sourceUI,
    sessionId: String(Date.now()),
    customFlowData: { external: {} },
    customFlowSaveableData: { customerId, applicationStatus, customerStatus },
  };
}

const getIsProWhenReadyToTrade = (): boolean => getIsProCfdAccount() && getIsAccountReadyToTrade();

function* open(sourceUI: ProUpgradeSourceUIs, isUserInitiated: boolean) {
  const customerId = getCustomerId();
  if (customerId === undefined) return;
  // Somebody may have decided on it since.
  const application = yield* call(fetchProAccountApplication);
  // Nothing here means that the service answered 404. Other failures are thrown and end up in the
  // catch of openProAccountUpgradeFlow.
  if (!application) return void (isUserInitiated && showAlert(translate('pro-upgrade.not-offered')));
  // Unasked, a completed application opens no flow, whether or not a new login follows. If the
  // customer asks, the same statuses lead to 'intro'.
  if (!isUserInitiated && application.customerStatus === 'inactive' && application.applicationStatus === 'completed') {
    yield* call(maybeFetchAndSetCfdAccountInfo, { errorHandling: 'none' });
    // The account is loaded again, as a professional one.
    if (getIsProWhenReadyToTrade()) void reLogIn();
    return;
  }
  openFlow({
    ...getProAccountStartParams(application, customerId, sourceUI, isUserInitiated),
    // Who has begun by themselves isn't asked again.
    layerDescriptor: { priority: { ...(isUserInitiated ? DefaultFlowLayerPriority : { schedule: 'when-free' }), id: 'pro-upgrade' } },
  });
}

/** Leads to where the customer's application stands. Whoever didn't ask for it isn't told that it failed. */
export function* openProAccountUpgradeFlow({
  payload: { sourceUI, isUserInitiated },
}: PayloadAction<{ sourceUI: ProUpgradeSourceUIs; isUserInitiated: boolean }>) {
  try {
    if (isUserInitiated) yield* underLoader(getGlobalLoader('without-mask'), () => open(sourceUI, isUserInitiated));
    else yield* open(sourceUI, isUserInitiated);
  } catch (error) {
    if (isUserInitiated) handleError(error);
  }
}

/** Takes evidence back: at once on display, and again to be seen if the service didn't. */
export function* deleteEvidence({ payload: evidenceType }: PayloadAction<ProAccountCriterion>) {
  // Kept as it was before the change, to be put back if the service refuses.
  const application = yield* select(selectProAccountStatus);
  if (!isOpenApplication(application)) return;
  yield* pause(200);
  yield* put(proAccountStatusSlice.actions.didDeleteEvidenceForCriterionType(evidenceType));
  const path = { applicationId: application.applicationId, evidenceType };
  const result = yield* call(deleteEvidenceForCriterionForProAccountApplication.execute, { path });
  if (result.ok) return;
  // The old application goes back before the fetch, so the evidence shows again even if that fails
  // too. A fetch that succeeds replaces it with what the service has.
  dispatch(proAccountStatusSlice.actions.setApplication(application));
  result.error.handle();
  yield* call(() => fetchProAccountApplication().catch(() => {}));
}
