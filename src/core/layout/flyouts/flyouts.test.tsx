/*
 * Opens and closes real flyouts in a rendered tree and checks the order of events, the answers,
 * the focus, the keyboard and what is left behind. Each test starts with a root layer whose button
 * opens the checked flyout; question is the one that gives an answer. The variable canOpen is the
 * gate that checked waits for, and tests hold it back with a promise they resolve themselves.
 * Timers are fake, so closing and other delayed work goes on only when settle moves the clock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ViewInstance } from 'react-native';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { appArch } from '@/core/util/appArch';
import { changeSession } from '@/core/util/session';
import { asPress } from '@/core/util/unansweredPresses';
import { dismissKeyboard, isKeyboardVisible, listenToKeyboard } from '@/platform/keyboard';
import { handleBackPress } from '../backPress';
import { closeModallyPresentedUI } from '../closeModallyPresentedUI';
import { runAfterInteractions } from '../interactions';
import { LayerHost } from '../LayerHost';
import { addRootLayer, getLayersInOrder } from '../layers';
import { lazy } from '../lazy';
import { useWindowMetricsStore } from '../windowMetrics';
import { FlyoutManager } from './FlyoutManager';
import {
  type FlyoutContentProps,
  ask,
  registerFlyout,
  registerOnFlyoutDidCloseListener,
  registerOnFlyoutDidOpenListener,
} from './registerFlyout';

// Only these three are replaced, so that tests can count the calls, pretend that the keyboard is
// up and get hold of the listeners.
jest.mock('@/platform/keyboard', () => ({
  ...jest.requireActual('@/platform/keyboard'),
  dismissKeyboard: jest.fn(),
  isKeyboardVisible: jest.fn(() => false),
  listenToKeyboard: jest.fn(() => () => {}),
}));

type QuestionProps = { onAccept?: () => void };
const Question = ({ onAccept, close }: FlyoutContentProps<QuestionProps, 'accepted'>) => (
  <button
    onClick={() => {
      // Closes before it calls onAccept, which is the harder order: the first test expects the
      // accepted callback to run ahead of the closing hooks all the same.
      close('accepted');
      onAccept?.();
    }}
  >
    Accept
  </button>
);
const question = registerFlyout<QuestionProps, 'accepted'>({ id: 'question', content: Question, shouldAvoidKeyboard: false });

/**
 * Not set back between tests. One that depends on the gate sets it first, or follows a test that
 * left it open.
 */
let canOpen: { continue: boolean } | Promise<{ continue: boolean }> = { continue: true };
const checked = registerFlyout({
  id: 'checked',
  content: () => 'Checked',
  shouldAvoidKeyboard: false,
  // Being async, it takes a plain answer and a promise alike, and reads the variable anew at each
  // opening.
  onWillOpen: async () => canOpen,
});

function Root() {
  // One opener serves as press and context menu handler. The button's text follows the open state,
  // so tests find it as Open or Close.
  const opener = checked.useOpen();
  return (
    <CoreView onContextMenu={opener}>
      <CoreButton.Primary text={opener.useIsOpen() ? 'Close' : 'Open'} onPress={opener} />
    </CoreView>
  );
}

/**
 * Moves the clock by a second and lets promises run between the timers, within act so that React's
 * updates are applied.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
/**
 * The root layer counts too: 1 means that no flyout is left.
 */
const countLayers = () => getLayersInOrder().length;

beforeEach(() => {
  jest.useFakeTimers();
  addRootLayer(Root);
  render(
    <>
      <FlyoutManager />
      <LayerHost />
    </>,
  );
});
// Leaves the next test without open flyouts. One that stays on top isn't closed by this, so its
// test closes it by hand.
afterEach(async () => {
  closeModallyPresentedUI();
  await settle();
});

test('an answer comes after the press that gave it, and before the hooks of closing', async () => {
  const events: string[] = [];
  const log = (event: string) => () => void events.push(event);
  const removers = [
    registerOnFlyoutDidOpenListener(log('opened')),
    registerOnFlyoutDidCloseListener(({ id }) => events.push(`${id} closed`)),
    appArch.on('flyoutClosed', (id) => events.push(`${id} on the bus`)),
  ];
  await act(() =>
    question.open(
      { onAccept: log('accepted') },
      { onDidOpen: log('did open'), onWillClose: log('will close'), onDidClose: log('did close') },
    ),
  );
  fireEvent.click(screen.getByText('Accept'));
  await settle();
  // The press is finished before closing begins, although close was called first. After that come
  // the flyout's own hooks, then the bus and last the global listener.
  expect(events).toEqual(['did open', 'opened', 'accepted', 'will close', 'did close', 'question on the bus', 'question closed']);
  expect(screen.queryByText('Accept')).toBeNull();
  removers.forEach((remove) => remove());
});

