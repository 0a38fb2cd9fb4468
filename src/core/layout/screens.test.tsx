import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { TextInput } from 'react-native';
import { showAlert } from '@/core/ui/components/alerts';
import { stopGlobalLoader, useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { delay } from '@/core/util/time';
import { asPress } from '@/core/util/unansweredPresses';
import { handleBackPress, useBackPressHandler } from './backPress';
import { LayerHost } from './LayerHost';
import { addLayer, closeLayers, getLayersInOrder } from './layers';
import { LayoutPresets } from './layoutModel';
import { lazy } from './lazy';
import { loadWhatFollows } from './loadWhatFollows';
import { getOpenScreens } from './places';
import { registerScreen } from './registerScreen';
import { registerTabsFrame } from './registry';
import { startLayout } from './RootLayer';
import { useFocusEffect, useIsFocused } from './screenFocus';
import { type BackEvent, type ScreenNavigation, useScreenContext } from './screenProps';
import { registerTab, showIntro, showTabs, startFollowingTabs } from './tabs';
import { TabsContentOutlet } from './TabsContentOutlet';
import { useWindowMetricsStore } from './windowMetrics';

const heard: string[] = [];
const take = () => heard.splice(0);
let navigation: ScreenNavigation | undefined;
let gate: Promise<void> | undefined;

/** Of a screen's own, once. */
function StepBack(): null {
  const [isThere, setIsThere] = useState(true);
  useBackPressHandler(() => (setIsThere(false), true), useIsFocused() && isThere);
  return null;
}

const details = registerScreen<{ id: number; name?: string }, { note: string }>({
  id: 'details',
  header: { getTitle: (_translate, { id, name = '' }) => `Details ${id} ${name}` },
  defaultParams: { id: 0 },
  defaultContext: ({ id }) => ({ note: `note ${id}` }),
  onWillOpen: ({ id }) => (id === 13 ? { continue: false } : gate),
  onDidOpen: ({ id }) => heard.push(`opened ${id}`),
  guard: ({ id, children }) => (id === 7 ? 'not for you' : children),
  content: function Details({ id, navigation: own }) {
    if (id > 0) navigation = own;
    const [{ note }, setContext] = useScreenContext<{ note: string }>();
    useFocusEffect(() => {
      heard.push(`focus ${id}`);
      return () => heard.push(`blur ${id}`);
    });
    return (
      <>
        {id === 5 && <StepBack />}
        <TextInput aria-label={`note ${id}`} value={note} onChangeText={(text) => setContext({ note: text })} />
      </>
    );
  },
});
const modal = registerScreen({ id: 'modal', header: {}, layouts: LayoutPresets.SingleColumn(['details']), content: () => null });
const slow = registerScreen<{ by: string }>({
  id: 'slow',
  header: {},
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => new Promise(() => {})),
});
const stacked = LayoutPresets.SingleColumn().default.structure;
registerScreen({
  id: 'list',
  header: {},
  defaultParams: {},
  content: () => <TextInput aria-label="search" />,
  layouts: {
    default: {
      id: 'default',
      links: { screens: ['list', 'details'], layouts: [] },
      structure: {
        type: 'condition',
        if: { minWidth: 690 },
        then: {
          type: 'columns',
          columns: [
            { type: 'column', content: { type: 'detached-screen', id: 'list' } },
            { type: 'column', content: { type: 'screen-stack' } },
          ],
        },
        else: stacked,
      },
    },
  },
});
const tab = registerTab({ id: 'list', layoutId: 'list:default' });
const otherTab = registerTab({ id: 'other', layoutId: 'list:default' });

const resize = (width: number) => act(() => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 800 } }));
const settle = () => act(() => delay(0));
const ids = () => getOpenScreens().map((route) => `${route.screenId} ${route.params.id ?? ''}`.trim());

beforeAll(() => {
  startLayout();
  startFollowingTabs();
  registerTabsFrame(TabsContentOutlet);
  resize(390);
  showTabs(tab.id);
});
beforeEach(async () => {
  render(<LayerHost />);
  await settle();
  act(() => closeLayers({ animated: false }));
  for (let hasGoneBack = true; hasGoneBack; await settle()) act(() => void (hasGoneBack = handleBackPress()));
  take();
});

