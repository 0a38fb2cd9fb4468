import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { handleBackPress } from '@/core/layout/backPress';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { FlyoutManager } from '@/core/layout/flyouts/FlyoutManager';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { LayerHost } from '@/core/layout/LayerHost';
import { addRootLayer, getLayersInOrder } from '@/core/layout/layers';
import { appArch } from '@/core/util/appArch';
import { noteInput, takePress } from '@/core/util/hastyPresses';
import { type AlertProps, closeAllAlerts, registerOnAlertDidCloseListener, registerOnAlertDidShowListener, showAlert } from './alerts';
import { selectionFlyout } from './generalFlyouts';
import { startGlobalLoader, startGlobalLoaderDebounced, stopGlobalLoader } from './globalLoader';
import { GlobalLoader } from './GlobalLoaderLayer';
import { openActionSheet, showConfirmationActionSheet } from './openActionSheet';
import { presentationFlyout } from './presentationFlyout';
import { showToast } from './showToast';

const mockKeyboard = { isVisible: false, onHide: () => {}, dismissed: 0 };
jest.mock('@/platform/keyboard', () => ({
  isKeyboardVisible: () => mockKeyboard.isVisible,
  dismissKeyboard: () => void mockKeyboard.dismissed++,
  listenToKeyboard(_event: string, listener: () => void) {
    mockKeyboard.onHide = listener;
    return () => void (mockKeyboard.onHide = () => {});
  },
}));

const settle = (time = 1000) => act(() => jest.advanceTimersByTimeAsync(time));
const run = (action: () => unknown) => act(() => void action());
const countLayers = () => getLayersInOrder().length;
const press = (name: string | RegExp) => fireEvent.click(screen.getByText(name));

beforeEach(() => {
  jest.useFakeTimers();
  addRootLayer(() => null);
  render(
    <>
      <FlyoutManager />
      <GlobalLoader />
      <LayerHost />
    </>,
  );
});
afterEach(async () => {
  noteInput();
  run(closeModallyPresentedUI);
  await settle();
  if (countLayers() > 1) throw new Error('A layer is left');
});

describe('alerts', () => {
  test('wait while the keyboard is up, and come in their order; one closed meanwhile never comes', async () => {
    const counts = { shown: 0, closed: 0 };
    const removers = [registerOnAlertDidShowListener(() => counts.shown++), registerOnAlertDidCloseListener(() => counts.closed++)];
    const onWillClose = jest.fn();
    mockKeyboard.isVisible = true;
    act(() => showAlert({ title: 'Dropped', onWillClose }));
    act(closeAllAlerts);
    expect(onWillClose).toHaveBeenCalledTimes(1);
    act(() => showAlert('First'));
    act(() => showAlert('Second'));
    expect([mockKeyboard.dismissed, countLayers(), counts.shown]).toEqual([3, 1, 0]);
    mockKeyboard.isVisible = false;
    act(() => mockKeyboard.onHide());
    expect(screen.getAllByTestId('modal-alert-title').map(({ textContent }) => textContent)).toEqual(['First', 'Second']);
    run(closeAllAlerts);
    await settle();
    expect(counts).toEqual({ shown: 2, closed: 2 });
    removers.forEach((remove) => remove());
  });

  test('a keyboard that never says that it has gone holds back no error', async () => {
    mockKeyboard.isVisible = true;
    act(() => showAlert('No connection'));
    await settle();
    mockKeyboard.isVisible = false;
    expect(screen.getByText('No connection')).toBeTruthy();
  });

  test('tell of a press that failed', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    act(() => showAlert({ title: 'Order', buttons: [{ text: 'Send', onPress: () => Promise.reject(new Error('a fault')) }] }));
    await settle();
    press('Send');
    await settle();
    expect(screen.getByTestId('modal-alert-title').textContent).toBe(translate('social.error.unknown'));
  });

  test('a button does its own and closes, or says that it doesn’t', async () => {
    const onPress = jest.fn();
    act(() =>
      showAlert({
        title: 'Delete?',
        buttons: [
          { text: '' },
          { text: 'Stay', onPress, closeAlertOnPress: false },
          { text: 'Off', onPress, isDisabled: true },
          { text: 'Delete', style: 'destructive', onPress },
        ],
      }),
    );
    press('Stay');
    press('Off');
    await settle();
    expect([onPress.mock.calls.length, countLayers()]).toEqual([1, 2]);
    fireEvent.click(screen.getByTestId('modal-alert-button-3'));
    // A busy phone still takes it.
    press('Stay');
    await settle();
    expect([onPress.mock.calls.length, countLayers()]).toEqual([2, 1]);
  });

  const yesNo = [{ text: 'Yes' }, { text: 'No', style: 'cancel' as const }];
  test.each<[string, AlertProps, string]>([
    ['presses the one that cancels', { buttons: yesNo }, 'No'],
    ['presses the last of several that cancel', { buttons: [{ text: 'Convert', style: 'cancel' }, ...yesNo] }, 'No'],
    ['presses the only one', { buttons: [{ text: 'OK' }] }, 'OK'],
    ['can’t choose', { buttons: [{ text: 'A' }, { text: 'B' }] }, 'stays'],
    ['closes it where that is allowed', { buttons: [], androidCloseOnBackPress: true }, ''],
    ['does nothing where it isn’t', { buttons: yesNo, androidCloseOnBackPress: false }, 'stays'],
  ])('the back button %s', async (_name, alert, outcome) => {
    let pressed = '';
    act(() => showAlert({ ...alert, buttons: alert.buttons?.map((button) => ({ ...button, onPress: () => (pressed = button.text!) })) }));
    run(() => expect(handleBackPress()).toBe(true));
    await settle();
    expect(countLayers() > 1 ? 'stays' : pressed).toBe(outcome);
  });

  test('that must be read first stay when a link clears the screen', async () => {
    act(() => showAlert({ title: 'It went through', staysOnTop: true }));
    act(() => showAlert('Something else'));
    run(closeModallyPresentedUI);
    await settle();
    expect([screen.queryByText('It went through') !== null, screen.queryByText('Something else')]).toEqual([true, null]);
    press('OK');
  });
});

