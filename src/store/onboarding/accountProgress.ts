import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { createGenericInterceptor, createLoggedInOnlyInterceptor } from '@/core/api/interceptors';
import {
  type AccountProgress,
  type AccountProgressStep,
  AccountProgressSchema,
  ReadyToTradeAccountProgress,
} from '@/core/schemas/accountProgress';
import type { EmailVerificationStatus } from '@/core/schemas/customer';
import type { OpenAccountProgressReason } from '@/core/schemas/openReasons';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { ok } from '@/core/util/result';
import { createAccountStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { getAccountId, getAccountType, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { customerCallbacks } from '@/store/customer/customerCallbacks';

type StepName = AccountProgressStep['name'];

/** What is left to do before a real-money account can trade; the service keeps the list. */
export const useGetAccountProgress = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAccountProgress',
      method: 'GET',
      path: '/rest/v3/customers/accounts/progress',
      response: AccountProgressSchema,
      errors: {
        /** The account is ready, and this client hasn't heard of it. */
        WrongReadyToTradeState: createEndpointErrorDescriptor({
          schema: z.object({ code: z.literal('WrongReadyToTradeState') }),
          handle: () => Customer.actions.accountDidBecomeReadyToTrade(),
        }),
      },
    },
    interceptors: [
      createLoggedInOnlyInterceptor(),
      createGenericInterceptor(async (_, context) =>
        getIsAccountReadyToTrade() ? context.ok(ReadyToTradeAccountProgress) : context.continue(),
      ),
    ],
    // On home nothing offers another try.
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl, retryAttempts: 2 },
  },
  persistence: { key: () => getAccountId() && `account-progress-${getAccountId()}` },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const accountProgressWsClient = createDirectClient({
  events: {
    incoming: { 'customer-account-progress-v2': { schema: AccountProgressSchema }, 'customer-email-verified': { schema: z.unknown() } },
  },
});

/** The current step is being started from the checklist. */
export const useCurrentStep = createAccountStore<{ isLoading: boolean }>(() => ({ isLoading: false }));

export const getIsAccountProgressRelevantForCurrentAccount = (): boolean => getAccountType() === 'LIVE' && !getIsAccountReadyToTrade();

/** The customer has done their part, the service not yet. */
export const isStepPending = ({ completed, additionalDetails }: AccountProgressStep): boolean =>
  !completed && additionalDetails !== undefined && 'pending' in additionalDetails && additionalDetails.pending;

/** The first that isn't done; none when nothing is left. */
export const selectCurrentAccountProgressStep = ({ steps }: AccountProgress): AccountProgressStep | undefined =>
  steps.find(({ completed }) => !completed);

/** A step that isn't asked for counts as done. */
export const selectIsAccountProgressStepCompleted = (progress: AccountProgress | null, name: StepName): boolean =>
  progress?.steps.find((step) => step.name === name)?.completed ?? true;

export const getStepIndexByName = (name: StepName): number =>
  accountProgress.getCachedValue()?.steps.findIndex((step) => step.name === name) ?? -1;

export const accountProgress = {
  get: ({ forceFetch = false } = {}) => useGetAccountProgress.execute({}, forceFetch ? { staleAfterMs: 0 } : undefined),
  getCachedValue: (): AccountProgress | null => useGetAccountProgress.getData({}),
  /** Without data when nothing is left to do. */
  async getCurrentStep() {
    const result = await accountProgress.get();
    return result.ok ? ok(result.data ? selectCurrentAccountProgressStep(result.data) : undefined) : result;
  },
  /** Who has proven their identity for another account isn't asked again. */
  getStepAfter(name: StepName): AccountProgressStep | undefined {
    const index = getStepIndexByName(name);
    return index === -1 ? undefined : accountProgress.getCachedValue()?.steps.find(({ completed }, at) => at > index && !completed);
  },
  isStepCompleted: (name: StepName): boolean => selectIsAccountProgressStepCompleted(accountProgress.getCachedValue(), name),
  isStepCurrentOrCompleted(name: StepName): boolean {
    const progress = accountProgress.getCachedValue();
    return !progress || selectCurrentAccountProgressStep(progress)?.name === name || selectIsAccountProgressStepCompleted(progress, name);
  },
  set: (progress: AccountProgress): void => useGetAccountProgress.setData({}, progress),
  setEmailVerificationStatus(emailVerificationStatus: EmailVerificationStatus): void {
    useGetAccountProgress.updateData({}, (progress) => void (progress.emailVerificationStatus = emailVerificationStatus));
  },
  /** Says whether it opens. Forced, also for an account with nothing left on the list. */
  open({
    forceOpen = false,
    ...options
  }: {
    sourceUI: OpenAccountProgressReason | (string & {});
    shouldSchedule?: boolean;
    forceOpen?: boolean;
  }): boolean {
    const isMeant = forceOpen || getIsAccountProgressRelevantForCurrentAccount();
    if (isMeant) customerCallbacks.openAccountProgress(options);
    return isMeant;
  },
  close: (): void => customerCallbacks.closeAccountProgress(),
  startStepLoading: (): void => useCurrentStep.setState({ isLoading: true }),
  stopStepLoading: (): void => useCurrentStep.setState({ isLoading: false }),
};

/** Called once at start-up. */
export function startFollowingAccountProgress(): void {
  accountProgressWsClient.subscribe('customer-account-progress-v2', ({ payload }) => accountProgress.set(payload));
  accountProgressWsClient.subscribe('customer-email-verified', () => accountProgress.setEmailVerificationStatus('VERIFIED'));
}

/** How many hours a review of the customer's documents may take. */
export const useDocumentsReviewApproximation = createUseEndpoint({
  endpoint: {
    route: {
      name: 'documentsReviewApproximation',
      method: 'GET',
      path: '/rest/v1/documents/review/approximation',
      response: z.object({ hours: z.number().min(0) }),
      errors: {
        AccountNotForManualReviewException: createEndpointErrorDescriptor({
          schema: z.object({ code: z.literal('AccountNotForManualReviewException') }),
        }),
      },
    },
    options: { timeoutMs: 3 * Time.SECOND },
  },
  options: { staleAfterMs: 15 * Time.MINUTE },
});

/** Whether pressing a step of the checklist does something: the current one alone, unless the service is still busy with it. */
export async function canStartStep({
  selectedStep,
  currentAccountProgressStep,
}: {
  selectedStep: AccountProgressStep;
  currentAccountProgressStep: AccountProgressStep | undefined;
}): Promise<boolean> {
  if (selectedStep.name !== currentAccountProgressStep?.name) return false;
  if (!isStepPending(selectedStep)) return true;
  // Only while a person checks the documents is there a wait to look at.
  return selectedStep.name === 'VERIFY_IDENTITY' && (await coverWhileSlow(useDocumentsReviewApproximation.execute({}))).ok;
}
