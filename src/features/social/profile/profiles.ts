/*
 * Does the work behind the profile actions: it loads single profiles and paged lists of them, and
 * changes following, notifications, blocks and reports. A generator takes the dispatched action,
 * calls an endpoint and writes the answer into the profiles store, where a group holds either one
 * page's profile or one list. Answers of the two fetches are overlaid with getOwnTies, given the
 * time of asking, before they are stored. Following and notifications go through settleWish under
 * a key for each profile, while block and unblock ask for a confirmation, wait for the service and
 * only then change what is shown.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, put, underLoader } from '@/core/centralStore/effects';
import {
  getBlockProfileLoader,
  getGlobalLoader,
  getFetchProfileLoader,
  getFetchProfilesLoader,
  getFollowProfileLoader,
  getUnblockProfileLoader,
} from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { type PublicProfile, getOwnPublicProfile } from '@/core/schemas/socialProfiles';
import { openActionSheet, showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getAccountTradingType } from '@/store/customer/customer';
import { refreshHomeFeed } from '../messages/homeFeed';
import { showAuthor } from '../messages/messageCopies';
import { getWish, settleWish } from '../messages/settleWish';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import {
  followProfileCall,
  getFollowersCall,
  getFollowingCall,
  getProfileCall,
  reportProfileCall,
  unfollowProfileCall,
  useBlockUser,
  useGetBlockedUsers,
  useGetSocialProfile,
  useUnblockUser,
} from '../profileEndpoints';
import { useGetSocialNotificationsEndpoint } from '../socialNotifications';
import { changeSubscription, useIsSubscribedForSocialNotifications } from '../socialSubscriptions';
import { useGetSocialNotificationsUnseenCountEndpoint } from '../socialUnseenCount';
import { getKnown, getOwnTies, noteBlock, toFollowKey } from './ownTies';
import { profileSlice } from './profileSlice';
import { type WithProfiles, getProfilesGroupId, getSingleProfileGroupId, profilesSlice } from './profilesSlice';

/**
 * Ids arrive as text or number, so the handlers turn them into strings before they build a group
 * id, a loader or a key from them.
 */
type OfProfile = { entityId: string | number };

const { entity, group } = profilesSlice.actions;
const { selectEntity, selectEntities, selectGroupState } = profilesSlice.selectors;
/**
 * A snapshot at the time of the call, not a subscription. It is undefined for somebody the store
 * doesn't hold, which onFetchProfile uses to choose how to report an error.
 */
const read = (id: string) => getReduxState(({ profiles }: WithProfiles) => selectEntity(profiles, id));
/**
 * Without entities the list is empty, so callers can take its length or its last row without a
 * check. The state still has to be checked, as the group may not exist.
 */
const readGroup = (groupId: string) =>
  getReduxState(({ profiles }: WithProfiles) => ({
    state: selectGroupState(profiles, groupId),
    listed: selectEntities(profiles, groupId) ?? [],
  }));
const tell = (key: string): void => showToast(translate(key) ?? '');

/**
 * onFetchProfile looks a wish up under this key and onChangeNotifications settles it there. Were
 * the two to differ, a slow answer could overwrite what was just pressed.
 */
const notificationsKey = (id: string) => `notifications of ${id}`;

// Reading

const isFollowed = (profile: PublicProfile | undefined): boolean => !!profile?.followedAt;

/**
 * Two requests in a row: the profile under its loader, then, for somebody followed, whether
 * notifications are on. The inner generator returns whether to go on with the second one.
 */
