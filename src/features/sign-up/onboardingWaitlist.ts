/*
 * Holds what the waitlist for new accounts needs: a flyout, another one for success, and the
 * request that joins the list. The callback set in registerSignUp picks the flyout by the
 * customer's status. Their contents are imported lazily, so registering them at the start doesn't
 * load them.
 */
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

// A new account may have to wait until it can be set up.

export const onboardingWaitlistFlyout = registerFlyout({
  id: 'onboardingWaitlist',
  header: {},
  getLabel: (translate) => translate('onboarding-waitlist.title'),
  content: lazy(() => import('./waitlist/OnboardingWaitlistFlyoutContent').then((module) => module.OnboardingWaitlistFlyoutContent)),
});

export const onboardingWaitlistSuccessFlyout = registerFlyout({
  id: 'onboardingWaitlistSuccess',
  getLabel: (translate) => translate('onboarding-waitlist.success.title'),
  content: lazy(() =>
    import('./waitlist/OnboardingWaitlistSuccessFlyoutContent').then((module) => module.OnboardingWaitlistSuccessFlyoutContent),
  ),
});

/**
 * The route declares no payload: nothing here names the account that joins.
 */
export const useJoinOnboardingWaitlist = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'joinOnboardingWaitlist', method: 'POST', path: '/rest/accounts/v1/waitlist' },
    options: { isIdempotent: true },
  },
});
