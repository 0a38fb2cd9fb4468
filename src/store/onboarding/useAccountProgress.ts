import { useEffect, useRef } from 'react';
import type { AccountProgress, AccountProgressStep } from '@/core/schemas/accountProgress';
import type { EmailVerificationStatus } from '@/core/schemas/customer';
import type { OnboardingWaitlistStatus } from '@/core/schemas/waitlist';
import { readMoment, remainingDaysToDate } from '@/core/util/calendarDate';
import { useIsCustomerRejected } from '../customer/customer';
import { selectCurrentAccountProgressStep, useGetAccountProgress } from './accountProgress';

/** How many steps to make room for before anything is known. */
export const AccountProgressDefaultStepsCount = 3;

const selectAll = (progress: AccountProgress) => progress;
const selectRemainingSteps = ({ steps }: AccountProgress) => steps.filter(({ completed }) => !completed);

/** Makes the account ready when the service says that it is. */
function useProgress<Selected>(select: (progress: AccountProgress) => Selected) {
  const query = useGetAccountProgress({}, { select });
  const error = query.error?.type === 'WrongReadyToTradeState' ? query.error : null;
  useEffect(() => error?.handle(), [error]);
  return query;
}
export const useAccountProgress = () => useProgress(selectAll);
export const useRemainingAccountProgressSteps = () => useProgress(selectRemainingSteps);
export const useGetCurrentAccountProgressStep = () => useGetAccountProgress({}, { select: selectCurrentAccountProgressStep });

export const useEmailVerificationStatus = (): EmailVerificationStatus | undefined =>
  useGetAccountProgress({}).data?.emailVerificationStatus;
export const useWaitlistStatus = (): OnboardingWaitlistStatus | undefined => useGetAccountProgress({}).data?.waitlistStatus?.status;

/** True until the service has answered once: what was kept from an earlier run doesn't count. */
export function useAccountProgressIsInitiallyLoading(): boolean {
  const { data, isLoading, isLoadingWithNoData, isLoadingWithPersistedData } = useGetAccountProgress({});
  const hasLoaded = useRef(false);
  if (!isLoading && data) hasLoaded.current = true;
  return isLoadingWithNoData || (isLoadingWithPersistedData && !hasLoaded.current);
}

const ofSetup: readonly AccountProgressStep['name'][] = ['SETUP', 'VERIFY_IDENTITY'];

/** Goes on showing the last steps when none are left. Whoever was rejected isn't invited to pay in. */
export function useDisplayedAccountProgressSteps(
  steps: readonly AccountProgressStep[] | null | undefined,
): readonly AccountProgressStep[] | undefined {
  const last = useRef<readonly AccountProgressStep[]>(undefined);
  const isRejected = useIsCustomerRejected();
  if (steps?.length) last.current = isRejected ? steps.filter(({ name }) => ofSetup.includes(name)) : steps;
  return last.current;
}

export const useAccountProgressDisplayedStepsCount = (): number =>
  useDisplayedAccountProgressSteps(useRemainingAccountProgressSteps().data)?.length ?? AccountProgressDefaultStepsCount;

/** When the promotion ends that the list holds, if it holds one. */
export const getAccountProgressPromotionExpiryDate = (progress?: AccountProgress | null): string | undefined =>
  progress?.steps.find((step) => step.name === 'FREE_SHARE' || step.name === 'FREE_CASH')?.additionalDetails?.expiryDate;

/** A day that has begun counts. */
export function getAccountProgressPromotionStepRemainingDays(progress?: AccountProgress | null): number | undefined {
  const expiry = readMoment(getAccountProgressPromotionExpiryDate(progress));
  return expiry && remainingDaysToDate(expiry, { rounding: 'ceil' });
}
