import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type Workflow, createWorkflow } from '@/core/centralStore/createWorkflow';
import { fetchEligibleTradingTypesLoader } from '@/core/centralStore/loaders';
import { showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { customerActions } from '@/store/customer/customerActions';
import { fetchOrReuseEligibleTradingTypes } from '@/store/customer/fetchOrReuseEligibleTradingTypes';
import { leave, logOut } from './logOut';
import { logInWithPassword, reLogIn } from './session';

const {
  accountDidBecomeReadyToTrade,
  closeAccount,
  createCustomerAccount,
  handleCurrentAccountProgressStep,
  resetAccount,
  switchAccount,
  switchAccountAndOpenInstrument,
} = customerActions;

async function confirmAndLogOut({ payload }: ReturnType<typeof customerActions.logOut>): Promise<void> {
  if (!payload.askForConfirmation) return logOut({ removeDeviceTrust: payload.removeDeviceTrust });
  if (!(await showConfirmationActionSheet('MoreViewController.logoutConfirmMessage', 'UIControls.Yes'))) return;
  AmplitudeLogger.logEvent('log-out-confirmed');
  await leave();
}

/** For a function that takes the payload alone. */
const withPayload =
  <Payload>(work: (payload: Payload) => unknown) =>
  ({ payload }: PayloadAction<Payload>) =>
    work(payload);

/** They go on when the account changes, as most of them change it. */
const latest = { policy: 'latest', scope: 'app' } as const;
const firstOnly = { policy: 'first-only', scope: 'app' } as const;

/** What `Customer.actions` start. The features answer the two that open theirs: the professional upgrade and due diligence. */
export const customerWorkflows: Workflow[] = [
  createWorkflow({ ...latest, on: customerActions.logInWithPassword, load: async () => withPayload(logInWithPassword) }),
  createWorkflow({ ...latest, on: customerActions.reLogIn, load: async () => () => reLogIn() }),
  // The passcode lock throws out whoever is still being asked.
  createWorkflow({ ...latest, on: customerActions.logOut, load: async () => confirmAndLogOut }),
  createWorkflow({
    ...latest,
    on: customerActions.fetchOrReuseEligibleTradingTypes,
    load: async () => () => fetchOrReuseEligibleTradingTypes(fetchEligibleTradingTypesLoader),
  }),
  createWorkflow({ ...latest, on: switchAccount, load: async () => withPayload((await import('./switchAccount')).switchAccount) }),
  createWorkflow({
    ...latest,
    on: switchAccountAndOpenInstrument,
    load: async () => withPayload((await import('./switchAccount')).switchAccountAndOpenInstrument),
  }),
  createWorkflow({
    ...firstOnly,
    on: createCustomerAccount,
    load: async () => withPayload((await import('./createCustomerAccount')).createCustomerAccount),
  }),
  createWorkflow({ ...firstOnly, on: closeAccount, load: async () => (await import('./closeAccounts')).closeAccounts }),
  createWorkflow({ ...firstOnly, on: resetAccount, load: async () => withPayload((await import('./resetAccount')).resetPracticeAccount) }),
  createWorkflow({
    ...firstOnly,
    on: handleCurrentAccountProgressStep,
    load: async () => withPayload((await import('@/store/onboarding/accountProgressSteps')).handleCurrentAccountProgressStep),
  }),
  createWorkflow({
    ...latest,
    on: accountDidBecomeReadyToTrade,
    load: async () => (await import('@/store/onboarding/becomeReadyToTrade')).onAccountDidBecomeReadyToTrade,
  }),
];
