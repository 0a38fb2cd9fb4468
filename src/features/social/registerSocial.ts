/*
 * Connects the social feature to the app: its slices, the workflows that answer its actions, and
 * what has to be registered at the start. The handlers sit behind dynamic imports, so their
 * modules are loaded when first needed and not with this one. A dispatched action is matched by a
 * workflow, whose policy settles how runs of it relate, and whose load supplies the generator. The
 * start function adds sections and targets that others can open, and ties loading of tabs, terms
 * and the customer's own profile to login and account events.
 */
import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { call } from '@/core/centralStore/effects';
import type { Feature } from '@/core/centralStore/feature';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { lazy } from '@/core/layout/lazy';
import { socialTab } from '@/core/layout/mainTabs';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import type { TradingType } from '@/core/schemas/accountKinds';
import { continuePress } from '@/core/util/unansweredPresses';
import { registerInstrumentSections } from '@/features/instruments/instrumentSections';
import { piesSlice } from '@/features/pies/piesSlice';
import { customerStateArch, getAccountTradingType } from '@/store/customer/customer';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { messagesSlice } from './messages/messagesSlice';
import { profileSlice } from './profile/profileSlice';
import { profilesSlice } from './profile/profilesSlice';
import { noteSocialVisit } from './social-tab/socialVisits';
import './social-tab/socialScreen';
import { socialPiesSlice } from './socialPiesSlice';

const { entity, group } = socialPiesSlice.actions;
/**
 * A function, so that nothing is imported until a workflow asks. Later calls get the module that
 * is already loaded.
 */
const workflows = () => import('./shared-pie/socialPies');
/**
 * Tells runs apart under the policy latest-per-id, so that work on one entity doesn't end work on
 * another.
 */
const getId = ({ entityId }: { entityId: string | number }) => entityId;
const getGroupId = ({ groupId }: { groupId: string }) => groupId;

const message = messagesSlice.actions;
const messages = () => import('./messages/messages');
const profile = profilesSlice.actions;
const profiles = () => import('./profile/profiles');

/**
 * Votes, reposts and submitted posts run under the policy every, as each press counts by itself.
 * Deleting and reporting go by the latest for each message.
 */
const messageWorkflows = [
  createWorkflow({ on: message.group.fetch, policy: 'latest-per-id', getId: getGroupId, load: async () => (await messages()).onFetch }),
  createWorkflow({ on: message.group.fetchOne, policy: 'every', load: async () => (await messages()).onFetchOne }),
  createWorkflow({ on: message.group.submit, policy: 'every', load: async () => (await messages()).onSubmit }),
  createWorkflow({ on: message.entity.vote, policy: 'every', load: async () => (await messages()).onVote }),
  createWorkflow({ on: message.entity.repost, policy: 'every', load: async () => (await messages()).onRepost }),
  createWorkflow({ on: message.entity.delete, policy: 'latest-per-id', getId, load: async () => (await messages()).onDelete }),
  createWorkflow({ on: message.entity.report, policy: 'latest-per-id', getId, load: async () => (await messages()).onReport }),
  createWorkflow({ on: message.entity.openMoreMenu, policy: 'latest-other', load: async () => (await messages()).onOpenMoreMenu }),
  createWorkflow({ on: message.entity.openUrl, policy: 'latest', load: async () => (await messages()).onOpenUrl }),
  createWorkflow({
    on: [message.entity.enableNotifications, message.entity.disableNotifications],
    policy: 'latest-per-id',
    getId,
    // Switching on and off share one workflow, so the newer press replaces the older whichever way
    // it went. Two separate workflows would let both run on side by side.
    load: async () => (await messages()).onChangeNotifications,
  }),
  createWorkflow({
    on: [message.group.openCreatePostScreenWithTargetSelection, message.group.openCreatePostScreenForOwnProfilePost],
    policy: 'latest',
    // Both ways of starting a post lead to one handler, under a common policy.
    load: async () => (await messages()).onOpenCreatePostScreen,
  }),
  createWorkflow({
    on: message.group.requestRemoveDraftMessageLinkPreview,
    policy: 'latest',
    load: async () => (await messages()).onRequestRemoveLinkPreview,
  }),
  createWorkflow({ on: message.group.setDraftMessageText, policy: 'latest', load: async () => (await messages()).onDraftTextChanged }),
];

