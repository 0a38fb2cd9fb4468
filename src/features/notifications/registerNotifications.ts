/*
 * Wires the notifications feature into the app: its slices, its workflows, its socket events and
 * the targets that the service may name. Socket events and a login only dispatch actions; the
 * workflows answer these with handlers whose code is imported when first needed. The policy of a
 * workflow decides what happens when an action comes again before the last is done. `start` sets
 * up the subscriptions and then registers the targets, so neither works before it has run.
 */
import { z } from 'zod';
import { dispatch } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { appArch } from '@/core/util/appArch';
import { keepTrying } from '@/core/util/keepTrying';
import { stateTransitionOrchestrator } from '@/core/util/stateTransitionOrchestrator';
import { continuePress } from '@/core/util/unansweredPresses';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { permissionsSlice } from '@/store/customer/permissionsSlice';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { type SocialTarget, socialTargets } from './navigation/socialTargets';
import { settingsNotificationCategoriesScreen, settingsNotificationCategoryScreen } from './notificationSettingsScreens';
import { NotificationTabs, notificationsScreen } from './notificationsScreen';
import { notificationsWsClient } from './notificationsWsClient';
import { notificationSettingsSlice } from './settings/notificationSettingsSlice';

/**
 * Imported on demand, so starting the app doesn't load the handlers. A repeated call gets the same
 * module, not a second copy.
 */
const messages = () => import('./centre/notifications');
const settings = () => import('./settings/notificationSettings');
const { actions } = notificationsSlice;
const { fetchCategories, openNotificationSettings, requestToggleChannelState, setCategories } = notificationSettingsSlice.actions;

export const notifications: Feature = {
  accountSlices: [notificationsSlice, notificationSettingsSlice],
  workflows: [
    createWorkflow({
      on: actions.fetch,
      policy: 'latest',
      isUnasked: true,
      // The bell tells of what is new, however late its code comes.
      load: async () => (await keepTrying('Notifications', messages)).onFetch,
    }),
    // None may take another's place: each is stored and presented.
    createWorkflow({ on: actions.received, policy: 'every', isUnasked: true, load: async () => (await messages()).onReceived }),
    createWorkflow({ on: actions.synchronised, policy: 'every', isUnasked: true, load: async () => (await messages()).onSynchronised }),
    createWorkflow({ on: actions.markAsAcknowledged, policy: 'every', load: async () => (await messages()).onMarkAsAcknowledged }),
    createWorkflow({ on: actions.markAllAsAcknowledged, policy: 'every', load: async () => (await messages()).onMarkAllAsAcknowledged }),
    createWorkflow({ on: actions.removeSuspendReason, policy: 'latest', load: async () => (await messages()).onReasonRemoved }),
    createWorkflow({ on: fetchCategories, policy: 'latest', load: async () => (await settings()).onFetchCategories }),
    createWorkflow({
      on: requestToggleChannelState,
      policy: 'latest-per-id',
      // Channel 3 of `orders` gives `orders 3`. A newer request replaces an older one for the same
      // channel only, and switches of other channels run on undisturbed.
      getId: ({ payload }) => `${payload.categoryName} ${payload.channelId}`,
      load: async () => (await settings()).onRequestToggleChannelState,
    }),
    createWorkflow({ on: openNotificationSettings, policy: 'latest', load: async () => (await settings()).onOpenNotificationSettings }),
    createWorkflow({
      on: permissionsSlice.actions.setPermission,
      policy: 'every',
      isUnasked: true,
      load: async () => (await import('./settings/permissions')).onSetPermission,
      scope: 'app',
    }),
  ],
  start() {
    notificationsWsClient.subscribe('platform-message', ({ payload }) => dispatch(actions.received(payload.message)));
    notificationsWsClient.subscribe('platform-message-sync', ({ payload }) => dispatch(actions.synchronised(payload)));
    // Asks for the messages after each login; what comes later arrives through the two
    // subscriptions above.
    onAfterLogIn(() => dispatch(actions.fetch()));
    // Drops the stored categories, since what was read before the consent may no longer hold.
    appArch.on('marketingConsentSubmitted', () => dispatch(setCategories(null)));
    // Coming back from any state counts. The community's messages don't come through the socket
    // events above, so their unseen count is read again here.
    stateTransitionOrchestrator.registerTransitionHandler({
      transition: { from: '*', to: 'active' },
      handler: async () => (await import('@/features/social/socialUnseenCount')).refreshSocialUnseenCount(),
    });
    registerTargets();
  },
};

function registerTargets(): void {
  registerServiceTarget({
    name: 'messages',
    params: z.object({ selectedTab: z.enum(NotificationTabs).optional() }),
    open: (params) => notificationsScreen.open(params),
  });
  // One target for each social entry, named by its key. The casts hold only because the name and
  // the schema are taken from the same entry; pairing them otherwise would pass the compiler
  // unnoticed.
  for (const name of Object.keys(socialTargets) as SocialTarget['screen'][]) {
    registerServiceTarget({
      name,
      params: socialTargets[name] as z.ZodType,
      // The import takes time, and `continuePress` keeps the press that led here alive across it.
      open: async (payload) =>
        (await continuePress(import('./navigation/openSocialNotification'))).handleSocialNotificationNavigation({
          screen: name,
          payload,
        } as SocialTarget),
    });
  }
  registerServiceTarget({
    name: settingsNotificationCategoriesScreen.id,
    params: z.object({}),
    open: () => settingsNotificationCategoriesScreen.open(),
  });
  registerServiceTarget({
    name: settingsNotificationCategoryScreen.id,
    params: z.object({ categoryName: z.string() }),
    // A target tells only the name of the category, so the index is 0 whatever its place in the
    // list.
    open: ({ categoryName }) => settingsNotificationCategoryScreen.open({ categoryName, categoryIndex: 0 }),
  });
}