test('a screen enters the stack that links it, else a modal; a gate may refuse and a guard hides', async () => {
  await act(() => details.open({ id: 1 }));
  await settle();
  expect([ids(), take()]).toEqual([
    ['list', 'details 1'],
    ['opened 1', 'focus 1'],
  ]);
  expect(await details.open({ id: 13 })).toEqual({ ok: false, error: 'CancelledByOnWillOpen' });
  expect(await details.open({ id: 2 }, { strategy: 'drill-no-duplicate' })).toEqual({ ok: false, error: 'NavigationFailed' });
  await act(() => details.open({ id: 7 }, { behaviour: 'replace' }));
  expect(screen.queryByText('not for you')).not.toBeNull();

  await act(() => modal.open());
  await act(() => details.open({ id: 3 }));
  expect([ids(), getLayersInOrder().length]).toEqual([['list', 'details 7', 'modal', 'details 3'], 2]);
  expect(await details.open({ id: 4 }, { strategy: 'modal' })).toEqual({ ok: false, error: 'NavigationFailed' });
});

test('two screens of a kind keep what their headers need apart', async () => {
  await act(() => modal.open());
  await act(() => details.open({ id: 1 }));
  await act(() => details.open({ id: 2 }));
  const [, , first, second] = getOpenScreens().map(({ context }) => context.getState() as { id?: string });
  expect([first?.id === second?.id, first?.id]).toEqual([false, expect.stringContaining('details')]);
});

test('the way back asks the screen first, and whoever waits hears when it has gone', async () => {
  let hasClosed = false;
  await act(async () => void details.openAndWait({ id: 1 }).then(() => (hasClosed = true)));
  await settle();
  let goOn = () => {};
  const remove = navigation?.addBackHandler((event) => {
    event.abort();
    goOn = event.continue;
  });
  act(() => void handleBackPress());
  expect([ids(), hasClosed]).toEqual([['list', 'details 1'], false]);
  await act(async () => goOn());
  expect([ids(), hasClosed]).toEqual([['list'], true]);
  remove?.();
});

test('closing a modal asks also a screen beneath, if it has something to lose', async () => {
  await act(() => modal.open());
  await act(() => details.open({ id: 1 }));
  let goOn = () => {};
  const stop = (event: BackEvent) => {
    event.abort();
    goOn = event.continue;
  };
  const remove = navigation?.addBackHandler(stop, { isAskedWhenCovered: true });
  await act(() => details.open({ id: 2 }));
  act(() => navigation?.close());
  await act(() => delay(400));
  expect(ids()).toEqual(['list', 'modal', 'details 1', 'details 2']);
  act(() => goOn());
  await act(() => delay(400));
  expect(ids()).toEqual(['list']);
  remove?.();
});

test('back from the only screen of a modal closes it, once its screen lets it', async () => {
  await act(() => modal.open());
  await act(() => details.open({ id: 1 }, { behaviour: 'replace' }));
  const { goBack, addBackHandler } = navigation as ScreenNavigation;
  const events: BackEvent[] = [];
  const remove = addBackHandler((event) => {
    events.push(event);
    event.abort();
  });
  act(() => goBack('max'));
  await act(() => delay(400));
  expect([ids(), events.map((event) => event.isClosingWholeGroup)]).toEqual([['list', 'details 1'], [true]]);
  act(() => events[0]?.continue());
  await act(() => delay(400));
  expect(ids()).toEqual(['list']);
  remove();
});

test('the back button takes the last step back first, though all that lay beneath a lock got the focus again at once', async () => {
  await act(() => details.open({ id: 5 }));
  const answer = jest.fn();
  act(() => showAlert({ title: 'Sure?', buttons: [{ text: 'No', onPress: answer }] }));
  const lock = addLayer({ component: () => null, shouldLayerStealFocusIfTopmost: true });
  await settle();
  act(lock);
  await settle();
  act(() => void [handleBackPress(), handleBackPress()]);
  await waitFor(() => expect(getLayersInOrder().length).toBe(1));
  expect([answer.mock.calls.length, ids()]).toEqual([1, ['list', 'details 5']]);
  act(() => void handleBackPress());
  expect(ids()).toEqual(['list', 'details 5']);
  act(() => void handleBackPress());
  expect(ids()).toEqual(['list']);
});

test('what was to stand beside a list leads back to it where there is no room for both', async () => {
  await act(() => details.open({ id: 1 }));
  await act(() => details.open({ id: 2 }, { behaviour: 'reset' }));
  expect(ids()).toEqual(['list', 'details 2']);
});

