/*
 * Renders the tab views under fake timers, presses tabs by role and name, and compares the text of
 * the scenes with what is expected. `Scene` logs each drawing in `drawn` and `Owner` logs each
 * reported index in `changes`; both outlive a test, so a test that counts entries empties them
 * first. The last tests call the functions for swipes, widths and selection directly and render
 * nothing.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { useIsFocused } from '@/core/layout/screenFocus';
import { setIsBiometricsOn } from '@/core/util/biometricPrompt';
import { getSwipeTarget } from './Pager';
import { TabView } from './TabView';
import { getTabWidths } from './tabWidths';
import { getTabSelection } from './TavoTabBar';
import { TavoTabView, type TavoTabSceneProps } from './TavoTabView';

// Once: animations wait for a frame that they asked of the clock before.
beforeAll(() => void jest.useFakeTimers());

const routes = ['info', 'history', 'orders', 'options'].map((key) => ({ key, tabLocalizationKey: `UIControls.${key}` }));

const drawn: string[] = [];
const Focus = () => (useIsFocused() ? 'focused' : '');
function Scene({ route, viewState, jumpTo }: TavoTabSceneProps<(typeof routes)[number]>) {
  drawn.push(route.key);
  return (
    <button onClick={() => jumpTo(0)}>
      {route.key} {viewState} <Focus />
    </button>
  );
}

/**
 * `Owner` starts at index 1, so history is active, info and orders are its neighbours, and
 * options, two away, is the suspended one.
 */
const changes: number[] = [];
function Owner({ lazy }: { lazy?: boolean }) {
  const [index, setIndex] = useState(1);
  const change = (next: number) => {
    changes.push(next);
    setIndex(next);
  };
  return <TavoTabView lazy={lazy} routes={routes} index={index} onIndexChange={change} SceneComponent={Scene} />;
}

/**
 * The async form also lets promises settle between timers, and `act` applies the state updates
 * that they cause.
 */
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const press = (name: string) => fireEvent.click(screen.getByRole('tab', { name }));
/**
 * Without `hidden` the query would leave out panels that are hidden from accessibility. Trimming
 * removes the space that stays behind where `Focus` draws nothing.
 */
const getScenes = () => screen.getAllByRole('tabpanel', { hidden: true }).map(({ textContent }) => textContent?.trim());

test('however tabs are pressed, each way ends in one change of index, and nothing is drawn on the way', async () => {
  render(<Owner />);
  await wait(1000);
  expect(getScenes()).toEqual(['info inactive', 'history active focused', 'orders inactive', 'options suspended']);
  expect(screen.getByTestId('tab-content-history')).toBeTruthy();

  // Mounting has already drawn scenes, so both logs start empty here.
  drawn.length = 0;
  changes.length = 0;
  // Options would be index 3, but Orders follows 50 ms later. After 100 ms nothing has been
  // reported or drawn, and in the end only 2 is.
  press('Options');
  await wait(50);
  press('Orders');
  await wait(50);
  expect([changes, drawn]).toEqual([[], []]);
  await wait(1000);
  expect(changes).toEqual([2]);
  expect(getScenes()[2]).toBe('orders active focused');

  // A press on the tab that is already active is reported too, hence the second 2.
  press('Orders');
  await wait(1000);
  expect(changes).toEqual([2, 2]);

  // This presses the button inside the scene, which goes through `jumpTo(0)` instead of the tab
  // bar.
  fireEvent.click(screen.getByText(/orders active/));
  await wait(1000);
  expect(changes).toEqual([2, 2, 0]);
  expect(getScenes()[0]).toBe('info active focused');
});

test('a tag pressed while the scene of another is on its way stays chosen', async () => {
  const Tags = () => {
    const [index, setIndex] = useState(0);
    return <TabView tabBar="tags" routes={routes} activeRouteIndex={index} onRouteIndexChange={setIndex} RouteComponent={Focus} />;
  };
  render(<Tags />);
  await wait(1000);
  fireEvent.click(screen.getByText('Orders'));
  await wait(100);
  fireEvent.click(screen.getByText('History'));
  await wait(1500);
  expect(screen.getByTestId('tab-content-history')).toBeTruthy();
});

test('a tab of a kind that has no text yet says its code in words', () => {
  const route = { key: 'LOAN_STATEMENTS', tabLocalizationKey: 'documents.categories.LOAN_STATEMENTS' };
  render(<TavoTabView routes={[route]} index={0} onIndexChange={() => {}} SceneComponent={() => null} />);
  expect(screen.getByRole('tab', { name: 'Loan statements' })).toBeTruthy();
});

test('a lazy scene is drawn when it is first on display, and stays', async () => {
  render(<Owner lazy />);
  await wait(1000);
  // Panels not yet visited exist but are empty. After the press on Info, history keeps its scene
  // as an inactive one.
  expect(getScenes()).toEqual(['', 'history active focused', '', '']);
  press('Info');
  await wait(1000);
  expect(getScenes()).toEqual(['info active focused', 'history inactive', '', '']);
});

test('neighbours keep the focus while the system asks for a fingerprint', async () => {
  setIsBiometricsOn(true);
  render(<Owner />);
  await wait(1000);
  expect(getScenes()).toEqual(['info inactive focused', 'history active focused', 'orders inactive focused', 'options suspended']);
  // The switch is not part of the rendered tree, so it would stay on for later tests.
  setIsBiometricsOn(false);
});

// Each row gives position, velocity, expected target and, where it isn't 1, the start. At rest the
// nearer tab wins: 1.3 goes back to 1 and 1.6 on to 2. A flick moves one tab at most, so 2.2 from
// 1 still ends at 2, and the last index, 3, is the limit.
test.each([
  ['a short way', 1.3, 0, 1],
  ['more than half of it', 1.6, 0, 2],
  ['a flick on', 1.1, 501, 2],
  ['a flick back', 1.4, -501, 1],
  ['a flick beyond the next one', 2.2, 900, 2],
  ['a flick beyond the last one', 3.1, 900, 3, 3],
])('%s', (_, position, velocity, target, start = 1) => expect(getSwipeTarget({ start, position, velocity, last: 3 })).toBe(target));

test('tabs are equally wide where the longest label fits', () => {
  const two = [{ key: 'a' }, { key: 'b' }];
  // Tab b has no measure yet, so there are no widths at all.
  expect(getTabWidths(two, { a: 40 }, 200)).toBeUndefined();
  // Each of two tabs gets 200 / 2 = 100, and a label may take 0.1 less than that: 99.9 still fits,
  // 99.95 doesn't.
  expect(getTabWidths(two, { a: 40, b: 99.9 }, 200)).toEqual({ mode: 'equal', widthsByKey: { a: 100, b: 100 } });
  expect(getTabWidths(two, { a: 40, b: 99.95 }, 200)).toEqual({ mode: 'auto', widthsByKey: { a: 40, b: 99.95 } });
  expect(getTabWidths(two, { a: 40, b: 50 }, 200, 'auto')?.mode).toBe('auto');
  // Selection fades with the distance from 1.25: tab 1 is 0.25 away and gets 0.75, tab 2 is 0.75
  // away and gets 0.25.
  expect([0, 1, 2, 3].map((index) => getTabSelection(1.25, index))).toEqual([0, 0.75, 0.25, 0]);
});
