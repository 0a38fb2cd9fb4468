import { act, render, screen } from '@testing-library/react';
import { handleBackPress } from '../backPress';
import { LayerHost } from '../LayerHost';
import { LayoutPresets } from '../layoutModel';
import { registerScreen } from '../registerScreen';
import { startLayout } from '../RootLayer';

const modal = registerScreen({ id: 'modal', header: {}, layouts: LayoutPresets.SingleColumn(['further']), content: () => 'First' });
const further = registerScreen({ id: 'further', header: {}, content: () => 'Second' });

test('the way back leads through the screens of a modal before it closes', async () => {
  jest.useFakeTimers();
  const settle = () => act(() => jest.advanceTimersByTimeAsync(500));
  const getShown = () => ['First', 'Second'].filter((text) => screen.queryByText(text));
  startLayout();
  render(<LayerHost />);
  for (const { open } of [modal, further]) {
    await act(async () => void (await open()));
    await settle();
  }
  const seen = [getShown()];
  for (let step = 0; step < 2; step++) {
    act(() => void handleBackPress());
    await settle();
    seen.push(getShown());
  }
  expect(seen).toEqual([['First', 'Second'], ['First'], []]);
});
