import { act, render } from '@testing-library/react';
import { getLayersInOrder, SECURE_MASK_LAYER_ID } from '@/core/layout/layers';
import { SightProvider } from '@/core/util/sight';
import { followWindow, useSecureScreen } from './secureScreen';

const mockWindow: Record<string, () => void> = {};
jest.mock('@/platform/appState', () => ({
  ...jest.requireActual('@/platform/appState'),
  listenToAppWindow: (event: string, listener: () => void) => {
    mockWindow[event] = listener;
    return () => {};
  },
}));

function Secret() {
  useSecureScreen();
  return null;
}
const hasMask = () => getLayersInOrder().some(({ priority, isClosing }) => priority.id === SECURE_MASK_LAYER_ID && !isClosing);
const tell = (event: 'blur' | 'focus') => act(() => mockWindow[event]?.());

test('a mask lies over the app while one secret is left on display and nobody looks at the window', () => {
  followWindow();
  tell('blur');
  const number = render(<Secret />);
  const pin = render(<Secret />);
  expect(hasMask()).toBe(true);
  tell('focus');
  expect(hasMask()).toBe(false);

  // Back from the PIN, the number is still there.
  pin.unmount();
  tell('blur');
  expect(hasMask()).toBe(true);
  number.unmount();
  expect(hasMask()).toBe(false);
  const inTab = (isInSight: boolean) => (
    <SightProvider isInSight={isInSight}>
      <Secret />
    </SightProvider>
  );
  const key = render(inTab(true));
  expect(hasMask()).toBe(true);
  key.rerender(inTab(false));
  expect(hasMask()).toBe(false);
});
