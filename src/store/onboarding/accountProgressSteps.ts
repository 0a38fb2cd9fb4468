import { dispatch } from '@/core/centralStore/centralStore';
import { getGlobalLoader, loadersSlice } from '@/core/centralStore/loaders';
import type { AccountProgressStep } from '@/core/schemas/accountProgress';
import { appArch } from '@/core/util/appArch';
import { followPress } from '@/core/util/unansweredPresses';
import { customerCallbacks } from '@/store/customer/customerCallbacks';
import { accountProgress } from './accountProgress';
import { openIdentityVerification } from './readyToTrade';

type StepName = AccountProgressStep['name'];
type Loader = { start: () => void; stop: () => void };
type Options = { openChooseHowToInvestInsteadOfDeposit?: boolean };
type Starter = (step: AccountProgressStep) => unknown;

const starters = new Map<StepName, Starter>([['VERIFY_IDENTITY', () => openIdentityVerification('account-progress')]]);

/** For the feature that does what the step asks of the customer. */
export const setAccountProgressStepStarter = (name: StepName, start: Starter): void => void starters.set(name, start);

let chooseHowToInvest: Starter | undefined;
/** For the feature that offers something to invest in, with the first deposit on the way. */
export const setChooseHowToInvest = (open: () => unknown): void => void (chooseHowToInvest = open);

/** Resolves once what the step needs is open. */
export async function startAccountProgressStep(
  step: AccountProgressStep,
  loader: Loader,
  { openChooseHowToInvestInsteadOfDeposit = false }: Options = {},
): Promise<void> {
  const start = (openChooseHowToInvestInsteadOfDeposit && chooseHowToInvest) || starters.get(step.name);
  loader.start();
  try {
    await start?.(step);
  } finally {
    loader.stop();
  }
}

const globalLoader: Loader = {
  start: () => dispatch(loadersSlice.actions.startLoading(getGlobalLoader('with-mask'))),
  stop: () => dispatch(loadersSlice.actions.stopLoading(getGlobalLoader('with-mask'))),
};
const stepLoader: Loader = { start: accountProgress.startStepLoading, stop: accountProgress.stopStepLoading };

/** Starts what the customer has to do next, unless their e-mail or their place on the waitlist comes first. */
export async function handleCurrentAccountProgressStep({ withGlobalLoader }: { withGlobalLoader: boolean }): Promise<void> {
  const step = await followPress(accountProgress.getCurrentStep);
  if (step?.ok === false) return step.error.handle();
  if (!step?.data) return;
  const progress = accountProgress.getCachedValue();
  if (progress?.emailVerificationStatus === 'UNVERIFIED' && !__WEB_BUNDLE__) {
    appArch.emit('closeAllFlyouts', {});
    return customerCallbacks.openEmailVerification();
  }
  const status = progress?.waitlistStatus?.status;
  if (status === 'REQUIRED' || status === 'WAITLISTED') {
    appArch.emit('closeAllFlyouts', {});
    return customerCallbacks.openOnboardingWaitlist(status);
  }
  await startAccountProgressStep(step.data, withGlobalLoader ? globalLoader : stepLoader);
}
