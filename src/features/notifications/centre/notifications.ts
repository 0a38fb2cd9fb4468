/*
 * Brings the service's messages into the store, shows banners for them and tells the service which
 * were acknowledged. They come in three ways: by a fetch that is repeated until it is settled, one
 * at a time as they arrive, and in a batch on synchronising. Banners go through
 * `handleNotificationReceived`, which notes the ids so that a later batch doesn't show them again.
 * While notifications are suspended, ids are put aside for `onReasonRemoved`. Acknowledging
 * changes the store first and takes it back where the service fails.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getNotifications, markAsAcknowledged } from '@/core/api/notificationCalls';
import { call, fork, pause, put, race, select, take, underLoader } from '@/core/centralStore/effects';
import { fetchNotificationsLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { BackendNotification } from '@/core/schemas/notifications';
import { spawnSafe } from '@/core/util/spawnSafe';
import { createCustomerStore } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { appSlice, selectNativeConfig } from '@/store/customer/appSlice';
import { getIsAccountReadyToTrade } from '@/store/customer/customer';
import { getNotification, getUnseenNotificationsIds, notificationsSlice } from '@/store/customer/notificationsSlice';
import { type PlatformNotification, getNotificationText } from '@/store/customer/platformNotification';
import { showNotificationBanner } from '@/store/customer/showNotificationBanner';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { parseNotifications } from './parseNotifications';

const { actions, selectors } = notificationsSlice;
type State = { notifications: Parameters<typeof selectors.selectNotifications>[0]['notifications'] };

/** Says whether nothing more is to be expected: they are there, or the service refuses them. */
function* fetchMessages() {
  const messages = yield* call(getNotifications.execute, {});
  if (messages.ok) yield* put(actions.fetched(parseNotifications(messages.data)));
  yield* put(actions.setHasFetchFailed(!messages.ok));
  // A 403 gives true and ends the loop in `onFetch`; a 503, or a failure without any status, gives
  // false and is tried again.
  return messages.ok || (messages.error.statusCode !== null && messages.error.statusCode < 500);
}

/** Until it has worked: the bell tells of what is new, though nobody opens the list. */
export function* onFetch() {
  // The first attempt comes at once. After each failure the pause doubles up to a minute: 2, 4, 8,
  // 16, 32, then 60 seconds each time.
  for (let wait = 2 * Time.SECOND; !(yield* underLoader(fetchNotificationsLoader, fetchMessages)); wait = Math.min(2 * wait, Time.MINUTE)) {
    yield* pause(wait);
  }
}

/** Each connection tells again of what wasn't acknowledged, also that of the customer's next account. */
const usePresentedIds = createCustomerStore<{ ids: ReadonlySet<string> }>(() => ({ ids: new Set() }));

/** A message without words in this version has nothing to say. */
function handleNotificationReceived(notification: PlatformNotification): void {
  // It leaves before the id is noted, so a message without text doesn't count as presented.
  if (!getNotificationText(notification, translate)) return;
  usePresentedIds.setState(({ ids }) => ({ ids: new Set(ids).add(notification.id) }));
  showNotificationBanner(notification);
}

export function* onReceived({ payload }: PayloadAction<BackendNotification>) {
  const notifications = parseNotifications([payload]);
  // Stored before the choice below, because only the id is put aside and `onReasonRemoved` looks
  // the message up in the store.
  yield* put(actions.fetched(notifications));
  const isSuspended = yield* select(selectors.selectIsSuspended);
  for (const notification of notifications) {
    if (isSuspended) yield* put(actions.addDelayedNotificationId(notification.id));
    else handleNotificationReceived(notification);
  }
}

/** Of the push that is tapped the customer sees what it is about instead. */
const PUSH_WITHIN = Time.SECOND;

function* presentUnlessTapped(notification: PlatformNotification) {
  // Whichever comes first ends the wait. If it is the pause, `tapped` is undefined, the ids differ
  // and the banner appears; a tap on another push ends the wait early with the same result.
  const { tapped } = yield* race({ tapped: take(appSlice.actions.setLaunchPushNotification), late: pause(PUSH_WITHIN) });
  if (tapped?.payload.i !== notification.id) handleNotificationReceived(notification);
}

