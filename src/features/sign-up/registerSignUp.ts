/*
 * Ties the sign-up to the app: its slices, the workflows that answer their actions, and the
 * callback that opens the onboarding waitlist. The reducers of these actions do nothing
 * themselves, so the work is done by the functions that the workflows load on demand.
 */
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { signUpSlice } from './create-account/signUpSlice';
import { onboardingWaitlistFlyout, onboardingWaitlistSuccessFlyout } from './onboardingWaitlist';
import { registrationWaitlistSlice } from './waitlist/registrationWaitlistSlice';

const { changeWaitlistEntryCountry, submitEmail } = registrationWaitlistSlice.actions;

export const signUp: Feature = {
  slices: [registrationWaitlistSlice, signUpSlice],
  workflows: [
    // It changes the account, and is sent once.
    createWorkflow({
      on: signUpSlice.actions.registerAccount,
      policy: 'first-only',
      scope: 'app',
      load: async () => (await import('./create-account/executeSignup')).executeSignup,
    }),
    createWorkflow({
      on: submitEmail,
      policy: 'first-only',
      scope: 'app',
      load: async () => (await import('./waitlist/submitWaitlistEntry')).submitWaitlistEntry,
    }),
    // The country that was chosen last counts.
    createWorkflow({
      on: changeWaitlistEntryCountry,
      policy: 'latest',
      scope: 'app',
      // The same function as for submitEmail, under another policy: a newer country replaces the
      // one before.
      load: async () => (await import('./waitlist/submitWaitlistEntry')).submitWaitlistEntry,
    }),
  ],
  start() {
    setCustomerCallbacks({
      // Any status other than REQUIRED opens the success flyout, so a new status would land there
      // too.
      openOnboardingWaitlist: (status) => void (status === 'REQUIRED' ? onboardingWaitlistFlyout : onboardingWaitlistSuccessFlyout).open(),
    });
  },
};
