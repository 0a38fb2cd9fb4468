import { act, render, renderHook, screen } from '@testing-library/react';
import type { ScrollEvent } from 'react-native';
import { FlyoutPresentationContext } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { useAnimatedHeaderSeparator, useHasHeaderSeparator } from './headerSeparator';
import { TavoHeader } from './TavoHeader';

const scrolled = (y: number) => ({ nativeEvent: { contentOffset: { y } } }) as ScrollEvent;

test('a header parts itself from the content once that has scrolled by more than 5', () => {
  const { result, rerender } = renderHook(useHasHeaderSeparator, { initialProps: {} });
  const shown = [0, 5, 5.5, 0].map((y) => {
    act(() => result.current.onScrollUpdateHeaderSeparator(scrolled(y)));
    return result.current.hasHeaderSeparator;
  });
  expect(shown).toEqual([false, false, true, false]);

  act(() => result.current.setIsSeparatorShown(true));
  expect(result.current.hasHeaderSeparator).toBe(true);
  rerender({ disabled: true });
  expect(result.current.hasHeaderSeparator).toBe(false);
});

test('the line that fades in draws only itself again', () => {
  const draws = jest.fn();
  let scroll = (_event: ScrollEvent) => {};
  function Screen({ disabled }: { disabled?: boolean }) {
    const { AnimatedHeaderSeparator, onScrollUpdateAnimatedHeaderSeparator } = useAnimatedHeaderSeparator({ disabled });
    scroll = onScrollUpdateAnimatedHeaderSeparator;
    draws();
    return <AnimatedHeaderSeparator />;
  }
  const { container, rerender } = render(<Screen />);
  const isShown = () => container.querySelector('[aria-hidden=true]') === null;
  expect(isShown()).toBe(false);
  act(() => scroll(scrolled(6)));
  expect([isShown(), draws.mock.calls.length]).toEqual([true, 1]);
  rerender(<Screen disabled />);
  expect(isShown()).toBe(false);
});

const left = { renderLeftContent: () => <i /> };
const right = { renderRightContent: () => <i /> };

test.each([
  ['flyout', { title: '' }, null],
  ['anchored', { title: 'Fees' }, 0],
  ['flyout', { title: '', ...right }, 40],
  ['modal', { title: '' }, 40],
  ['modal', { title: 'Fees', ...left }, 80],
] as const)('in a flyout shown as "%s", %o leaves both sides of the title equally wide', (presentation, props, width) => {
  render(
    <FlyoutPresentationContext.Provider value={presentation}>
      <TavoHeader variant="flyout" titleTestID="title" {...props} />
    </FlyoutPresentationContext.Provider>,
  );
  const title = screen.queryByTestId('title');
  const sides = title && [title.previousElementSibling, title.nextElementSibling].map((side) => getComputedStyle(side!).width);
  expect(sides).toEqual(width === null ? null : [`${width}px`, `${width}px`]);
  expect(screen.queryAllByRole('button', { name: 'Close' })).toHaveLength(presentation === 'modal' ? 1 : 0);
});