export function* onSynchronised({ payload }: PayloadAction<readonly BackendNotification[]>) {
  if (payload.length === 0) return;
  const { launchPushNotification } = yield* select(selectNativeConfig);
  const notifications = parseNotifications(payload);
  yield* put(actions.fetched(notifications));
  const isSuspended = yield* select(selectors.selectIsSuspended);
  const { ids: presentedIds } = usePresentedIds.getState();
  const isReadyToTrade = getIsAccountReadyToTrade();

  // Those were seen elsewhere: the service knows it already.
  yield* put(actions.acknowledged(notifications.filter(({ unseen }) => !unseen).map(({ id }) => id)));
  for (const notification of notifications.filter(({ unseen }) => unseen)) {
    const { id, localization, important } = notification;
    // The message that belongs to the launch push is acknowledged without a banner.
    if (id === launchPushNotification?.i) {
      yield* put(actions.markAsAcknowledged(id));
      continue;
    }
    if (localization?.key === 'bank-deposit-executed' && !isReadyToTrade) {
      spawnSafe('Progress after a deposit', () => accountProgress.get({ forceFetch: true }));
    }
    // Unlike in `onReceived`, only important messages get a banner here; the others are just
    // stored.
    if (!important || presentedIds.has(id)) continue;
    // Forked, so that the wait for a tap doesn't hold up the loop: several messages wait side by
    // side, not one after the other.
    if (isSuspended) yield* put(actions.addDelayedNotificationId(id));
    else yield* fork(presentUnlessTapped, notification);
  }
}

export function* onReasonRemoved() {
  const ids = yield* select(selectors.selectDelayedNotificationIds);
  // The end of one reason needn't end the suspension, so it is asked for again; until then the ids
  // stay put aside.
  if (ids.length === 0 || (yield* select(selectors.selectIsSuspended))) return;
  yield* put(actions.clearDelayedNotificationIds());
  for (const id of ids) {
    const notification = yield* select((state: State) => getNotification(state, id));
    // Meanwhile the message may have been acknowledged or have left the store, so only one that is
    // still unseen gets its banner.
    if (notification?.unseen) handleNotificationReceived(notification);
  }
}

export const getPlatformNotificationLoggingProps = ({ id, localization, important }: PlatformNotification) => ({
  id,
  key: localization?.key,
  important: important ?? false,
});

/** They stand in the request's address, which has its limits. */
const MOST_AT_ONCE = 100;

function* acknowledge(ids: readonly string[]) {
  const [firstId] = ids;
  if (firstId === undefined) return;
  // Read before the next step marks the ids as seen. After a failure just those that were unseen
  // before may become so again.
  const unseenIds = yield* select(getUnseenNotificationsIds);
  yield* put(actions.acknowledged(ids));
  if (ids.length > 1) {
    AmplitudeLogger.logEvent('notifications-acknowledge-all', {
      numberOfNotifications: ids.length,
      top10NotificationIds: ids.slice(0, 10),
    });
  } else {
    const notification = yield* select((state: State) => getNotification(state, firstId));
    if (notification) AmplitudeLogger.logEvent('notification-acknowledge', getPlatformNotificationLoggingProps(notification));
  }
  // With 250 ids there are three requests in turn, of 100, 100 and 50. If the second fails, only
  // its own ids are taken back, and the third is still sent.
  for (let start = 0; start < ids.length; start += MOST_AT_ONCE) {
    const some = ids.slice(start, start + MOST_AT_ONCE);
    const result = yield* call(markAsAcknowledged.execute, { path: { ids: some } });
    if (result.ok) continue;
    console.debug('Error marking as read', result.error.type);
    for (const id of some) if (unseenIds.includes(id)) yield* put(actions.setNotificationUnseen({ id, unseen: true }));
  }
}

export const onMarkAsAcknowledged = ({ payload }: PayloadAction<string>) => acknowledge([payload]);

export function* onMarkAllAsAcknowledged() {
  // With nothing unseen the list is empty, and `acknowledge` returns before it logs or asks
  // anything.
  yield* call(acknowledge, yield* select(getUnseenNotificationsIds));
}