export function* onFetchProfile({ entityId }: OfProfile) {
  const id = String(entityId);
  const groupId = getSingleProfileGroupId(id);
  // Taken before the request, because both getOwnTies and getWish below are asked in relation to
  // this moment. Taken after it, a change made while the answer was on its way would look older
  // than the answer.
  const askedAt = Date.now();
  const isFollowing = yield* underLoader(getFetchProfileLoader(id), function* () {
    const result = yield* call(getProfileCall.execute, { path: { customerUuid: id } });
    if (!result.ok) {
      // With a profile in the store the page has something to show, so the error is only handled
      // and the group's flags stay as they are.
      if (read(id)) result.error.handle();
      else {
        // Just one of the two flags gets set: a 404 gives isGone true and fetchFailed false, a 500
        // gives isGone false and fetchFailed true.
        const isGone = result.error.statusCode === 404;
        yield* put(group.setIsGone(groupId, isGone));
        yield* put(group.setFetchFailed(groupId, !isGone));
      }
      // Counts as not followed, which also skips the question about notifications.
      return false;
    }
    // The ties are spread last so that they win over the same fields in the answer.
    const profile = { ...result.data.data, ...getOwnTies(id, askedAt) };
    yield* put(group.addOne(groupId, profile));
    yield* put(group.setFetchFailed(groupId, false));
    return isFollowed(profile);
  });
  if (!isFollowing) return;
  // The page doesn't wait for it.
  const payload = { path: { type: 'profile-follower' as const, objectId: id } };
  const subscription = yield* call(useIsSubscribedForSocialNotifications.execute, payload);
  // The customer has pressed the switch in the meantime, so this answer is dropped rather than put
  // over their choice.
  if (getWish(notificationsKey(id), askedAt)) return;
  // A failed question leaves undefined, meaning unknown, and not false, which would claim that
  // notifications are off.
  yield* put(group.setIsSubscribedForNotifications(groupId, subscription.ok ? subscription.data?.data.isSubscribed : undefined));
}

/**
 * The common shape of the three lists. The blocked list brings no total, so its count isn't
 * touched by onFetchProfiles.
 */
type Page = { profiles: PublicProfile[]; hasNext: boolean; total?: number };

const PAGE = 10;
const BLOCKED_PAGE = 20;

/** The next of a list after those that are there; nothing after a failure, which is left to the caller. */
async function fetchPage(type: 'followers' | 'following' | 'blocked', profileId: string, listed: readonly PublicProfile[]) {
  // This list is paged by position, the other two by the id of the last row. With 20 listed and
  // one unblocked, onUnblock takes the row out and the next offset is 19, in step with a service
  // list that has become one shorter too.
  if (type === 'blocked') {
    const query = { limit: BLOCKED_PAGE, offset: listed.length };
    // Zero keeps an earlier answer from passing as fresh, as this list changes with each block and
    // unblock.
    const result = await useGetBlockedUsers.execute({ query }, { staleAfterMs: 0 });
    if (!result.ok) return result;
    const { data, pagination } = result.data!;
    // That is what offers to unblock them.
    const blocked = data.blocked.map((profile) => ({ ...profile, isBlocked: true }));
    return { ok: true as const, data: { profiles: blocked, hasNext: pagination.hasNext } satisfies Page as Page };
  }
  // Whom the customer has unfollowed still stands in their list, and the service doesn't find them there.
  const isOwnFollowing = type === 'following' && profileId === useGetOwnSocialProfile.getData({})?.data.id;
  // With A, B and C listed and C unfollowed since, the next page is asked for below B. If nobody
  // is left, or the list is empty as in a refresh, the id is undefined and the first page comes.
  const last = isOwnFollowing ? listed.findLast(isFollowed) : listed.at(-1);
  const payload = { path: { customerUuid: profileId }, query: { limit: PAGE, below: last?.id } };
  const result = type === 'followers' ? await getFollowersCall.execute(payload) : await getFollowingCall.execute(payload);
  if (!result.ok) return result;
  const { data, pagination } = result.data;
  // The two answers differ only in the name of their array, and this test tells the types apart.
  const profiles = 'followers' in data ? data.followers : data.following;
  return { ok: true as const, data: { profiles, hasNext: pagination.hasNext, total: data.total } satisfies Page as Page };
}

type Fetch = { groupId: string; payload: { profileId: string; isRefreshing: boolean } };

/**
 * Loads the next page of a list, or its first page anew when refreshing. The group must exist
 * beforehand, since its type decides which endpoint is asked; without one nothing happens.
 */
