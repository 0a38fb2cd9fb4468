/*
 * Keeps the notification categories, whether their last fetch failed, and the way to find one
 * channel among them. Three of the actions are requests: fetching merely clears the failure flag,
 * while toggling a channel and opening the settings change nothing here and are there for sagas to
 * act on. Results come back through the setters.
 */
import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { type LoaderId, createLoader } from '@/core/centralStore/loaders';
import type { NotificationCategory } from '@/core/schemas/notifications';

export type NotificationChannel = NotificationCategory['channels'][number];
type ChannelAddress = { categoryName: string; channelId: number };
/**
 * Null stands for not loaded, an empty array for a customer without categories; the screens treat
 * the two differently.
 */
type State = { categories: NotificationCategory[] | null; hasFetchFailed: boolean };

const initialState: State = { categories: null, hasFetchFailed: false };

/** By which ways each kind of message may reach the customer. */
export const notificationSettingsSlice = createSlice({
  name: 'notificationSettings',
  initialState,
  reducers: {
    // The old list stays while the new one is under way, so a refresh doesn't throw the screen
    // back to its skeleton.
    fetchCategories(state) {
      state.hasFetchFailed = false;
    },
    // Null is allowed and puts the slice back to not loaded, upon which a mounted settings screen
    // fetches again.
    setCategories(state, { payload }: PayloadAction<NotificationCategory[] | null>) {
      state.categories = payload;
    },
    setHasFetchFailed(state) {
      state.hasFetchFailed = true;
    },
    requestToggleChannelState(_state, _action: PayloadAction<ChannelAddress>) {},
    setChannelState(state, { payload }: PayloadAction<ChannelAddress & Pick<NotificationChannel, 'state'>>) {
      // Inside a reducer this finds the Immer draft, so assigning to its state updates the store.
      // If a fetch has dropped the channel meanwhile, the change is ignored.
      const channel = findChannel(state, payload);
      if (channel) channel.state = payload.state;
    },
    openNotificationSettings() {},
  },
  selectors: {
    selectCategories: ({ categories }) => categories,
    selectHasFetchFailed: ({ hasFetchFailed }) => hasFetchFailed,
    selectChannel: findChannel,
  },
});

function findChannel({ categories }: State, { categoryName, channelId }: ChannelAddress): NotificationChannel | undefined {
  return categories?.find(({ name }) => name === categoryName)?.channels.find(({ id }) => id === channelId);
}

/**
 * The saga and the row both build the id here; if they differed, the spinner would never show.
 */
export const getChannelLoader = ({ categoryName, channelId }: ChannelAddress): LoaderId =>
  createLoader('notification-channel', categoryName, channelId);