test('a screen that was left takes no other one away when its work is done', async () => {
  await act(() => details.open({ id: 1 }));
  await act(() => details.open({ id: 2 }));
  const { goBack } = navigation as ScreenNavigation;
  act(() => void handleBackPress());
  act(() => goBack());
  expect(ids()).toEqual(['list', 'details 1']);
});

test('a screen whose record is gone leaves what lies above it alone', async () => {
  await act(() => details.open({ id: 1 }));
  const { leave } = navigation as ScreenNavigation;
  await act(() => details.open({ id: 2 }));
  act(() => leave());
  expect(ids()).toEqual(['list', 'details 2']);
  act(() => leave());
  act(() => navigation?.leave());
  expect(ids()).toEqual(['list']);
});

test('pressing again, because it takes long or by a nervous finger, does nothing more', async () => {
  let agree = () => {};
  gate = new Promise((resolve) => (agree = resolve));
  const answers = [details.open({ id: 1 }), details.open({ id: 1 }), details.open({ id: 2 })];
  agree();
  await act(() => Promise.all(answers));
  gate = undefined;
  expect(ids()).toEqual(['list', 'details 1', 'details 2']);
  expect((await Promise.all(answers)).map(({ ok }) => ok)).toEqual([true, false, true]);
  expect(screen.queryAllByTestId('touch-shield')).not.toEqual([]);
  await act(() => delay(320));
  expect(screen.queryAllByTestId('touch-shield')).toEqual([]);
});

test.each<[way: string, press: () => Promise<unknown>, meanwhile: () => unknown, isWanted: boolean]>([
  ['has gone back', () => asPress(() => details.open({ id: 2 })), handleBackPress, false],
  ['has gone to another tab', () => asPress(() => details.open({ id: 2 })), () => asPress(() => otherTab.open()), false],
  ['is led on by the same press', () => asPress(() => [details.open({ id: 2 }), navigation?.goBack()][0]!), () => {}, true],
  ['comes back from what it asks', () => asPress(() => details.open({ id: 2 })), () => modal.open().then(handleBackPress), true],
  [
    'presses again after going back',
    () => asPress(() => details.open({ id: 2 })),
    () => void [handleBackPress(), asPress(() => details.open({ id: 2 }))],
    true,
  ],
  ['hears of what was sent', () => details.open({ id: 2 }), handleBackPress, true],
])('what opens late, when the customer %s', async (_way, press, meanwhile, isWanted) => {
  await act(() => details.open({ id: 1 }));
  let agree = () => {};
  gate = new Promise((resolve) => (agree = resolve));
  let opening: Promise<unknown> | undefined;
  act(() => void (opening = press()));
  await act(async () => void (await meanwhile()));
  agree();
  await act(() => opening);
  gate = undefined;
  expect(ids().includes('details 2')).toBe(isWanted);
  // Without the other tab.
  act(() => {
    showIntro();
    showTabs(tab.id);
  });
});

test('a modal takes the focus from what it covers once the window has become narrow', async () => {
  await act(() => details.open({ id: 1 }));
  resize(1000);
  await act(() => modal.open());
  await settle();
  expect(take()).toEqual(['opened 1', 'focus 1']);
  resize(390);
  await settle();
  expect(take()).toEqual(['blur 1']);
});

test.each([true, false])('a modal says once that it closes, and that it has (animated: %s)', async (animated) => {
  const said: string[] = [];
  await act(() => modal.open({}, { onModalWillClose: () => said.push('will'), onModalDidClose: () => said.push('did') }));
  act(() => closeLayers({ animated }));
  await act(() => delay(400));
  expect(said).toEqual(['will', 'did']);
});

test('what comes by itself covers nothing while its code is on its way', async () => {
  const covers = () => useGlobalLoaderStore.getState()['without-mask'];
  void slow.open({ by: 'itself' }, { strategy: 'modal', modalLayerPriority: { schedule: 'when-free' } });
  await act(() => delay(500));
  expect(covers()).toBe(false);
  void slow.open({ by: 'a press' });
  await act(() => delay(500));
  expect(covers()).toBe(true);
  stopGlobalLoader('without-mask');
});

test('a sequence starts anew in its modal, also beneath the loader that its gate has shown', async () => {
  await act(() => modal.open());
  await act(() => details.open({ id: 3 }));
  const stopLoading = addLayer({ component: () => null });
  await act(() => modal.open({}, { strategy: 'modal', behaviour: 'reset' }));
  expect([ids(), getLayersInOrder().length]).toEqual([['list', 'modal'], 3]);
  act(() => stopLoading(false));
});