export function* onFetchProfiles({ groupId, payload: { profileId, isRefreshing } }: Fetch) {
  // Read once, before the request: the place to go on from, the rows to keep after a failure and
  // the earlier blocks all refer to this same state.
  const { state, listed } = readGroup(groupId);
  const type = state?.type;
  if (!type) return;
  const askedAt = Date.now();
  // The ids shown as blocked so far; the empty array makes flatMap leave the others out.
  const blockedBefore = new Set(listed.flatMap(({ id, isBlocked }) => (isBlocked ? id : [])));
  if (type === 'singleProfile') throw new Error('Fetching profiles with singleProfile or no group type!');
  yield* underLoader(getFetchProfilesLoader(groupId), function* () {
    // An empty list makes fetchPage start from the top, whatever is on display.
    const result = yield* call(fetchPage, type, profileId, isRefreshing ? [] : listed);
    if (!result.ok) {
      // Rows that are already there stay on display after a failed refresh. A failed first load or
      // further page marks the group instead.
      if (isRefreshing && listed.length > 0) result.error.handle();
      else yield* put(group.setFetchFailed(groupId, true));
      return;
    }
    const { profiles, hasNext, total } = result.data;
    // The total belongs to the owner of the list, not to the people in it, and it is written even
    // if only one page of them was loaded.
    if (total !== undefined) yield* put((type === 'followers' ? entity.setFollowersCount : entity.setFollowingCount)(profileId, total));
    // Lists know less of somebody than their own page.
    const known = profiles.map((profile) => ({
      ...read(profile.id),
      // Lifted on another device it isn't named any more.
      ...(isRefreshing && blockedBefore.has(profile.id) && { isBlocked: undefined }),
      ...profile,
      ...getOwnTies(profile.id, askedAt),
    }));
    // fetchPage marks each row here as blocked, so one fails this test only if getOwnTies has
    // overruled the mark, as for somebody unblocked while the page was on its way.
    const merged = type === 'blocked' ? known.filter(({ isBlocked }) => isBlocked) : known;
    // A refresh replaces the rows, so people who have left the list disappear; a further page is
    // added to them.
    yield* put((isRefreshing ? group.replaceAll : group.addMany)(groupId, merged));
    yield* put(group.setHasNext(groupId, hasNext));
    yield* put(group.setFetchFailed(groupId, false));
  });
}

// Following

/** The customer may go back to a list of theirs that was read before. */
function listAnew(type: 'following' | 'blocked', ownId: string, id: string): void {
  // Does nothing for a list that was never opened, or that has the person already, as after
  // unfollowing and following again. Otherwise the dispatched fetch runs onFetchProfiles from the
  // first page.
  const groupId = getProfilesGroupId(ownId, type);
  const { state, listed } = readGroup(groupId);
  if (state && !listed.some((profile) => profile.id === id)) dispatch(group.fetch(groupId, { profileId: ownId, isRefreshing: true }));
}

/** Wherever they are on display, and in the counts of the customer's own profile. */
function showFollowing(profile: PublicProfile, ownId: string): void {
  const { id } = profile;
  const isFollowing = isFollowed(profile);
  const groupId = getSingleProfileGroupId(id);
  // Taken before the writes below, as it is what the new state gets compared with at the end.
  const known = getKnown(id);
  useGetSocialProfile.setData({ path: { customerId: id } }, { data: profile });
  dispatch(entity.update(id, profile));
  if (isFollowing) showAuthor(id, profileSlice.actions.userFollowed(profile), (author) => void Object.assign(author, profile));
  else showAuthor(id, profileSlice.actions.userUnfollowed({ id }), (author) => void delete author.followedAt);
  // A new follow is shown with notifications on, without asking. After an unfollow the value goes
  // back to undefined, not to false.
  dispatch(group.setIsSubscribedForNotifications(groupId, isFollowing || undefined));
  if (isFollowing) listAnew('following', ownId, id);
  // An answer that repeats what was known stops here, so the counts aren't moved twice. Somebody
  // of whom nothing was known counts as a change.
  if (known && isFollowed(known) === isFollowing) return;
  refreshHomeFeed();
  // The customer's own count lives both in this store and in the cached answer of their own
  // profile, so both take the same step.
  dispatch((isFollowing ? entity.incrementFollowingCount : entity.decrementFollowingCount)(ownId));
  useGetOwnSocialProfile.updateData({}, ({ data: { stats } }) => {
    // Kept from going below zero: a count of 0 stays 0 after an unfollow.
    stats.following = Math.max(0, stats.following + (isFollowing ? 1 : -1));
  });
}