/**
 * Each handler comes from profiles.ts. The policies matter to it: its handlers for opposite
 * presses expect to be started from one workflow.
 */
const profileWorkflows = [
  createWorkflow({ on: profile.entity.fetch, policy: 'latest-per-id', getId, load: async () => (await profiles()).onFetchProfile }),
  createWorkflow({
    on: profile.group.fetch,
    policy: 'latest-per-id',
    getId: getGroupId,
    // Told apart by group and not by person, so somebody's followers and following can load at the
    // same time, while a refresh of one list takes the place of its own running fetch.
    load: async () => (await profiles()).onFetchProfiles,
  }),
  createWorkflow({
    on: [profile.entity.follow, profile.entity.unfollow],
    policy: 'latest-per-id',
    getId,
    // onChangeFollowing reads the action's type to learn which of the two was pressed.
    load: async () => (await profiles()).onChangeFollowing,
  }),
  createWorkflow({
    on: [profile.entity.enableNotifications, profile.entity.disableNotifications],
    policy: 'latest-per-id',
    getId,
    // Here too the type of the action says whether to switch on or off.
    load: async () => (await profiles()).onChangeNotifications,
  }),
  createWorkflow({ on: profile.entity.block, policy: 'latest-per-id', getId, load: async () => (await profiles()).onBlock }),
  createWorkflow({ on: profile.entity.unblock, policy: 'latest-per-id', getId, load: async () => (await profiles()).onUnblock }),
  createWorkflow({ on: profile.entity.openMoreMenu, policy: 'latest', load: async () => (await profiles()).onOpenProfileMenu }),
];

