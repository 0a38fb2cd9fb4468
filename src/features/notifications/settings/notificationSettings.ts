/*
 * Holds the sagas behind the notification settings: loading the categories, switching a channel
 * and opening the settings as a modal. Each talks to an endpoint or a screen and passes outcomes
 * on as slice actions, which the screens then read from the store.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { call, put, select, underLoader } from '@/core/centralStore/effects';
import { getNotificationCategories, setNotificationChannelState } from '../notificationSettingsEndpoints';
import { settingsNotificationCategoriesScreen } from '../notificationSettingsScreens';
import { getChannelLoader, notificationSettingsSlice } from './notificationSettingsSlice';

const { actions, selectors } = notificationSettingsSlice;
type State = Parameters<typeof selectors.selectChannel>[0];

export function* onFetchCategories() {
  // Failure comes back as a result with ok set to false. In that case just the flag is set, and
  // categories loaded earlier stay in place.
  const categories = yield* call(getNotificationCategories.execute, {});
  yield* put(categories.ok ? actions.setCategories(categories.data) : actions.setHasFetchFailed());
}

/** The switch moves once the service has agreed. */
export function* onRequestToggleChannelState({ payload }: ReturnType<typeof actions.requestToggleChannelState>) {
  const channel = yield* select((state: State) => selectors.selectChannel(state, payload));
  // Checked here as well as in the row, because the state may have changed between the press and
  // this step. A channel that is gone ends the request too.
  if (!channel || channel.state === 'required' || channel.state === 'suspended') return;
  // Derived from the stored state: disabled becomes enabled and enabled becomes disabled.
  const state = channel.state === 'disabled' ? 'enabled' : 'disabled';
  yield* underLoader(getChannelLoader(payload), function* () {
    const address = { path: { name: payload.categoryName, id: payload.channelId }, body: { state } } as const;
    // After a clear refusal nothing has changed, so no fetch follows. With an unknown outcome the
    // service may have made the change, and just a new fetch can tell.
    const result = yield* call(setNotificationChannelState.execute, address);
    if (result.ok) yield* put(actions.setChannelState({ ...payload, state }));
    else result.error.handle();
    // An answer that is still under way may be from before it.
    if (result.ok || isOutcomeUnknown(result.error)) yield* put(actions.fetchCategories());
  });
}

export function* onOpenNotificationSettings(_action: PayloadAction<void>) {
  yield* call(settingsNotificationCategoriesScreen.open, {}, { strategy: 'modal' });
}