/** One watcher for both: what was pressed last counts. */
export function* onChangeFollowing({ entityId, type }: OfProfile & { type: string }) {
  const id = String(entityId);
  const payload = { path: { customerUuid: id } };
  yield* underLoader(getFollowProfileLoader(id), function* () {
    // The customer's own id is needed for their count and their list, so without it no follow or
    // unfollow is sent.
    const result = yield* call(useGetOwnSocialProfile.execute, {});
    if (!result.ok) return result.error.handle();
    const own = getOwnPublicProfile(result.data?.data);
    if (!own) return;
    // An answer may come after the customer has logged out or changed accounts. The stamp lets
    // take drop it, so that it isn't written into somebody else's store.
    const stamp = getSessionStamp();
    const take = (profile: PublicProfile) => isCurrentSession(stamp) && showFollowing(profile, own.id);
    // For a follow the value is true and before is false, for an unfollow the reverse. send and
    // read both pass the profile from the service to take, so the display follows what the service
    // says.
    yield* call(settleWish<boolean>, {
      key: toFollowKey(id),
      before: type !== entity.follow.type,
      value: type === entity.follow.type,
      // Nothing is shown ahead of the answer; until then the loader is the only sign of the press.
      show() {},
      async send(isFollowing) {
        const result = await (isFollowing ? followProfileCall : unfollowProfileCall).execute(payload);
        if (result.ok) take(result.data.data);
        return result;
      },
      async read() {
        const result = await getProfileCall.execute(payload);
        // Undefined means that the state couldn't be found out, which is different from not
        // following.
        if (!result.ok) return undefined;
        take(result.data.data);
        return { value: isFollowed(result.data.data) };
      },
    });
  });
}

export function* onChangeNotifications({ entityId, type: action }: OfProfile & { type: string }) {
  const id = String(entityId);
  const type = 'profile-follower' as const;
  // Uses dispatch and not put because it is called from plain functions, outside the generator.
  const show = (isSubscribed: boolean) => dispatch(group.setIsSubscribedForNotifications(getSingleProfileGroupId(id), isSubscribed));
  const value = action === entity.enableNotifications.type;
  // Unlike following, this hands over a real show, so settleWish can set the switch itself.
  yield* call(settleWish<boolean>, {
    key: notificationsKey(id),
    before: !value,
    value,
    show,
    async send(isSubscribed) {
      const result = await changeSubscription({ type, objectId: id }, isSubscribed);
      if (result.ok) tell(isSubscribed ? 'social.profiles.notifications-enabled' : 'social.profiles.notifications-disabled');
      return result;
    },
    async read() {
      // Asked with no tolerance for age, since an answer cached before the change would give the
      // old state.
      const result = await useIsSubscribedForSocialNotifications.execute({ path: { type, objectId: id } }, { staleAfterMs: 0 });
      if (!result.ok || !result.data) return undefined;
      show(result.data.data.isSubscribed);
      return { value: result.data.data.isSubscribed };
    },
  });
}

// Blocking and reporting

const { userBlocked, userUnblocked } = profileSlice.actions;

/** Answers that are still on their way don't know of it. Nobody is told what somebody did whom they have blocked. */
function noteChangedBlock(id: string, isBlocked: boolean): void {
  noteBlock(id, isBlocked);
  useGetSocialNotificationsEndpoint.readAgain();
  useGetSocialNotificationsUnseenCountEndpoint.invalidate(() => true);
}

/**
 * Returns true only once the service has accepted the block. onOpenProfileMenu relies on that to
 * log an event for blocks that took place, not for cancelled or failed ones.
 */
export function* onBlock({ entityId }: OfProfile) {
  const id = String(entityId);
  if (!(yield* call(showConfirmationActionSheet, 'social.profiles.block.confirmation-message', 'social.actions.block'))) return false;
  // Only wrapped here and started by the next step, so the profile's loader runs inside the global
  // one and both cover the same request.
  const block = () => underLoader(getBlockProfileLoader(id), () => call(useBlockUser.execute, { path: { id } }));
  // It may be asked for beside a post, where no button can show it, and so may the opposite.
  const result = yield* underLoader(getGlobalLoader('without-mask'), block);
  if (!result.ok) {
    result.error.handle();
    return false;
  }
  noteChangedBlock(id, true);
  showAuthor(id, userBlocked(id), (author) => void (author.isBlocked = true));
  const ownId = useGetOwnSocialProfile.getData({})?.data.id;
  // Without the customer's own id there is no telling which group is their list, and the block
  // stands all the same.
  if (ownId) listAnew('blocked', ownId, id);
  return true;
}

