import { useEffect } from 'react';
import { listenToAppWindow, listenToPlatformAppState } from '@/platform/appState';
import { useEventCallback, useOnce } from './hooks';
import { createAppStore } from './stores';
import { Time } from './time';

type AppStateStore = {
  /** "active", "background" or a transitional status such as "inactive". */
  status: string;
  /** 0 until the app first goes there. */
  lastWentToBackgroundAt: number;
  setStatus: (status: string) => void;
};

const useAppStateStore = createAppStore<AppStateStore>('The app is in front or not, whoever is logged in', (set) => ({
  status: 'active',
  lastWentToBackgroundAt: 0,
  setStatus(status) {
    set({ status });
    // After the listeners, which still read the time before.
    if (status === 'background') set({ lastWentToBackgroundAt: Date.now() });
  },
}));

/** Called once at start-up. */
export function startTrackingAppState(): () => void {
  return listenToPlatformAppState((status) => {
    const store = useAppStateStore.getState();
    if (status !== store.status) store.setStatus(status);
  });
}

export const getCurrentAppState = (): string => useAppStateStore.getState().status;

export const getLastWentToBackgroundAt = (): number => useAppStateStore.getState().lastWentToBackgroundAt;

/** Who comes back sooner was only at their bank, or wrote an answer. */
export const isNewVisit = (): boolean => Date.now() - getLastWentToBackgroundAt() >= 30 * Time.MINUTE;

export function registerAppStatusChangeListener(listener: (status: string, previousStatus: string) => void): () => void {
  return useAppStateStore.subscribe(({ status }, previous) => {
    if (status !== previous.status) listener(status, previous.status);
  });
}

/** True once the status is reached, false when `timeoutMs` runs out first. */
export function waitForAppStateChange(status: string, timeoutMs?: number): Promise<boolean> {
  if (getCurrentAppState() === status) return Promise.resolve(true);
  return new Promise((resolve) => {
    const settle = (reached: boolean) => {
      clearTimeout(timer);
      unsubscribe();
      resolve(reached);
    };
    const unsubscribe = registerAppStatusChangeListener((next) => next === status && settle(true));
    const timer = timeoutMs ? setTimeout(() => settle(false), timeoutMs) : undefined;
  });
}

export const useAppStatus = (): string => useAppStateStore((store) => store.status);

export const useIsAppInForeground = (): boolean => useAppStateStore((store) => store.status === 'active');

export const useIsAppInBackground = (): boolean => useAppStateStore((store) => store.status === 'background');

export function useOnAppStatusChange(handler: (status: string, previousStatus: string) => void): void {
  const call = useEventCallback(handler);
  useEffect(() => registerAppStatusChangeListener(call), [call]);
}

export function useOnAppDidEnterBackground(handler: () => void): void {
  useOnAppStatusChange((status) => status === 'background' && handler());
}

export function useOnAppDidEnterForeground(handler: () => void): void {
  useOnAppStatusChange((status) => status === 'active' && handler());
}

/** Android only: the app's window loses the focus to a system dialog, for example. */
export const registerAndroidAppNativeBlurListener = (listener: () => void): (() => void) => listenToAppWindow('blur', listener);

export const registerAndroidAppNativeFocusListener = (listener: () => void): (() => void) => listenToAppWindow('focus', listener);

/** Keeps the handler of the first render. @public */
export function useOnAndroidAppNativeBlur(handler: () => void): void {
  const listener = useOnce(handler);
  useEffect(() => registerAndroidAppNativeBlurListener(listener), [listener]);
}

/** @public */
export function useOnAndroidAppNativeFocus(handler: () => void): void {
  const listener = useOnce(handler);
  useEffect(() => registerAndroidAppNativeFocusListener(listener), [listener]);
}
