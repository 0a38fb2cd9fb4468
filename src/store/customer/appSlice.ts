import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { getReduxState } from '@/core/centralStore/centralStore';
import { waitForAction } from '@/core/centralStore/waitForAction';
import type { PushNotification } from '@/core/schemas/notifications';
import { delay } from '@/core/util/time';

/** What is known of the device and of how the app was started. */
export type NativeConfig = {
  /** By which the service knows this installation. */
  deviceId: string;
  userAgent: string;
  /** Under which the store lists the app. */
  storeVersion: string;
  advertisingId?: string;
  /** A tapped push that hasn't been followed yet. */
  launchPushNotification?: PushNotification;
};

export type UpdateAppPrompt = {
  /** True when the installed version no longer works, false when a newer one is merely better. */
  isAppVersionUnsupported: boolean;
  descriptionLocalisationKey?: string;
  descriptionLocalisationParams?: Record<string, string>;
};

type State = {
  /** Start-up has finished. */
  isInitialized: boolean;
  /** From the way into the background until the app is back. */
  isReinitializing: boolean;
  isInMaintenanceMode: boolean;
  nativeConfig: NativeConfig;
  updateAppVersionConfig: { open: false } | ({ open: true } & UpdateAppPrompt);
  /** Of the device's network address, before anybody has logged in. */
  geoIpCountryCode?: string;
};

const initialState: State = {
  isInitialized: false,
  isReinitializing: false,
  isInMaintenanceMode: false,
  nativeConfig: { deviceId: '', userAgent: '', storeVersion: '' },
  updateAppVersionConfig: { open: false },
};

/** What the client knows of itself, whoever is logged in. */
export const appSlice = createSlice({
  name: 'app',
  initialState,
  reducers: {
    initialize(state, { payload }: PayloadAction<NativeConfig>) {
      // A tap that started the app may be told of sooner.
      const { launchPushNotification } = state.nativeConfig;
      state.nativeConfig = { launchPushNotification, ...payload };
    },
    initialized(state) {
      state.isInitialized = true;
    },
    reinitialize(state) {
      state.isReinitializing = true;
    },
    reinitialized(state) {
      state.isReinitializing = false;
    },
    setLaunchPushNotification(state, { payload }: PayloadAction<PushNotification>) {
      state.nativeConfig.launchPushNotification = payload;
    },
    removeLaunchPushNotification(state) {
      delete state.nativeConfig.launchPushNotification;
    },
    setAdvertisingId(state, { payload }: PayloadAction<string>) {
      state.nativeConfig.advertisingId = payload;
    },
    setIsInMaintenanceMode(state, { payload }: PayloadAction<boolean>) {
      state.isInMaintenanceMode = payload;
    },
    showUpdateAppVersion(state, { payload }: PayloadAction<UpdateAppPrompt>) {
      const { updateAppVersionConfig: shown } = state;
      // Of a version that no longer works the service may also say that a newer one is better.
      if (shown.open && shown.isAppVersionUnsupported && !payload.isAppVersionUnsupported) return;
      state.updateAppVersionConfig = { open: true, ...payload };
    },
    hideUpdateAppVersion(state) {
      state.updateAppVersionConfig = { open: false };
    },
    setGeoIpCountryCode(state, { payload }: PayloadAction<string>) {
      state.geoIpCountryCode = payload;
    },
  },
  selectors: {
    selectApp: (state) => state,
    selectNativeConfig: (state) => state.nativeConfig,
    selectGeoIpCountryCode: (state) => state.geoIpCountryCode,
  },
});

export const { selectApp, selectNativeConfig, selectGeoIpCountryCode } = appSlice.selectors;

/** For what navigates by itself, such as links and pushes: once the app has started, or is back from the background. */
export async function waitUntilAppIsInitialized(): Promise<void> {
  const { initialized, reinitialized } = appSlice.actions;
  if (!getReduxState(selectApp).isInitialized) await waitForAction(initialized);
  if (getReduxState(selectApp).isReinitializing) await waitForAction(reinitialized);
  await delay(300);
}
