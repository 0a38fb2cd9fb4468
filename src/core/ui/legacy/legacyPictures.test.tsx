import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { ImageOverlay } from '../components/ImageOverlay';
import { TavoCircle } from '../TavoCircle';
import { ThemeOverride } from '../theme';
import { FadeInDeprecated } from './FadeInDeprecated';
import { LegacyAvatar } from './LegacyAvatar';
import { LegacyCurrencyAvatar } from './LegacyCurrencyAvatar';
import { NetworkImagePreview } from './NetworkImagePreview';

const getStyle = (element: ReactElement) => getComputedStyle(render(element).container.firstElementChild!);

test('pictures are darkened a little, more in a dark theme', () => {
  const darken = (themeName: 'light' | 'navy') =>
    getStyle(
      <ThemeOverride themeName={themeName}>
        <ImageOverlay darkeningFactor={10} />
      </ThemeOverride>,
    ).opacity;
  expect([darken('light'), darken('navy')].map(Number)).toEqual([0.3, 0.5]);
});

test.each([
  ['its own proportions, cut to the limit', { width: 1000, height: 2000 }, '400px', '600px'],
  ['its own height when its width is unknown', { width: 0, height: 150 }, '150px', '150px'],
])('the preview of a picture has %s', (_, size, cardHeight, pictureHeight) => {
  const { container } = render(
    <NetworkImagePreview data={{ url: 'https://x.example/1.png', ...size }} containerWidth={300} maxHeight={400} testID="picture" />,
  );
  expect(getComputedStyle(container.firstElementChild!).height).toBe(cardHeight);
  expect(getComputedStyle(screen.getByTestId('picture')).height).toBe(pictureHeight);
});

test('a ring is a fifth of its size wide', () => {
  expect(getStyle(<TavoCircle size={10} color="brand" />).borderTopWidth).toBe('2px');
});

test('an avatar has its letters when its picture fails, and its ground once it has come', () => {
  render(<LegacyCurrencyAvatar currencyCode="GBP" secondaryCurrencyCode="USD" />);
  expect(screen.getByText('GB')).toBeTruthy();
  const { container } = render(
    <LegacyAvatar
      size={30}
      getBorderRadius={LegacyAvatar.getSquaredBorderRadius}
      source="https://x.example/1.png"
      loadedBackgroundColor="white"
    />,
  );
  const getGround = () => getComputedStyle(container.querySelector('[data-testid=avatar-image]')!.firstElementChild!).borderTopLeftRadius;
  expect(getGround()).not.toBe('11px');
  fireEvent.load(container.querySelector('img')!);
  expect(getGround()).toBe('11px');
});

test('tells when it has faded in', () => {
  jest.useFakeTimers();
  const onFadeIn = jest.fn();
  render(<FadeInDeprecated onFadeIn={onFadeIn} />);
  act(() => jest.advanceTimersByTime(299));
  expect(onFadeIn).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1));
  expect(onFadeIn).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
