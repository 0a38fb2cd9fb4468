import { act, fireEvent, render, screen } from '@testing-library/react';
import { type LayerProps, getLayersInOrder } from '@/core/layout/layers';
import { changeSession } from '@/core/util/session';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { getImageDimensions } from '@/platform/images';
import { FullScreenImageViewer } from './FullScreenImageViewer';
import { getScaledImageDimensions } from './getScaledImageDimensions';
import { useGlobalLoaderStore } from './globalLoader';
import { openFullScreenImageViewer } from './openFullScreenImageViewer';
import { getZoomLimit, keepUnderFingers, withExponentialBackoff } from './Zoomable';

jest.mock('@/platform/images', () => ({ getImageDimensions: jest.fn() }));

test.each([
  [1000, 500, 375, 667, 375, 188],
  [200, 100, 375, 667, 375, 188],
  [300, 600, 375, 300, 150, 300],
])('%d × %d fits into %d × %d', (width, height, maxWidth, maxHeight, ...size) => {
  expect(Object.values(getScaledImageDimensions(width, height, maxWidth, maxHeight))).toEqual(size);
});

test('zooming resists beyond its bounds', () => {
  const zoom = (requestedValue: number) => withExponentialBackoff({ requestedValue, minValue: 1, maxValue: 4 });
  expect([zoom(1), zoom(2.5), zoom(4)]).toEqual([1, 2.5, 4]);
  const beyond = [5, 8, 100].map(zoom);
  expect(beyond).toEqual([...beyond].sort((a, b) => a - b));
  expect([beyond[0]! < 5, beyond[2]! <= 6, zoom(0) > 0.5, zoom(0) < 1]).toEqual([true, true, true, true]);
});

test('the point under the fingers stays there', () => {
  // 40 from the middle, of a picture that was moved by 10 and shown at twice its size.
  const moved = keepUnderFingers(40, 10, 2, 3);
  const point = (40 - 10) / 2;
  expect(moved + 3 * point).toBe(40);
  expect([getZoomLimit(2, 390, 390), getZoomLimit(2, 844, 260)]).toEqual([195, 0]);
});

test('a picture without a size is measured first', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const countViewers = () => getLayersInOrder().filter(({ props }) => props && 'url' in props).length;
  jest.mocked(getImageDimensions).mockImplementation(async () => {
    expect(useGlobalLoaderStore.getState()['with-mask']).toBe(true);
    return { width: 300, height: 200 };
  });
  await openFullScreenImageViewer({ url: 'https://zelvio.example/a.png', width: 800, height: 0 });
  expect([countViewers(), useGlobalLoaderStore.getState()['with-mask']]).toEqual([1, false]);
  jest.mocked(getImageDimensions).mockRejectedValue(new Error('no picture'));
  await openFullScreenImageViewer({ url: 'https://zelvio.example/b.png' });
  expect([countViewers(), useGlobalLoaderStore.getState()['with-mask']]).toEqual([1, false]);
  const countAlerts = () => getLayersInOrder().filter(({ props }) => props && 'title' in props).length;
  expect(countAlerts()).toBe(1);

  jest.useFakeTimers();
  jest.mocked(getImageDimensions).mockReturnValue(new Promise(() => {}));
  void openFullScreenImageViewer({ url: 'https://zelvio.example/c.png' });
  await jest.advanceTimersByTimeAsync(20_000);
  expect([countAlerts(), useGlobalLoaderStore.getState()['with-mask']]).toEqual([2, false]);
  jest.useRealTimers();
});

test.each([
  ['a log-out', () => changeSession({ customerId: null, accountId: null })],
  ['a way back', () => asPress(abandonPresses)],
])('a picture that is measured only after %s isn’t shown, nor what became of it', async (_, leave) => {
  changeSession({ customerId: 1, accountId: 1 });
  const before = getLayersInOrder().length;
  for (const answer of [{ width: 300, height: 200 }, undefined]) {
    let end = () => {};
    jest
      .mocked(getImageDimensions)
      .mockReturnValue(new Promise((resolve, reject) => (end = () => (answer ? resolve(answer) : reject(new Error('no picture'))))));
    const opening = asPress(() => openFullScreenImageViewer({ url: 'https://zelvio.example/d.png' }));
    leave();
    end();
    await opening;
    await act(async () => {});
    expect([getLayersInOrder().length, useGlobalLoaderStore.getState()['with-mask']]).toEqual([before, false]);
    changeSession({ customerId: 1, accountId: 1 });
  }
});

test('a picture that is slow shows that it comes, and one that can’t be had is asked for again', () => {
  jest.useFakeTimers();
  const props = { url: 'https://zelvio.example/a.png', width: 300, height: 200, close() {} } as unknown as LayerProps;
  const { container } = render(<FullScreenImageViewer {...(props as Parameters<typeof FullScreenImageViewer>[0])} />);
  const getPicture = () => container.querySelector('img')!;
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByTestId('loader')).toBeTruthy();
  fireEvent.error(getPicture());
  expect(screen.queryByTestId('loader')).toBeNull();
  fireEvent.click(screen.getByTestId('retry-button'));
  expect(screen.queryByTestId('retry-button')).toBeNull();
  fireEvent.load(getPicture());
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByTestId('loader')).toBeNull();
  jest.useRealTimers();
});
