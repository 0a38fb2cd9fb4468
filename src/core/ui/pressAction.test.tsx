import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ComponentType, type ReactNode, useState } from 'react';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayerHost } from '@/core/layout/LayerHost';
import { addRootLayer, getLayersInOrder } from '@/core/layout/layers';
import { useBusy } from '@/core/util/hooks';
import { delay } from '@/core/util/time';
import { answerPresses, asPress, leavePresses, useIsPressCovered } from '@/core/util/unansweredPresses';
import { closeAllAlerts, showAlert } from './components/alerts';
import { coverWhileSlow } from './components/globalLoader';
import { GlobalLoader } from './components/GlobalLoaderLayer';
import { CoreButton } from './CoreButton';
import { CoreSwitch } from './CoreSwitch';
import { CoreText } from './CoreText';
import { CoreView } from './CoreView';

const slowFlyout = registerFlyout({
  id: 'slow',
  content: () => null,
  shouldAvoidKeyboard: false,
  onWillOpen: async () => {
    await delay(2000);
    return { continue: true };
  },
});

const wait = () => delay(3000);
const row = (onPress: () => unknown) =>
  function Row() {
    return <CoreView testID="pressed" onPress={onPress} />;
  };

function Switch() {
  const [isOn, setIsOn] = useState(false);
  const toggle = () => {
    setIsOn(!isOn);
    return wait();
  };
  return <CoreSwitch testID="pressed" active={isOn} onPress={toggle} />;
}

function BusyButton() {
  const [isBusy, work] = useBusy(wait);
  return <CoreButton.Primary testID="pressed" text="Send" loading={isBusy} onPress={work} />;
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const draw = (pressed?: ReactNode) =>
  render(
    <>
      {pressed}
      <GlobalLoader />
      <LayerHost />
    </>,
  );

beforeEach(() => {
  jest.useFakeTimers();
  addRootLayer(() => null);
});
afterEach(async () => {
  act(closeModallyPresentedUI);
  await pass(1000);
});

const ask = () => new Promise<void>((onWillClose) => showAlert({ title: 'Sure?', onWillClose }));
const waitThenAsk = () => delay(2000).then(ask);
const askThenWait = () => {
  setTimeout(closeAllAlerts, 1000);
  return ask().then(wait);
};

test.each<[what: string, Pressed: ComponentType, covers: string]>([
  ['work that shows nothing', row(wait), '0.5-3'],
  ['a link in a text', () => <CoreText.ContentLight onLinkPress={wait}>{'Read <a>more</a>'}</CoreText.ContentLight>, '0.5-3'],
  ['a quick answer', row(() => delay(300)), ''],
  ['what opens something at once and lasts as long', row(ask), ''],
  ['what fetches before it opens something that lasts', row(waitThenAsk), '0.5-2'],
  ['an opening that nobody waits for', row(() => void slowFlyout.open()), '0.5-2'],
  ['work that nobody waits for', row(() => void wait()), ''],
  ['what never ends', row(() => new Promise(() => {})), '0.5-30.5'],
  ['what asks before it works', row(askThenWait), '1.5-4.25'],
  ['a switch that turns at once', Switch, ''],
  ['a button with a loader of its own', BusyButton, ''],
])('whether a loader covers %s', async (_what, Pressed, covers) => {
  draw(<Pressed />);
  const changes: number[] = [];
  const start = Date.now();
  const stop = useIsPressCovered.subscribe(() => changes.push((Date.now() - start) / 1000));
  fireEvent.click(screen.queryByRole('link') ?? screen.getByTestId('pressed'));
  await pass(60_000);
  stop();
  expect(changes.join('-')).toBe(covers);
});

test('who has answered a question sees that the answer is worked on, and then nothing more', async () => {
  draw();
  act(() => showAlert({ title: 'Sure?', buttons: [{ text: 'Yes', onPress: wait }] }));
  fireEvent.click(screen.getByText('Yes'));
  await pass(1000);
  expect(screen.getByRole('progressbar', { name: 'Loading' })).toBeTruthy();
  await pass(3000);
  await pass(1000);
  expect(getLayersInOrder()).toHaveLength(1);
});

test.each([
  ['gone on to', answerPresses],
  ['gone back to', () => asPress(leavePresses)],
])('no loader covers what the customer has %s', async (_way, leave) => {
  draw();
  void coverWhileSlow(wait());
  leave();
  await pass(1000);
  expect(screen.queryByRole('progressbar')).toBeNull();
  await pass(3000);
});