test.each<[string, () => unknown, 'accepted' | undefined]>([
  ['its own button', () => fireEvent.click(screen.getByText('Accept')), 'accepted'],
  ['the backdrop', () => fireEvent.click(screen.getByTestId('flyout-backdrop')), undefined],
  ['Escape', () => fireEvent.keyDown(window, { key: 'Escape' }) && handleBackPress(), undefined],
  ['its handle', () => question.closeAll(), undefined],
  ['the bus', () => appArch.emit('closeFlyout'), undefined],
  ['a log-out', closeModallyPresentedUI, undefined],
])('a question answers once, also when %s closes it', async (_name, close, answer) => {
  const answered = jest.fn();
  void ask(question).then(answered);
  await settle();
  expect(answered).not.toHaveBeenCalled();
  act(() => void close());
  await settle();
  // Compares the whole list of calls, so a second answer would fail as much as a wrong one.
  expect(answered.mock.calls).toEqual([[answer]]);
  expect(countLayers()).toBe(1);
});

test('what is shown once stays until its reader closes it', async () => {
  const secret = registerFlyout({ id: 'secret', content: Question, staysOnTop: true });
  await act(() => secret.open());
  // The flyout survives this: otherwise the click on Accept below would find no element and throw.
  act(closeModallyPresentedUI);
  await settle();
  fireEvent.click(screen.getByText('Accept'));
  await settle();
  expect(countLayers()).toBe(1);
});

test('what waits for its turn still comes when all that is open closes', async () => {
  const priority = { schedule: true };
  await act(() => question.open({}, { priority }));
  // Not awaited, because it has to wait behind the question that is open. Closing everything ends
  // the question and gives this one its turn.
  act(() => void checked.open({}, { priority }));
  await settle();
  act(closeModallyPresentedUI);
  await settle();
  expect([screen.queryByText('Accept'), screen.queryByText('Checked')]).toEqual([null, expect.anything()]);
});

test('a button opens its flyout once it may, closes it, and is busy meanwhile', async () => {
  // Replaced by the promise's resolve function in the next line, so the test decides when the gate
  // answers.
  let allow = (_answer: { continue: boolean }) => {};
  canOpen = new Promise((resolve) => (allow = resolve));
  fireEvent.click(screen.getByRole('button', { name: 'Open' }));
  await settle();
  expect(screen.getByRole('button').getAttribute('aria-busy')).toBe('true');
  allow({ continue: false });
  await settle();
  // A refusal opens nothing, and it also frees the button for another press.
  expect([countLayers(), screen.getByRole('button').getAttribute('aria-busy')]).toEqual([1, null]);

  canOpen = { continue: true };
  fireEvent.click(screen.getByRole('button', { name: 'Open' }));
  await settle();
  expect(screen.getByText('Checked')).toBeTruthy();
  fireEvent.click(screen.getByText('Close'));
  await settle();
  expect(countLayers()).toBe(1);
  // False means that the default was prevented, so the browser's own menu doesn't come up over the
  // flyout.
  expect(fireEvent.contextMenu(screen.getByText('Open'))).toBe(false);
  await settle();
  expect(screen.getByText('Checked')).toBeTruthy();
});

test.each([false, true])('the keyboard makes room, unless the flyout itself keeps clear of it: %s', async (shouldAvoidKeyboard) => {
  // Forgets earlier calls, so that only this opening is counted.
  jest.mocked(dismissKeyboard).mockClear();
  await act(() => question.open({}, { shouldAvoidKeyboard }));
  expect(dismissKeyboard).toHaveBeenCalledTimes(shouldAvoidKeyboard ? 0 : 1);
});

test.each<[string, () => unknown, boolean]>([
  ['closes it', handleBackPress, false],
  ['is led on by it', () => fireEvent.click(screen.getByText('Accept')), true],
])('what was pressed in a flyout and opens late, when the customer %s', async (_way, meanwhile, isWanted) => {
  await act(() => question.open());
  let agree = (_answer: { continue: boolean }) => {};
  canOpen = new Promise((resolve) => (agree = resolve));
  // Started from within the question while the gate is still shut. What happens to the question in
  // the meantime decides whether it may open: going back means the customer has left, accepting
  // means they go on.
  act(() => void asPress(() => checked.open()));
  act(() => void meanwhile());
  agree({ continue: true });
  await settle();
  // Opens the gate again for the tests that follow.
  canOpen = { continue: true };
  expect(screen.queryByText('Checked') !== null).toBe(isWanted);
});

