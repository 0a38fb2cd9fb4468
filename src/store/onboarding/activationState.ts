import { Amplitude } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { LiveOnlyInterceptor } from '@/core/api/interceptors';
import {
  type CustomerActivationState,
  CustomerActivationStateSchema,
  getIsDocumentRequiredOrWithFeedback,
} from '@/core/schemas/activationState';
import type { OpenIdentityVerificationReason } from '@/core/schemas/openReasons';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { isNewVisit } from '@/core/util/appState';
import { debounce } from '@/core/util/debounce';
import { getSessionStamp, isCurrentSession, onAccountReset } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';
import {
  getAccountType,
  getCustomerUuid,
  getIsAccountActive,
  getIsAccountReadyToTrade,
  setCustomerActivationStatus,
} from '@/store/customer/customer';
import { type ActivationTrigger, customerCallbacks } from '@/store/customer/customerCallbacks';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { accountProgress, getIsAccountProgressRelevantForCurrentAccount } from './accountProgress';
import { useGetCloseOnlyRestrictions } from './useGetCloseOnlyRestrictions';

/** Which documents the service still wants of the customer. */
export const useGetCustomerActivationState = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerActivationState',
      method: 'GET',
      path: '/rest/v1/activation-state',
      response: CustomerActivationStateSchema,
    },
    interceptors: [LiveOnlyInterceptor],
    options: { retryAttempts: 2 },
  },
  writeTo({ status }) {
    // It is told in practice accounts too, which need no documents.
    if (getAccountType() !== 'DEMO') setCustomerActivationStatus({ activationStatus: status });
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** By the service, which may take days. */
export const getIsAnyDocumentChecked = (): boolean =>
  Object.values(useGetCustomerActivationState.getData({})?.documents ?? {}).some(
    (document) => typeof document === 'object' && document?.status === 'PROVIDED',
  );

/** Reads what the service may have told while nobody could hear it: that a customer may trade, or what became of a document. */
export function refreshActivationStatus(): void {
  if (getAccountType() !== 'LIVE' || (getIsAccountActive() && !getIsAnyDocumentChecked())) return;
  void useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
}

/** Called once at start-up. */
export function startFollowingActivationState(): void {
  useGetCustomerActivationState.onDataUpdated(({ documents }) => {
    const known = useGetCustomerActivationState.getData({})?.documents;
    if (!known || JSON.stringify(known) === JSON.stringify(documents)) return;
    // What the customer has sent is done in the checklist, too, though nobody may tell.
    if (getIsAccountProgressRelevantForCurrentAccount()) void accountProgress.get({ forceFetch: true });
  });
  const apply = debounce(
    (state: CustomerActivationState) => {
      const known = useGetCustomerActivationState.getData({});
      const hasChanged = known?.status !== state.status || known.documents.poa?.status !== state.documents.poa?.status;
      if (state.status === 'ACTIVE' && hasChanged) customerCallbacks.markPersonalDetailsStale();
      useGetCustomerActivationState.setData({}, state);
      spawnSafe('Activation state', () => consumeActivationState({ activationState: state, trigger: 'socket-update' }));
    },
    { wait: Time.SECOND },
  );
  customerWsClient.subscribe('customer-activation-state', ({ payload }) => apply(payload.customerActivationState));
  onAccountReset(() => {
    apply.cancel();
    latest = undefined;
  });
}

/** At log-in, what the checklist or a recheck leads to anyway isn't opened as well. */
async function getCanOpenIdentityVerificationFlowOrOpenAccountProgress(
  trigger: ActivationTrigger,
  { documents: { id, sow, poa } }: CustomerActivationState,
): Promise<boolean> {
  if (customerCallbacks.getIsIdentityVerificationSuspended()) return false;
  if (trigger !== 'login') return true;
  if (!getIsAccountReadyToTrade()) {
    const step = await accountProgress.getCurrentStep();
    if (step.ok && step.data?.name === 'VERIFY_IDENTITY') return false;
  }
  if (![id, sow, poa].some(getIsDocumentRequiredOrWithFeedback)) return true;
  const restrictions = await useGetCloseOnlyRestrictions.execute({ query: {} });
  return !restrictions.ok || !restrictions.data.activeVerificationRecheck;
}

/** Leads the customer to what the new state asks of them, and remembers it. */
export async function consumeActivationState({
  activationState,
  trigger,
}: {
  activationState: CustomerActivationState | null;
  trigger: ActivationTrigger;
}): Promise<void> {
  const uuid = getCustomerUuid();
  if (!uuid || !activationState) return;
  Amplitude.setUserProperties({ accountActivationStatus: activationState.status });
  if (getAccountType() === 'DEMO') return;

  const stamp = getSessionStamp();
  const sourceUI = appLocalStorage.get('pendingIdentityVerificationSourceUI') ?? '-';
  const canOpen = await getCanOpenIdentityVerificationFlowOrOpenAccountProgress(trigger, activationState);
  if (!isCurrentSession(stamp)) return;
  if (canOpen) maybeStartIdentityVerificationFlowOrOpenAccountProgress({ trigger }, sourceUI);
  void appLocalStorage.set('pendingIdentityVerificationSourceUI', undefined);
  void appLocalStorage.update('customerRegistrationStatesByCustomerId', (draft) => {
    draft.value[uuid] = activationState;
  });
}

/** Once they are taken, the customer hears of it, also if that is the next thing that the service says. */
export function rememberSentDocuments({ id, poa }: CustomerActivationState['documents']): void {
  const uuid = getCustomerUuid() ?? '';
  void appLocalStorage.update('customerRegistrationStatesByCustomerId', ({ value }) => {
    const documents = value[uuid]?.documents;
    if (documents) Object.assign(documents, id?.status === 'PROVIDED' && { id }, poa?.status === 'PROVIDED' && { poa });
  });
}

type Start = { withdraw: () => boolean; trigger: ActivationTrigger; earlierState?: CustomerActivationState };
/** The flow that may still wait for its turn. */
let latest: Start | undefined;

/** It would ask for what the service wanted when it was started. */
function withdrawWaitingFlow(): Start | undefined {
  const start = latest;
  latest = undefined;
  return start?.withdraw() ? start : undefined;
}

/** Opens identity verification when the customer's documents call for it, else the checklist. Says whether something is open now. */
export function maybeStartIdentityVerificationFlowOrOpenAccountProgress(
  { trigger, reason }: { trigger: ActivationTrigger; reason?: OpenIdentityVerificationReason },
  sourceUI: string,
): boolean {
  const uuid = getCustomerUuid();
  const accountType = getAccountType();
  if (!uuid || !accountType) return false;
  const isFlowOpen = customerCallbacks.getIsFlowOpen();
  if (isFlowOpen && trigger !== 'login') {
    console.log('[maybeStartIdentityVerificationFlowOrOpenAccountProgress] another flow is currently active');
    return true;
  }
  const isAsked = trigger === 'user-action';
  const shouldSchedule = !isAsked || reason === 'switch-account';
  const withdrawn = isFlowOpen ? undefined : withdrawWaitingFlow();
  // What the customer hasn't been led to yet is still new to them.
  const start =
    withdrawn && !isAsked ? withdrawn : { trigger, earlierState: appLocalStorage.get('customerRegistrationStatesByCustomerId')[uuid] };

  const activationState = useGetCustomerActivationState.getData({});
  const withdraw =
    activationState &&
    customerCallbacks.startIdentityVerification({
      trigger: start.trigger,
      reason,
      sourceUI,
      activationState,
      earlierState: start.earlierState,
      accountType,
      isReadyToTrade: getIsAccountReadyToTrade(),
      shouldSchedule,
    });
  // At a log-in the checklist is there already, and who has closed it needn't see it after every glance at another app.
  const isListed = trigger === 'socket-update' || trigger === 'login' || (trigger === 'return-from-background' && !isNewVisit());
  if (!withdraw) return !isListed && accountProgress.open({ sourceUI, shouldSchedule });
  if (shouldSchedule) latest = { withdraw, trigger: start.trigger, earlierState: start.earlierState };
  return true;
}

/** Whether there is anything to verify: a practice account needs no documents, and a new one begins with other steps. */
export const isActivationStateRelevantForCurrentCustomer = (): boolean =>
  getAccountType() === 'LIVE' && (getIsAccountReadyToTrade() || accountProgress.isStepCurrentOrCompleted('VERIFY_IDENTITY'));

export async function fetchAndConsumeActivationState({ trigger }: { trigger: ActivationTrigger }): Promise<void> {
  if (!isActivationStateRelevantForCurrentCustomer()) return;
  const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
  if (state.ok) spawnSafe('Activation state', () => consumeActivationState({ activationState: state.data, trigger }));
}