test('what is covered is hidden, but keeps its size, without which it would lose where it was scrolled to', async () => {
  await act(() => details.open({ id: 1 }));
  await act(() => delay(400));
  const search = screen.getByLabelText('search');
  expect(getComputedStyle(search).visibility).toBe('hidden');
  for (let at: Element | null = search; at; at = at.parentElement) expect(getComputedStyle(at).display).not.toBe('none');
});

test('the focus of the keyboard returns to what led away', async () => {
  const search = screen.getByLabelText('search');
  act(() => search.focus());
  await act(() => details.open({ id: 1 }));
  await settle();
  expect(document.activeElement).not.toBe(document.body);
  expect(document.activeElement?.contains(screen.getByLabelText('note 1'))).toBe(true);
  act(() => void handleBackPress());
  await act(() => delay(400));
  expect(document.activeElement).toBe(search);
});

test('other people’s names are plain in a header', async () => {
  await act(() => details.open({ id: 1, name: '<b>Ann</b>' }));
  await settle();
  expect(screen.getByText('Details 1 <b>Ann</b>')).toBeTruthy();
});

test('screens move between column and stack and keep what was typed', async () => {
  fireEvent.change(screen.getByLabelText('search'), { target: { value: 'finch' } });
  await act(() => details.open({ id: 1 }));
  await settle();
  fireEvent.change(screen.getByLabelText('note 1'), { target: { value: 'buy' } });
  const inputs = [screen.getByLabelText('search'), screen.getByLabelText('note 1')];
  for (const width of [1000, 390, 1000]) {
    resize(width);
    await settle();
    expect([screen.getByLabelText('search'), screen.getByLabelText('note 1')]).toEqual(inputs);
    expect(inputs.map((input) => (input as HTMLInputElement).value)).toEqual(['finch', 'buy']);
  }
  resize(390);
});

test('whatever a modal leads on to is there before something is sent from it; a tab’s many screens aren’t fetched for that', async () => {
  const load = jest.fn(async () => () => 'done');
  registerScreen({ id: 'receipt', header: {}, content: lazy(load) });
  const form = registerScreen({ id: 'form', header: {}, layouts: LayoutPresets.SingleColumn(['receipt']), content: () => null });
  await loadWhatFollows();
  expect(load).not.toHaveBeenCalled();
  await act(() => form.open());
  const stopLoading = addLayer({ component: () => null });
  await loadWhatFollows();
  expect(load).toHaveBeenCalledTimes(1);
  act(() => stopLoading(false));
});

test('a screen that only filled an empty column goes with it, and one that was opened stays', async () => {
  resize(1000);
  await settle();
  expect(ids()).toEqual(['list', 'details 0']);
  resize(390);
  await settle();
  expect(ids()).toEqual(['list']);
});

test('a row is marked by what is open in its own tab or modal', async () => {
  await act(() => details.open({ id: 4 }));
  const rows = registerScreen({ id: 'otherRows', header: {}, layouts: LayoutPresets.SingleColumn(['details']), content: Rows });
  function Rows() {
    return details.useIsOpen({ id: 4 }) ? 'marked' : 'plain';
  }
  await act(() => rows.open());
  expect(screen.queryByText('plain')).not.toBeNull();
  await act(() => details.open({ id: 4 }));
  expect(screen.queryByText('marked')).not.toBeNull();
  await act(() => details.open({ id: 5 }, { strategy: 'drill-or-abort' }));
  expect(ids().slice(-2)).toEqual(['details 4', 'details 5']);
  expect(screen.queryByText('plain')).not.toBeNull();
});

test('200 screens opened and closed leave nothing behind', async () => {
  jest.useFakeTimers();
  const openAndClose = async (times: number) => {
    for (let id = 100; id < 100 + times; id++) {
      await act(() => details.open({ id }));
      act(() => void handleBackPress());
      await act(() => modal.open());
      act(() => closeLayers({ animated: false }));
    }
    await act(() => jest.advanceTimersByTimeAsync(2000));
    return { display: [ids(), getLayersInOrder().length, document.querySelectorAll('*').length], timers: jest.getTimerCount() };
  };
  // The first time also ends what began with the clock that was real.
  await openAndClose(1);
  const once = await openAndClose(1);
  const after = await openAndClose(100);
  expect(after.display).toEqual(once.display);
  expect(after.timers).toBeLessThanOrEqual(once.timers);
  expect([once.display[0], handleBackPress()]).toEqual([['list'], false]);
});