/**
 * The counterpart of onBlock, with the same meaning of its result.
 */
export function* onUnblock({ entityId }: OfProfile) {
  const id = String(entityId);
  if (!(yield* call(showConfirmationActionSheet, 'UIControls.areYouSure', 'social.actions.unblock'))) return false;
  const unblock = () => underLoader(getUnblockProfileLoader(id), () => call(useUnblockUser.execute, { path: { id } }));
  const result = yield* underLoader(getGlobalLoader('without-mask'), unblock);
  if (!result.ok) {
    result.error.handle();
    return false;
  }
  noteChangedBlock(id, false);
  showAuthor(id, userUnblocked(id), (author) => void delete author.isBlocked);
  const ownId = useGetOwnSocialProfile.getData({})?.data.id;
  // The row can be taken out directly, whereas onBlock has to fetch the list to learn where the
  // new one belongs.
  if (ownId) yield* put(group.removeOne(getProfilesGroupId(ownId, 'blocked'), id));
  return true;
}

function* report(profile: PublicProfile) {
  const { id: profileId, username, description, avatarUrl, stats, followedAt } = profile;
  const result = yield* underLoader(getGlobalLoader('without-mask'), () => call(reportProfileCall.execute, { path: { profileId } }));
  // A failed report ends here, with neither the toast nor the event.
  if (!result.ok) return result.error.handle();
  tell('social.profiles.reported');
  AmplitudeLogger.logEvent('social-content-report', {
    accountTradingType: getAccountTradingType(),
    contentType: 'public-profile',
    profileOwnerId: profileId,
    profileOwnerUsername: username,
    profileDescription: description?.slice(0, 50),
    profileAvatarUrl: avatarUrl,
    profileOwnerFollowersCount: stats?.followers,
    profileOwnerFollowingCount: stats?.following,
    profileOwnerPostsCount: stats?.posts,
    profileOwnerPieCopiersCount: stats?.copiers,
    ...(followedAt !== undefined && { isFollowingProfileOwner: followedAt > 0 }),
  });
}

/**
 * Resolves with the position of the pressed option: 0 reports, 1 blocks or unblocks, 2 cancels.
 * onOpenProfileMenu goes by these numbers, so the order of the options can't change alone.
 * Unblocking isn't marked as destructive, blocking is.
 */
const chooseFrom = (isBlocked: boolean): Promise<number> =>
  new Promise((resolve) =>
    openActionSheet({
      options: {
        title: translate('UIControls.options'),
        options: [
          'social.profiles.action-sheet.report',
          isBlocked ? 'social.actions.unblock' : 'social.actions.block',
          'UIControls.cancel',
        ].map((key) => translate(key) ?? ''),
        cancelButtonIndex: 2,
        destructiveButtonIndex: isBlocked ? [0] : [0, 1],
      },
      callback: resolve,
    }),
  );

export function* onOpenProfileMenu({ entityId }: OfProfile) {
  const profile = read(String(entityId));
  if (!profile) return;
  // Fixed before the sheet opens, so that option 1 does what its label said even if the store
  // changes meanwhile.
  const isBlocked = !!profile.isBlocked;
  const choice = yield* call(chooseFrom, isBlocked);
  if (choice === 0) yield* report(profile);
  // Reporting and cancelling leave here as well. The handler is run in place instead of
  // dispatching its action, because its result decides whether the event is logged.
  if (choice !== 1 || !(yield* (isBlocked ? onUnblock : onBlock)({ entityId }))) return;
  AmplitudeLogger.logEvent(`social-profile-${isBlocked ? 'unblock' : 'block'}`, {
    accountTradingType: getAccountTradingType(),
    sourceUI: 'public-profile-action-sheet',
    profileOwnerId: profile.id,
    profileOwnerUsername: profile.username,
  });
}