export const social: Feature = {
  accountSlices: [socialPiesSlice, messagesSlice, profilesSlice],
  slices: [profileSlice],
  workflows: [
    ...messageWorkflows,
    ...profileWorkflows,
    createWorkflow({
      on: prefsSlice.actions.set,
      policy: 'every',
      scope: 'app',
      // Started by any change of a preference, not just by social ones.
      load: async () => (await import('./socialVisibility')).onPreferenceSet,
    }),
    createWorkflow({ on: group.fetchOwnPie, policy: 'every', load: async () => (await workflows()).onFetchOwnPie }),
    createWorkflow({ on: group.fetchSharedPie, policy: 'every', load: async () => (await workflows()).onFetchSharedPie }),
    createWorkflow({ on: group.fetchTopPies, policy: 'every', load: async () => (await workflows()).onFetchLibraryTopPies }),
    createWorkflow({ on: group.fetchSavedPies, policy: 'every', load: async () => (await workflows()).onFetchLibrarySavedPies }),
    createWorkflow({ on: group.fetchProfilePies, policy: 'every', load: async () => (await workflows()).onFetchProfilePies }),
    createWorkflow({ on: entity.edit, policy: 'every', load: async () => (await workflows()).onEditPie }),
    createWorkflow({ on: entity.save, policy: 'every', load: async () => (await workflows()).onSave }),
    createWorkflow({ on: entity.unsave, policy: 'every', load: async () => (await workflows()).onUnsave }),
    createWorkflow({ on: entity.copied, policy: 'every', load: async () => (await workflows()).onCopied }),
    createWorkflow({ on: entity.report, policy: 'every', load: async () => (await workflows()).onReport }),
    createWorkflow({ on: entity.unlink, policy: 'every', load: async () => (await workflows()).onUnlink }),
    createWorkflow({
      on: [entity.enableNotifications, entity.disableNotifications],
      policy: 'every',
      load: async () => (await workflows()).onChangeNotifications,
    }),
    // One pie's sharing: what was chosen last is what it comes to.
    createWorkflow({
      on: [entity.share, entity.unshare],
      policy: 'latest-per-id',
      getId,
      // Both actions have to stay in this one entry: the policy compares only runs of the same
      // workflow.
      load: async () => (await workflows()).onChangeSharing,
    }),
    createWorkflow({
      on: entity.openLinkInfoMoreMenu,
      policy: 'latest-other',
      load: async () => (await workflows()).onOpenLinkInfoMoreMenu,
    }),
    createWorkflow({
      on: piesSlice.actions.openPieSocialScreen,
      policy: 'latest-other',
      // Builds its generator on the spot, after both modules have been imported, so the steps
      // inside needn't wait for them.
      load: async () => {
        const { pieSocialScreen } = await import('./shared-pie/pieSocialScreen');
        const { ensureCustomerHasAcceptedSocialDisclaimer } = await import('./socialTerms');
        return function* ({ payload: { pieId, sourceUI } }) {
          // The screen opens only if the disclaimer is accepted; otherwise the workflow ends
          // without opening anything. The id is made a string for the screen.
          if (yield* call(ensureCustomerHasAcceptedSocialDisclaimer, { sourceUI }))
            yield* call(pieSocialScreen.open, { pieId: String(pieId), sourceUI });
        };
      },
    }),
  ],
  // Registers things once the feature starts. The screens are imported inside the callbacks, so
  // registering them loads none of them.
  start() {
    registerInstrumentSections({
      community: lazy(() => import('./instrument-feed/InstrumentSocialFeedSection').then((module) => module.InstrumentSocialFeedSection)),
    });
    registerServiceTarget({
      name: 'socialProfile',
      params: z.object({ id: z.string() }),
      // The id has been described as a string by params above; sourceUI is passed on for logging.
      open: async ({ id }, { sourceUI }) =>
        (await continuePress(import('./socialProfileScreen'))).socialProfileScreen.open({ id, loggingProps: { sourceUI } }),
    });
    registerServiceTarget({
      name: 'socialCommunity',
      params: z.object({ communityId: z.string() }),
      open: async ({ communityId }, { sourceUI }) =>
        (await continuePress(import('./socialCommunityScreen'))).socialCommunityScreen.open({ communityId, sourceUI }),
    });
    registerServiceTarget({
      name: 'sharedPie',
      params: z.object({ pieId: z.string() }),
      // Opens at the pie itself and not at its comments; the screen takes the origin under the
      // name source.
      open: async ({ pieId }, { sourceUI: source }) =>
        (await continuePress(import('./sharedPieScreen'))).sharedPieScreen.open({ pieId, shouldGoToComments: false, source }),
    });
    socialTab.onDidOpen(noteSocialVisit);
    // Shared by the two events below, so the store of the tabs is imported only when one of them
    // occurs.
    const adjustTabs = async (tradingType: TradingType | undefined) =>
      (await import('./social-tab/socialTabsStore')).adjustSocialTabs(tradingType);
    // At login the trading type is read from the customer's state, whereas a later change brings
    // the new one along in its event.
    customerStateArch.on('loggedIn', () => void adjustTabs(getAccountTradingType()));
    customerStateArch.on('tradingTypeChanged', ({ value }) => void adjustTabs(value));
    onAfterLogIn(async () => (await import('./socialFeatureFlags')).loadSocialFeatureFlags());
    onAfterLogIn(async () => {
      const { adoptAcceptanceOfEarlierVersions, fetchDidAcceptSocialTerms } = await import('./socialTerms');
      // Called before the fetch, and without waiting for it to return anything.
      adoptAcceptanceOfEarlierVersions();
      // Known before the tab opens: until then its guard takes the first press, such as "Write a post".
      await fetchDidAcceptSocialTerms();
    });
    // Fills the cache early. fetchPage, onBlock and onUnblock in profiles.ts look the own profile
    // up with getData, and do without the customer's id when it isn't there.
    onAfterLogIn(async () => (await import('./ownSocialProfile')).useGetOwnSocialProfile.execute({}));
    // Only marks the cached profile as outdated, since it was read before the account became ready
    // to trade; nothing is fetched by this line itself.
    customerStateArch.on('becomeReadyToTrade', async () => (await import('./ownSocialProfile')).useGetOwnSocialProfile.invalidate({}));
  },
};