test('the keyboard makes room for a list that hangs from a field, too, which then follows the field', async () => {
  const list = registerFlyout({ id: 'list', content: () => 'Items', layout: { type: 'anchored' }, shouldAvoidKeyboard: false });
  jest.mocked(dismissKeyboard).mockClear();
  // Holds for one question only; after that the keyboard counts as hidden again.
  jest.mocked(isKeyboardVisible).mockReturnValueOnce(true);
  const measureInWindow = jest.fn();
  await act(() => list.open({}, { anchor: { measureInWindow } as unknown as ViewInstance }));
  expect([jest.mocked(dismissKeyboard).mock.calls.length, measureInWindow.mock.calls.length]).toEqual([1, 1]);
  // The mock only records its listeners, so the test calls those for a hidden keyboard itself. The
  // field may have moved by then, which is why the anchor is measured a second time.
  for (const [event, listener] of jest.mocked(listenToKeyboard).mock.calls) if (event === 'keyboardDidHide') listener(0);
  expect(measureInWindow).toHaveBeenCalledTimes(2);
});

test('what stands beside an element goes along when that scrolls, and closes once it is out of sight', async () => {
  const help = registerFlyout({ id: 'help', content: () => 'Help', layout: { type: 'anchored' }, shouldAvoidKeyboard: false });
  const page = document.body.appendChild(document.createElement('div'));
  const anchor = page.appendChild(document.createElement('button'));
  // The test DOM does no layout, so the anchor's place is made up by replacing its box. The page
  // is given one from 0 to 500 in the same way.
  const stand = (top: number) => Object.assign(anchor, { getBoundingClientRect: () => new DOMRect(0, top, 50, 20) });
  page.getBoundingClientRect = () => new DOMRect(0, 0, 500, 500);
  const measured: number[] = [];
  const measureInWindow = () => void measured.push(anchor.getBoundingClientRect().top);
  stand(100);
  await act(() => help.open({}, { anchor: Object.assign(anchor, { measureInWindow }) as unknown as ViewInstance }));
  stand(40);
  fireEvent.scroll(page);
  // Measured once on opening and again after the scroll, each time at the place the anchor had
  // then.
  expect(measured).toEqual([100, 40]);
  // With a height of 20 it now ends at -40, above the page's upper edge at 0, and the flyout has
  // nothing in sight to stand beside.
  stand(-60);
  fireEvent.scroll(page);
  await settle();
  expect(countLayers()).toBe(1);
  page.remove();
});

test('a sheet whose button a wider window has replaced closes, rather than stand in a corner', async () => {
  const layout = { type: 'condition', if: { minWidth: 690 }, then: { type: 'anchored' }, else: { type: 'flyout' } } as const;
  const chooser = registerFlyout({ id: 'chooser', content: () => 'Accounts', layout, shouldAvoidKeyboard: false });
  const setWidth = (width: number) => act(() => useWindowMetricsStore.setState({ dimensions: { width, height: 800 } }));
  setWidth(390);
  // An empty box at the corner is what an element reports that is no longer on the page. As a
  // sheet at 390 wide the flyout doesn't depend on it; at 1000 it becomes anchored and has to
  // close.
  const measureInWindow = (tell: (...box: number[]) => void) => tell(0, 0, 0, 0);
  await act(() => chooser.open({}, { anchor: { measureInWindow } as unknown as ViewInstance }));
  setWidth(1000);
  await settle();
  expect(countLayers()).toBe(1);
});

test('a gate that fails is told to the customer', async () => {
  // The failure is expected to be logged, and this keeps it out of the test output.
  jest.spyOn(console, 'error').mockImplementation();
  canOpen = Promise.reject(new Error('a fault'));
  // A gate that throws makes open resolve to false rather than reject, so callers need no catch;
  // the alert dialog tells the customer.
  await act(async () => expect(await checked.open()).toBe(false));
  expect(screen.getByRole('alertdialog')).toBeTruthy();
});

test("one customer's flyout doesn't open for the next", async () => {
  let allow = (_answer: { continue: boolean }) => {};
  canOpen = new Promise((resolve) => (allow = resolve));
  const opening = checked.open();
  // The session changes between the gate's question and its answer. The late yes belongs to the
  // earlier customer, so nothing opens and open resolves to false.
  changeSession({ customerId: 2, accountId: 2 });
  allow({ continue: true });
  await expect(opening).resolves.toBe(false);
  expect(countLayers()).toBe(1);
});

test('code that can’t be loaded is tried again at the next press, and the customer hears of it', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  let isOnline = false;
  const content = lazy(async () => {
    // Read at each attempt. The second opening succeeds only if the failed load isn't kept and the
    // loader runs again.
    if (!isOnline) throw new Error('offline');
    return () => 'Loaded';
  });
  const late = registerFlyout({ id: 'late', content, shouldAvoidKeyboard: false });
  await act(async () => expect(await late.open()).toBe(false));
  expect(screen.getByRole('alertdialog')).toBeTruthy();
  isOnline = true;
  await act(async () => expect(await late.open()).toBe(true));
  expect(screen.getByText('Loaded')).toBeTruthy();
});

