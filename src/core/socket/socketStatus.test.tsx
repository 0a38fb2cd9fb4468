import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { render } from '@testing-library/react';
import createSagaMiddleware from 'redux-saga';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import { socketLayerEvents } from './connection';
import {
  getIsWebSocketConnected,
  getWebSocketStatus,
  useConnectionStatusBarStore,
  useSetConnectionStatusBarTheme,
  webSocketSaga,
  webSocketSlice,
} from './socketStatus';

test('the central store follows the connection', () => {
  const sagas = createSagaMiddleware();
  const store = configureStore({
    reducer: combineReducers({ webSocket: webSocketSlice.reducer }),
    middleware: (getDefault) => getDefault().concat(sagas),
  });
  sagas.run(webSocketSaga);
  const seen = [getWebSocketStatus(store.getState())];
  store.subscribe(() => seen.push(getWebSocketStatus(store.getState())));
  for (const status of ['connecting', 'connected', 'disconnected', 'connected'] as const) socketLayerEvents.emit('statusChanged', status);
  expect(seen).toEqual(['disconnected', 'connecting', 'connected', 'disconnected', 'connected']);
  expect(getIsWebSocketConnected(store.getState())).toBe(true);
});

test('the status bar takes the theme of the screen in front', () => {
  function Screen({ theme }: { theme?: string }) {
    useSetConnectionStatusBarTheme(theme);
    return null;
  }
  const show = (focused: number) => (
    <>
      {['dark', 'light', undefined].map((theme, index) => (
        <FocusExtensionProvider key={index} isFocused={index === focused}>
          <Screen theme={theme} />
        </FocusExtensionProvider>
      ))}
    </>
  );
  const getThemes = () => useConnectionStatusBarStore.getState().themeNames;
  const view = render(show(0));
  expect(getThemes()).toEqual(['dark']);
  for (const [focused, themes] of [
    [1, ['light']],
    // Here the next screen gets the focus before the one in front loses it.
    [0, ['dark']],
    [2, []],
  ] as const) {
    view.rerender(show(focused));
    expect(getThemes()).toEqual(themes);
  }
  useConnectionStatusBarStore.getState().popThemeName();
  expect(getThemes()).toEqual([]);
});
