/*
 * Plugs promotions into the app: it hands over their slices and workflows, and on start hooks them
 * to resets, log-in, the return to the app, plug events and service targets. Most handlers import
 * their module only when they run, which keeps that code out of the start. The two screen imports
 * without names are there for their side effects and must stay although nothing refers to them.
 */
import { z } from 'zod';
import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { err, ok } from '@/core/util/result';
import { onAccountReset, onCustomerReset } from '@/core/util/session';
import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import { contactsSlice } from './invite/contactsSlice';
import { inviteAFriendSlice } from './invite/inviteAFriendSlice';
import './invite/inviteScreens';
import './plugs/plugScreens';
import { plugsWsClient } from './plugsWsClient';
import { claimRewardFlyout, enterPromoCodesScreen } from './promoCodeScreens';

const { openDashboard, openInviteInfoFlyout, openDocumentFlyout, shareLink, sendFreeShareReminderToInvite } = inviteAFriendSlice.actions;
/**
 * A repeated import gives the same module, so the workflows below share one loaded copy.
 */
const invite = () => import('./invite/workflows');

export const promotions: Feature = {
  accountSlices: [inviteAFriendSlice],
  customerSlices: [contactsSlice],
  workflows: [
    createWorkflow({ on: openDashboard, policy: 'latest-other', load: async () => (await invite()).onOpenDashboard }),
    createWorkflow({ on: openInviteInfoFlyout, policy: 'latest-other', load: async () => (await invite()).onOpenInviteInfoFlyout }),
    createWorkflow({ on: openDocumentFlyout, policy: 'latest-other', load: async () => (await invite()).onOpenDocumentFlyout }),
    // One press, one message.
    createWorkflow({ on: shareLink, policy: 'first-only', load: async () => (await invite()).onShareLink }),
    createWorkflow({
      on: sendFreeShareReminderToInvite,
      policy: 'first-only',
      load: async () => (await invite()).onSendFreeShareReminderToInvite,
    }),
    createWorkflow({
      on: contactsSlice.actions.fetch,
      policy: 'latest',
      load: async () => (await import('./invite/fetchContacts')).onFetchContacts,
    }),
  ],
  start() {
    // The contacts live in a customer slice, while their recommendations have to go with the
    // account too, hence this separate reset.
    onAccountReset(() => dispatch(contactsSlice.actions.resetRecommendedContacts()));
    // The pictures are deleted through the platform module and not by resetting the slice.
    onCustomerReset(async () => (await import('@/platform/contacts')).deleteContactPictures());
    plugsWsClient.subscribe('*', async (event) => (await import('./plugs/followPlugs')).receivePlugEvent(event));
    onReturnToApp(async () => (await import('./plugs/presentPlugs')).maybeBeginVisit());
    onAfterLogIn(async () => {
      const { setAccountProgressStepStarter } = await import('@/store/onboarding/accountProgressSteps');
      // The three steps lead to the same flyout, which asks the service itself what can be earned.
      // They are set after log-in, once their module has been imported.
      for (const step of ['FREE_SHARE', 'FREE_CASH', 'PROMO_INTEREST'] as const) {
        setAccountProgressStepStarter(step, () => claimRewardFlyout.open());
      }
    });
    const params = z.object({});
    registerServiceTarget({
      name: claimRewardFlyout.id,
      params,
      // Opening can be refused, for instance when the reward info fails to load, and the caller is
      // told so by an error result.
      open: async () => ((await claimRewardFlyout.open()) ? ok() : err('refused')),
    });
    registerServiceTarget({ name: enterPromoCodesScreen.id, params, open: () => enterPromoCodesScreen.open() });
  },
};