describe('action sheets', () => {
  const open = (options: Partial<Parameters<typeof openActionSheet>[0]['options']> = {}) => {
    const callback = jest.fn();
    act(() => openActionSheet({ options: { options: ['A', 'B', 'Cancel'], cancelButtonIndex: 2, ...options }, callback }));
    return callback;
  };

  test.each<[string, () => unknown, number]>([
    ['an option', () => press('B'), 1],
    ['the first of two options', () => ['Cancel', 'B'].forEach(press), 2],
    ['the mask', () => fireEvent.click(screen.getByTestId('action-sheet-mask')), 2],
    ['the mask, before an option,', () => [fireEvent.click(screen.getByTestId('action-sheet-mask')), press('B')], 2],
    ['the back button', handleBackPress, 2],
    ['a log-out', () => appArch.emit('closeAllActionSheets', {}), 2],
    ['whatever drops its layer', closeModallyPresentedUI, 2],
  ])('answers once, after %s has closed it', async (_name, close, index) => {
    const callback = open({ disabledButtonIndices: [0] });
    press('A');
    await settle();
    expect(callback).not.toHaveBeenCalled();
    run(close);
    await settle();
    expect(callback.mock.calls).toEqual([[index]]);
  });

  test.each([
    ['a menu hangs on what was pressed', { title: 'Options' }, { left: '660px', top: '150px' }],
    ['a question stands in the middle', { title: 'Sure?', options: ['Yes', 'No'], cancelButtonIndex: 1 }, { left: '', top: '' }],
  ])('in a wide window %s', async (_name, options, place) => {
    const button = document.body.appendChild(document.createElement('button'));
    Object.assign(button, { measureInWindow: (tell: (...box: number[]) => void) => tell(900, 100, 40, 40) });
    button.focus();
    open(options);
    await settle();
    expect(screen.getByTestId('action-sheet').style).toMatchObject(place);
    button.remove();
  });

  test('a second tap on what closes reaches nothing beneath it', async () => {
    act(() => openActionSheet({ options: { options: ['Cancel'], cancelButtonIndex: 0 }, callback: () => {} }));
    await settle();
    press('Cancel');
    const root = within(screen.getByTestId('layer-root'));
    // By then the sheet has gone.
    await settle(290);
    expect(root.getByTestId('touch-shield')).toBeTruthy();
    await settle(20);
    expect(root.queryByTestId('touch-shield')).toBeNull();
  });

  test('a confirmation is true only for the first option', async () => {
    const answers: Promise<boolean>[] = [];
    for (const option of ['Confirm', 'Cancel']) {
      run(() => answers.push(showConfirmationActionSheet('UIControls.areYouSure', 'UIControls.confirm')));
      await settle();
      press(option);
      await settle();
    }
    await expect(Promise.all(answers)).resolves.toEqual([true, false]);
  });
});

