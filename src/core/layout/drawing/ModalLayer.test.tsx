/*
 * Renders the layer host with registered screens and checks two things about modals: the order in
 * which back presses remove their screens, and how the height mode of an open card follows the
 * page on top. Each test calls startLayout before it renders the host, then opens its screens one
 * after the other.
 */
import { act, render, screen } from '@testing-library/react';
import { handleBackPress } from '../backPress';
import { LayerHost } from '../LayerHost';
import { useModalInfo } from '../layoutContexts';
import { LayoutPresets } from '../layoutModel';
import { registerScreen } from '../registerScreen';
import { startLayout } from '../RootLayer';
import { useWindowMetricsStore } from '../windowMetrics';

const modal = registerScreen({
  id: 'modal',
  header: {},
  layouts: LayoutPresets.SingleColumn(['further', 'short']),
  content: () => 'First',
});
const further = registerScreen({ id: 'further', header: {}, content: () => 'Second' });
const short = registerScreen({
  id: 'short',
  header: {},
  layouts: LayoutPresets.ShortModal(),
  content: function Short() {
    return useModalInfo()?.autosize ? 'As high as this' : 'Tall';
  },
});

test('the way back leads through the screens of a modal before it closes', async () => {
  jest.useFakeTimers();
  const settle = () => act(() => jest.advanceTimersByTimeAsync(500));
  // Looks for what is in the document, covered or not, so 'First' still counts while 'Second' lies
  // above it.
  const getShown = () => ['First', 'Second'].filter((text) => screen.queryByText(text));
  startLayout();
  render(<LayerHost />);
  for (const { open } of [modal, further]) {
    await act(async () => void (await open()));
    await settle();
  }
  const seen = [getShown()];
  for (let step = 0; step < 2; step++) {
    // The first press takes away the upper screen, the second closes the modal itself.
    act(() => void handleBackPress());
    await settle();
    seen.push(getShown());
  }
  expect(seen).toEqual([['First', 'Second'], ['First'], []]);
});

test('a tall card is as high as the short page that opens in it', async () => {
  act(() => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width: 1000, height: 800 } }));
  startLayout();
  render(<LayerHost />);
  for (const { open } of [modal, short]) await act(async () => void (await open()));
  expect(await screen.findByText('As high as this')).toBeTruthy();
  // A single dialog shows that the short page joined the open modal instead of getting one of its
  // own.
  expect(screen.getAllByRole('dialog', { hidden: true })).toHaveLength(1);
});
