/*
 * Checks which picture is mounted, what takes its place and when it is tried again, by reading the
 * addresses of the `img` elements in the page. The tests fire `load` and `error` themselves, so
 * they decide when a picture comes or fails. Waits run on fake timers, and a test that turns these
 * on goes back to real ones at its end.
 */
import { act, fireEvent, render } from '@testing-library/react';
import { Text } from 'react-native';
import { Avatar, AvatarBorderRadius } from './Avatar';
import { CoreImage } from './CoreImage';
import { createImageAssetComponent } from './createImageAssetComponent';
import { ThemeOverride } from './theme';

/**
 * An empty list means that no picture is mounted, which tells a failed picture from one that is
 * still on its way.
 */
const drawn = (container: Element) => [...container.querySelectorAll('img')].map((image) => image.getAttribute('src'));
const image = (container: Element) => container.querySelector('img')!;

test('draws the picture of the theme, or of the one that is forced, at its own size or another', () => {
  // The file names are the reverse of the keys: `light.png` lies under `dark`. So a light theme is
  // expected to take the picture under `dark`, and navy the one under `light`. `forceVariant`
  // names the theme to draw for, not the key.
  const asset = { width: 60, height: 40, images: { light: 'https://x.example/dark.png', dark: 'https://x.example/light.png' } };
  const Picture = createImageAssetComponent(asset);
  const draw = (theme: 'light' | 'dark' | 'navy', props = {}) => {
    const { container } = render(
      <ThemeOverride themeName={theme}>
        <Picture {...props} />
      </ThemeOverride>,
    );
    const { width, height } = getComputedStyle(container.firstElementChild!);
    return [drawn(container)[0]?.slice(18), width, height];
  };
  expect(draw('light')).toEqual(['light.png', '60px', '40px']);
  expect(draw('navy')).toEqual(['dark.png', '60px', '40px']);
  expect(draw('dark', { forceVariant: 'light', forceDimensions: { height: 24 } })).toEqual(['light.png', '60px', '24px']);
  expect(draw('light', { forceVariant: 'dark' })[0]).toBe('dark.png');
  // The same asset must give the same component: React would mount a new one afresh and lose its
  // state.
  expect(createImageAssetComponent(asset)).toBe(Picture);
});

test('an avatar tries its second picture, then its letters, and starts afresh with another source', () => {
  const props = { size: 40, fallbackSource: 'https://x.example/2.png', fallbackString: 'NVRA' };
  const view = render(<Avatar {...props} source="https://x.example/1.png" />);
  expect(drawn(view.container)).toEqual(['https://x.example/1.png']);
  fireEvent.error(image(view.container));
  expect(drawn(view.container)).toEqual(['https://x.example/2.png']);
  fireEvent.error(image(view.container));
  expect(drawn(view.container)).toEqual([]);
  expect(view.getByText('NV')).toBeTruthy();
  // A rerender keeps the component and its state, so this shows that a new source clears both
  // earlier failures.
  view.rerender(<Avatar {...props} source="https://x.example/3.png" />);
  expect(drawn(view.container)).toEqual(['https://x.example/3.png']);
  expect(view.queryByText('NV')).toBeNull();
});

test('a fallback stands in for a picture that is late or has no address, until the picture comes', () => {
  jest.useFakeTimers();
  const Fallback = () => <Text>none</Text>;
  const props = { width: 20, height: 20, Fallback, fallbackTimeout: 300 };
  const view = render(<CoreImage {...props} source="https://x.example/1.png" />);
  act(() => jest.advanceTimersByTime(299));
  expect(view.queryByText('none')).toBeNull();
  act(() => jest.advanceTimersByTime(1));
  expect(view.getByText('none')).toBeTruthy();
  // A late picture stays mounted beside its fallback, or it could never report that it has loaded.
  fireEvent.load(image(view.container));
  expect(view.queryByText('none')).toBeNull();
  view.rerender(<CoreImage {...props} source="" />);
  expect(view.getByText('none')).toBeTruthy();

  view.rerender(<CoreImage {...props} source="https://x.example/2.png" />);
  // Within one `act` the time runs out before React has drawn the loaded state, and even then the
  // picture must not count as late.
  act(() => {
    fireEvent.load(image(view.container));
    jest.advanceTimersByTime(300);
  });
  expect(view.queryByText('none')).toBeNull();
  jest.useRealTimers();
});

test('a picture that failed is tried again when the network returns', () => {
  const onLine = jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const { container } = render(<CoreImage width={20} height={20} source="https://x.example/1.png" />);
  fireEvent.error(image(container));
  expect(drawn(container)).toEqual([]);
  onLine.mockRestore();
  fireEvent(window, new Event('online'));
  expect(drawn(container)).toEqual(['https://x.example/1.png']);
});

test('a shipped picture that failed is tried again soon, and what stands in for it stays until it has come', () => {
  jest.useFakeTimers();
  const Fallback = () => <Text>Invest</Text>;
  const view = render(<CoreImage width={20} height={20} source={{ uri: '/assets/logo.svg' }} Fallback={Fallback} />);
  for (const _ of ['once', 'twice']) {
    fireEvent.error(image(view.container));
    expect(drawn(view.container)).toEqual([]);
    act(() => jest.advanceTimersByTime(5000));
    expect(drawn(view.container)).toEqual(['/assets/logo.svg']);
    // Picture and fallback are both there, which `CoreImage` draws only in the state `late`: a
    // retry doesn't go back to a plain wait.
    expect(view.getByText('Invest')).toBeTruthy();
  }
  fireEvent.load(image(view.container));
  expect(view.queryByText('Invest')).toBeNull();
  jest.useRealTimers();
});

// The radii fit half the size when round and a third otherwise, to the nearest whole number: 25 /
// 2 = 12.5 gives 13, 25 / 3 = 8.33 gives 8 and 26 / 3 = 8.67 gives 9.
test.each([
  [true, 40, 20],
  [false, 40, 13],
  [true, 25, 13],
  [false, 25, 8],
  [false, 26, 9],
])('the corners of an avatar (round: %s) of %d are %d', (isRound, size, radius) => {
  expect(AvatarBorderRadius(isRound, size)).toBe(radius);
});
