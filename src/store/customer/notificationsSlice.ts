import { type PayloadAction, createSelector, createSlice } from '@reduxjs/toolkit';
import type { BackendNotification } from '@/core/schemas/notifications';
import type { PlatformNotification } from './platformNotification';

type State = {
  /** Each id once, newest first. */
  notifications: PlatformNotification[];
  /** Whatever the service has is there, not just what it told by itself. */
  isLoaded: boolean;
  hasFetchFailed: boolean;
  suspendReasons: string[];
  /** Of what came while a reason was held, in that order. */
  delayedNotificationIds: string[];
};
const initialState: State = {
  notifications: [],
  isLoaded: false,
  hasFetchFailed: false,
  suspendReasons: [],
  delayedNotificationIds: [],
};

const find = ({ notifications }: State, id: string) => notifications.find((notification) => notification.id === id);
const selectUnseen = createSelector([(state: State) => state.notifications], (notifications) =>
  notifications.filter(({ unseen }) => unseen),
);

/** What the service has told the customer. */
export const notificationsSlice = createSlice({
  name: 'notifications',
  initialState,
  reducers: {
    reset: () => initialState,
    fetch() {},
    /** What is there already stays as it is: it may have been seen meanwhile. */
    fetched(state, { payload }: PayloadAction<readonly PlatformNotification[]>) {
      const known = new Set(state.notifications.map(({ id }) => id));
      for (const notification of payload) {
        if (known.has(notification.id)) continue;
        known.add(notification.id);
        state.notifications.push(notification);
      }
      state.notifications.sort((one, other) => other.timestamp - one.timestamp);
    },
    setHasFetchFailed(state, { payload }: PayloadAction<boolean>) {
      state.hasFetchFailed = payload;
      if (!payload) state.isLoaded = true;
    },
    /** The service tells of one just now. */
    received(_state, _action: PayloadAction<BackendNotification>) {},
    /** The service tells what it has, as it does with each connection. */
    synchronised(_state, _action: PayloadAction<readonly BackendNotification[]>) {},

    setNotificationUnseen(state, { payload }: PayloadAction<{ id: string; unseen: boolean }>) {
      const notification = find(state, payload.id);
      if (notification) notification.unseen = payload.unseen || undefined;
    },
    markAsAcknowledged(_state, _action: PayloadAction<string>) {},
    markAllAsAcknowledged() {},
    acknowledged(state, { payload }: PayloadAction<readonly string[]>) {
      const ids = new Set(payload);
      for (const notification of state.notifications) if (ids.has(notification.id)) delete notification.unseen;
    },

    /** Messages wait until every reason is gone: something is on display that they would disturb or be lost under. */
    addSuspendReason(state, { payload }: PayloadAction<string>) {
      if (!state.suspendReasons.includes(payload)) state.suspendReasons.push(payload);
    },
    removeSuspendReason(state, { payload }: PayloadAction<string>) {
      state.suspendReasons = state.suspendReasons.filter((reason) => reason !== payload);
    },
    addDelayedNotificationId(state, { payload }: PayloadAction<string>) {
      if (!state.delayedNotificationIds.includes(payload)) state.delayedNotificationIds.push(payload);
    },
    clearDelayedNotificationIds(state) {
      state.delayedNotificationIds = [];
    },
  },
  selectors: {
    selectNotifications: (state) => state.notifications,
    selectIsLoaded: (state) => state.isLoaded,
    selectHasFetchFailed: (state) => state.hasFetchFailed,
    selectIsSuspended: (state) => state.suspendReasons.length > 0,
    selectDelayedNotificationIds: (state) => state.delayedNotificationIds,
    getNotification: find,
    getUnseenNotifications: selectUnseen,
    getUnseenNotificationsCount: (state) => selectUnseen(state).length,
    getUnseenNotificationsIds: (state) => selectUnseen(state).map(({ id }) => id),
    getIsNotificationUnseen: (state, id: string) => find(state, id)?.unseen ?? false,
  },
});

export const { getNotification, getUnseenNotifications, getUnseenNotificationsCount, getUnseenNotificationsIds, getIsNotificationUnseen } =
  notificationsSlice.selectors;
