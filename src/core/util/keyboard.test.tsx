/*
 * Fires keyboard events by hand and compares what reaches the store. The faked platform module
 * keeps the listeners that KeyboardListener registers, by event name; calling one dispatches to
 * the slice, whose selector combines both state fields. The focused field and the count of
 * dismissals live outside the tests, and the second test relies on their starting values.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act, render } from '@testing-library/react';
import { Platform } from 'react-native';
import { Provider } from 'react-redux';
import { KeyboardListener, keyboardSlice, selectIsKeyboardVisible } from './keyboard';

/**
 * Jest lifts jest.mock above the imports, and lets a factory use outer variables whose names start
 * with "mock".
 */
let mockFocusedField = 'amount';
jest.mock('@/platform/keyboardFocus', () => ({ getFocusedField: () => mockFocusedField }));
const mockListeners = new Map<string, () => void>();
const mockDismiss = jest.fn();
jest.mock('@/platform/keyboard', () => ({
  isKeyboardVisible: () => false,
  dismissKeyboard: () => mockDismiss(),
  listenToKeyboard(event: string, listener: () => void) {
    mockListeners.set(event, listener);
    return () => mockListeners.delete(event);
  },
}));

test('follows the keyboard, with and without a transition', () => {
  const store = configureStore({ reducer: { keyboard: keyboardSlice.reducer } });
  const view = render(
    <Provider store={store}>
      <KeyboardListener />
    </Provider>,
  );
  const after = (event: string) => {
    act(() => mockListeners.get(event)?.());
    const state = store.getState();
    return [state.keyboard.isShown, state.keyboard.transition, selectIsKeyboardVisible(state)];
  };
  // The flag lags behind the transition: here isShown is still false, yet "appear" already counts
  // as visible.
  expect(after('keyboardWillShow')).toEqual([false, 'appear', true]);
  expect(after('keyboardDidShow')).toEqual([true, undefined, true]);
  expect(after('keyboardWillHide')).toEqual([true, 'disappear', false]);
  expect(after('keyboardDidHide')).toEqual([false, undefined, false]);
  // No "will" event came first, so visibility rests on isShown alone.
  expect(after('keyboardDidShow')).toEqual([true, undefined, true]);
  view.unmount();
  // Unmounting has to run the removers that the effect collected, or entries would stay in the
  // map.
  expect(mockListeners.size).toBe(0);
});

test('Android’s “Back” takes the focus along with the keyboard, which nothing could bring back otherwise, but not from the next field', () => {
  jest.useFakeTimers();
  jest.replaceProperty(Platform, 'OS', 'android');
  const store = configureStore({ reducer: { keyboard: keyboardSlice.reducer } });
  render(
    <Provider store={store}>
      <KeyboardListener />
    </Provider>,
  );
  const hide = (next: string) => {
    act(() => mockListeners.get('keyboardDidHide')?.());
    // The listener has already handed the old field to its timer, so this change falls within the
    // switching time.
    mockFocusedField = next;
    jest.runAllTimers();
    return mockDismiss.mock.calls.length;
  };
  // First "amount" was left and "name" has the focus, so nothing is dismissed. Then "name" is
  // both, which gives the one call. The counts add up, so the order matters.
  expect([hide('name'), hide('name')]).toEqual([0, 1]);
  jest.useRealTimers();
});