test('keeps what is typed in it when the window makes a dialog of the sheet', async () => {
  const { setWindowMetrics } = useWindowMetricsStore.getState();
  // The input is uncontrolled, so its text lives in the DOM element alone. Were the content
  // mounted anew when the sheet becomes a dialog, the 12.50 would be gone.
  const form = registerFlyout({ id: 'form', content: () => <input aria-label="Amount" />, shouldAvoidKeyboard: true });
  act(() => setWindowMetrics({ dimensions: { width: 390, height: 800 } }));
  await act(() => form.open());
  expect(screen.getByTestId('flyout-handle')).toBeTruthy();
  fireEvent.change(screen.getByLabelText('Amount'), { target: { value: '12.50' } });
  act(() => setWindowMetrics({ dimensions: { width: 1000, height: 800 } }));
  expect(screen.queryByTestId('flyout-handle')).toBeNull();
  expect(screen.getByLabelText<HTMLInputElement>('Amount').value).toBe('12.50');
});

test('the focus goes into a flyout, stays within it and returns to what opened it', async () => {
  const opener = screen.getByRole('button', { name: 'Open' });
  act(() => opener.focus());
  await act(() => question.open());
  const dialog = screen.getByRole('dialog');
  expect(document.activeElement).toBe(dialog);
  // From the dialog itself, Shift+Tab goes round to the last element, and Tab from there must not
  // leave the dialog.
  fireEvent.keyDown(document.activeElement as Element, { key: 'Tab', shiftKey: true });
  expect(document.activeElement).toBe(screen.getByText('Accept'));
  fireEvent.keyDown(document.activeElement as Element, { key: 'Tab' });
  expect(dialog.contains(document.activeElement)).toBe(true);
  act(() => question.closeAll());
  // Checked without settling: the focus is back as soon as the flyout is told to close.
  expect(document.activeElement).toBe(opener);
});

test('the focus returns to a button that lost it by being busy', async () => {
  let allow = (_answer: { continue: boolean }) => {};
  canOpen = new Promise((resolve) => (allow = resolve));
  const opener = screen.getByRole('button', { name: 'Open' });
  act(() => opener.focus());
  fireEvent.click(opener);
  await settle();
  // Takes the focus away by hand, as being busy would. The opener must have been remembered at the
  // press, not looked up once the gate has answered.
  act(() => opener.blur());
  allow({ continue: true });
  await settle();
  act(() => checked.closeAll());
  await settle();
  expect(document.activeElement).toBe(opener);
});

test('the focus returns to what opened the menu from which a layer came', async () => {
  canOpen = { continue: true };
  const opener = screen.getByRole('button', { name: 'Open' });
  act(() => opener.focus());
  await act(() => question.open());
  act(() => screen.getByText('Accept').focus());
  await act(() => checked.open());
  // Takes away the Accept button that had the focus when the second flyout opened. Closing that
  // one then has to lead back a step further, to the button that opened the question.
  act(() => question.closeAll());
  await settle();
  act(() => checked.closeAll());
  await settle();
  expect(document.activeElement).toBe(opener);
});

test('200 of them leave no listener, timer or layer behind', async () => {
  Object.defineProperty(navigator, 'webdriver', { value: true, configurable: true });
  await settle();
  // Counted once the first render has settled, as the mark to which the number must return.
  const timers = jest.getTimerCount();
  // Spying on the prototype catches listeners on every target; the count below keeps only those on
  // the document and the window.
  const spies = [jest.spyOn(EventTarget.prototype, 'addEventListener'), jest.spyOn(EventTarget.prototype, 'removeEventListener')];
  for (let round = 0; round < 20; round++) {
    await act(() => Promise.all(Array.from({ length: 10 }, () => question.open())));
    expect(countLayers()).toBe(11);
    act(() => question.closeAll());
    // The next round expects exactly ten and the root again, so closed flyouts must have left the
    // list within these 20 ms.
    await act(() => jest.advanceTimersByTimeAsync(20));
  }
  await settle();
  // A back press that nobody handles shows that no closed flyout still listens for it.
  expect([countLayers(), handleBackPress()]).toEqual([1, false]);
  expect(jest.getTimerCount()).toBeLessThanOrEqual(timers);
  const [added, removed] = spies.map(({ mock }) => mock.contexts.filter((target) => target === document || target === window).length);
  expect(added).toBe(removed);
  const task = jest.fn();
  // Work put off until interactions end would never run if one of the 200 had left its interaction
  // open.
  runAfterInteractions(task);
  jest.advanceTimersByTime(1);
  expect(task).toHaveBeenCalled();
});
