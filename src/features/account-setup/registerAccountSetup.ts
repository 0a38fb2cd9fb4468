/*
 * Connects account setup to the rest of the app while keeping most of its code out of the initial
 * load. The workflows tie flow actions to handlers that are imported on demand; start() registers
 * the flow, the callbacks, the steps that run after log-in or on return to the app, and a service
 * target. The two bare imports at the end run for their side effects alone, so they must stay
 * although no name is taken from them.
 */
import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { err } from '@/core/util/result';
import { registerFlow } from '@/features/flows/flowDefinitions';
import { flowsSlice } from '@/features/flows/flowsSlice';
import { getAccountTradingType, getAccountType, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { accountSetupSteps } from './flow/accountSetupSteps';
import { accountProgressFlyout, openAccountProgress } from './progress/accountProgressFlyout';
import './complex-instruments/complexInstrumentsScreens';
import './complex-instruments/cryptoEtnScreens';

const {
  accountSetupMarkEducationalVideoWatched,
  accountSetupRetryCFDTest,
  accountSetupRetryFinancialDetailsPhase,
  accountSetupUpdateInformation,
  openExtraInfoLink,
} = flowsSlice.actions;

/**
 * Four workflows share this module; repeated import() calls yield the same instance, so it is
 * evaluated once.
 */
const retry = () => import('./cooling-off/retry');

export const accountSetup: Feature = {
  workflows: [
    createWorkflow({ on: accountSetupRetryCFDTest, policy: 'first-only', load: async () => (await retry()).onAccountSetupRetryCFDTest }),
    createWorkflow({
      on: accountSetupRetryFinancialDetailsPhase,
      policy: 'first-only',
      load: async () => (await retry()).onRetryFinancialDetailsPhase,
    }),
    createWorkflow({ on: accountSetupUpdateInformation, policy: 'first-only', load: async () => (await retry()).onUpdateInformation }),
    // Two that end together both count.
    createWorkflow({
      on: accountSetupMarkEducationalVideoWatched,
      policy: 'every',
      load: async () => (await retry()).onEducationalVideoWatched,
    }),
    createWorkflow({
      on: openExtraInfoLink,
      policy: 'latest',
      load: async () => (await import('./questions/showExtraInformation')).onOpenExtraInfoLink,
    }),
  ],
  start() {
    setCustomerCallbacks({ openAccountProgress, closeAccountProgress: accountProgressFlyout.closeAll });
    registerFlow({
      ...accountSetupSteps.definition,
      // The definition is registered right away, whereas the behaviour and its steps are imported
      // when load is called.
      async load() {
        const { AccountSetupFlowBehaviour, accountSetupStepBehaviours } = await import('./flow/accountSetupFlow');
        return { behaviour: AccountSetupFlowBehaviour, steps: accountSetupStepBehaviours };
      },
    });
    onAfterLogIn(async () => {
      const { setAccountProgressStepStarter } = await import('@/store/onboarding/accountProgressSteps');
      setAccountProgressStepStarter('SETUP', async (step) => (await import('./startAccountSetup')).startAccountSetup(step));
    });
    onAfterLogIn(async () => {
      // The retest applies to live CFD accounts that are ready to trade; for others the module
      // isn't even imported.
      if (getAccountType() !== 'LIVE' || getAccountTradingType() !== 'CFD' || !getIsAccountReadyToTrade()) return;
      await (await import('./startAccountSetup')).maybeStartAppropriatenessRetest();
    });
    // What begins to buy asks for it: none of those presses should wait, and nor should who changes accounts.
    onAfterLogIn(async () => {
      // The import is awaited but the request isn't, so log-in steps don't wait for the service.
      if (getAccountTradingType() !== 'CFD') void (await import('./ensureAccountHasUnrestrictedTrading')).fetchIsTradingRestricted();
    });
    onReturnToApp(async () =>
      (await import('./complexInstrumentsEndpoints')).useGetComplexInstrumentsPendingAppropriatenessTests.invalidate({}),
    );
    registerServiceTarget({
      name: 'cryptoEtnUnlock',
      params: z.object({}),
      // An error comes back only for practice money, checked before the test is imported.
      async open() {
        const { ensureIsRealMoney } = await import('@/store/customer/ensureIsRealMoney');
        if (!ensureIsRealMoney()) return err('practice money');
        const { complexInstrumentsAppropriatenessTest } = await import('./complexInstrumentsAppropriatenessTest');
        // Not waited for: what led here closes while the test opens.
        void complexInstrumentsAppropriatenessTest
          .startTest({ testMetadata: { sourceUI: 'plug', testType: 'CRYPTO_ETN' }, withGlobalLoader: true })
          .then((result) => result.ok || result.error.handle());
        // Says nothing of how the test went: it is returned once the test has been started, and a
        // later failure goes to its own handle().
        return undefined;
      },
    });
  },
};
