import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { buffers, eventChannel } from 'redux-saga';
import { put, takeEvery } from 'redux-saga/effects';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { findLastIndex } from '@/core/util/collections';
import { createAppStore } from '@/core/util/stores';
import { type WebSocketStatus, addWebSocketStatusListener } from './connection';

export const webSocketSlice = createSlice({
  name: 'webSocket',
  initialState: { status: 'disconnected' as WebSocketStatus },
  reducers: {
    statusChanged(state, { payload }: PayloadAction<WebSocketStatus>) {
      state.status = payload;
    },
  },
  selectors: {
    getWebSocketStatus: ({ status }) => status,
    getIsWebSocketConnected: ({ status }) => status === 'connected',
  },
});

export const { getWebSocketStatus, getIsWebSocketConnected } = webSocketSlice.selectors;

/** Keeps the slice at the connection's status, from start-up on. */
export function* webSocketSaga() {
  const statuses = eventChannel<WebSocketStatus>((report) => addWebSocketStatusListener(report), buffers.expanding());
  yield takeEvery(statuses, function* (status) {
    yield put(webSocketSlice.actions.statusChanged(status));
  });
}

type ConnectionStatusBarStore = {
  /** The last one counts; without any the bar keeps its own. */
  themeNames: readonly string[];
  pushThemeName: (name: string) => void;
  /** Takes away the last entry, or the last of that name. */
  popThemeName: (name?: string) => void;
};

export const useConnectionStatusBarStore = createAppStore<ConnectionStatusBarStore>(
  'Follows the screen that has the focus, whoever is logged in',
  (set) => ({
    themeNames: [],
    pushThemeName: (name) => set(({ themeNames }) => ({ themeNames: [...themeNames, name] })),
    popThemeName: (name) =>
      set(({ themeNames }) => {
        const index = findLastIndex(themeNames, (each) => name === undefined || each === name);
        return { themeNames: themeNames.filter((_, position) => position !== index) };
      }),
  }),
);

/** The theme of the connection status bar while the surrounding screen has the focus. */
export function useSetConnectionStatusBarTheme(themeName: string | undefined): void {
  useFocusEffect(
    () => {
      if (themeName === undefined) return;
      const { pushThemeName, popThemeName } = useConnectionStatusBarStore.getState();
      pushThemeName(themeName);
      // By name: the next screen may have pushed its own already.
      return () => popThemeName(themeName);
    },
    [],
    { ignoreAppStateChanges: true },
  );
}