test('a loader shows the stronger of its kinds, nothing for a moment, and blocks the way back', async () => {
  const kind = () => getLayersInOrder()[1] && (getLayersInOrder()[1]!.transparent ? 'without mask' : 'with mask');
  run(() => {
    startGlobalLoader('with-mask');
    stopGlobalLoader('with-mask');
  });
  await settle();
  expect(kind()).toBeUndefined();

  const stopEarly = startGlobalLoaderDebounced('with-mask', 500);
  await settle(300);
  expect([stopEarly(), stopEarly()]).toEqual(['canceled', 'canceled']);
  run(() => startGlobalLoader('without-mask'));
  const stop = startGlobalLoaderDebounced('with-mask', 500);
  await settle();
  await settle();
  expect([countLayers(), kind(), handleBackPress()]).toEqual([2, 'with mask', true]);
  run(() => expect(stop()).toBe('stopped'));
  await settle();
  await settle();
  expect([countLayers(), kind()]).toEqual([2, 'without mask']);
  run(() => stopGlobalLoader('without-mask'));
  await settle();
  await settle();
  expect(countLayers()).toBe(1);
});

test('a toast stays as long as it takes to read, and never takes the focus', async () => {
  const onHide = jest.fn();
  act(() => showToast('x'.repeat(45), { onHide }));
  expect([document.activeElement, getLayersInOrder()[0]?.isFocused]).toEqual([document.body, true]);
  await settle(4700);
  expect(onHide).not.toHaveBeenCalled();
  await settle(200);
  expect(onHide).toHaveBeenCalledTimes(1);
});

test('a toast takes the place of the one before', async () => {
  const onHide = jest.fn();
  act(() => showToast('On', { onHide }));
  act(() => showToast('Off'));
  await settle(100);
  expect([screen.getAllByTestId('toast').map(({ textContent }) => textContent), onHide.mock.calls.length]).toEqual([['Off'], 1]);
});

test('a selection stays open until something is chosen', async () => {
  const [onSelect, onDidClose] = [jest.fn(), jest.fn()];
  const items = [
    { id: '', title: 'None' },
    { id: 'EUR', title: 'Euro' },
  ];
  run(() => selectionFlyout.open({ title: 'Currency', items, onSelect }, { onDidClose }));
  await settle();
  press('None');
  await settle();
  expect(onDidClose).not.toHaveBeenCalled();
  fireEvent.click(within(screen.getByRole('dialog', { name: 'Currency' })).getByText('Euro'));
  await settle();
  expect([onSelect.mock.calls, onDidClose.mock.calls]).toEqual([[['EUR']], [[undefined]]]);
});

test('neither an alert, a sheet nor a flyout takes a yes for a second tap in the place of the first, before it can have been read', async () => {
  // The clock has begun anew, and other tests have moved something later than that.
  await settle(100_000);
  const tap = { x: 270, y: 460 };
  const deleted = jest.fn();
  const questions = [
    () => showAlert({ title: 'Sure?', buttons: [{ text: 'Delete', style: 'destructive', onPress: deleted }] }),
    () =>
      openActionSheet({
        options: { options: ['Delete', 'Stay'], destructiveButtonIndex: 0, cancelButtonIndex: 1 },
        callback: (index) => index === 0 && deleted(),
      }),
    async () => {
      const primaryButton = { text: 'Delete', onPress: (close: (answer: boolean) => void) => close(true) };
      if (await ask(presentationFlyout, { title: 'Sure?', primaryButton })) deleted();
    },
  ];
  for (const open of questions) {
    noteInput(tap);
    takePress();
    run(open);
    await settle(700);
    noteInput(tap);
    press('Delete');
    await settle();
    expect(deleted).not.toHaveBeenCalled();
    expect(screen.getByText(translate('payments.sent.unread'))).toBeTruthy();
    noteInput(tap);
    press('Delete');
    await settle(5000);
    expect(deleted).toHaveBeenCalledTimes(1);
    expect(screen.queryByText(translate('payments.sent.unread'))).toBeNull();
    deleted.mockClear();
  }
});
